import { hasTag, TypeNames } from '@/sdk';
import type * as wire from '@/sdk/wire';

/** A failed request for capabilities completes too, with its error; only the type tag tells them apart. */
export const isTenantCapabilities = hasTag<wire.TenantCapabilities>(TypeNames.TenantCapabilitiesTypeName);
