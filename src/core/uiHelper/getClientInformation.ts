/*
 * Builds a list of name and value pairs from the build's versions and the session. A missing
 * value, or a missing session, gives empty strings, so the list keeps the same rows in the same
 * order.
 */
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { Session } from '@/sdk';

/** The versions of client and server and who is logged in, as labelled values. */
export function getClientInformation({ session }: { session?: Session | null }) {
  // Read on each call, so the names follow whatever language object the factory holds at that
  // moment.
  const labels = serviceFactory.lang.applicationInfo;
  return [
    { name: labels.ClientReleaseVersion, value: BuildGlobals.getClientReleaseVersion() ?? '' },
    { name: labels.ClientSemanticVersion, value: BuildGlobals.getClientSemanticVersion() ?? '' },
    { name: labels.DialogServerVersion, value: session?.dialogServerVersion ?? '' },
    { name: labels.CloudServerVersion, value: session?.serverVersion ?? '' },
    { name: labels.TenantId, value: session?.tenantId ?? '' },
    { name: labels.UserId, value: session?.userId ?? '' },
  ];
}
