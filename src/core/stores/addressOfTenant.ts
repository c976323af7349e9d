import { Brisvane } from '@/sdk';
import type { Settings } from './Settings';

/** Where these settings send a login. A saved password is good for this one place only. */
export function addressOfTenant({ tenantId, serverURL, useDevelopmentServer }: Settings) {
  const server = (useDevelopmentServer && serverURL) || Brisvane.getDefaultServerUrl();
  return `${server}/${tenantId}`;
}
