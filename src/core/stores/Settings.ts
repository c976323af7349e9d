import type { constants } from '@/core/constants';
import type * as wire from '@/sdk/wire';

/** A switch that is off is kept as the empty text. */
export interface Credentials {
  userId?: string;
  password?: string;
  tenantId?: string;
  showPassword?: boolean | '';
  savePassword?: boolean | '';
  passwordExpiration?: string;
  isDirty?: boolean;
}

export interface Settings {
  tenantId?: string;
  useOAuth?: boolean;
  serverURL?: string;
  useDevelopmentServer?: boolean;
  [constants.storage.USER_CREDS]?: Credentials;
  /** Without any rules while those of the tenant in force are unknown. */
  tenantCapabilities?: Partial<wire.TenantCapabilities>;
  noSaveRequiredActions?: string[];
  badgeCount?: number | string;
  savedDate?: string;
}
