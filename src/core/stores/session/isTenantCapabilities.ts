import { TypeNames } from '@/sdk';
import type * as wire from '@/sdk/wire';

/** A failed request for capabilities completes too, with its error; only the type tag tells them apart. */
export const isTenantCapabilities = (answer: unknown): answer is wire.TenantCapabilities =>
  (answer as { type?: string } | null | undefined)?.type === TypeNames.TenantCapabilitiesTypeName;
