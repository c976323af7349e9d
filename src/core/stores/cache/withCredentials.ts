import { constants } from '@/core/constants';
import type { Credentials, Settings } from '@/core/stores/Settings';

const { USER_CREDS } = constants.storage;

/** The settings with some members of their credentials replaced. Settings without credentials get none. */
export function withCredentials(settings: Settings, changes: Credentials): Settings {
  const credentials = settings[USER_CREDS];
  return credentials ? { ...settings, [USER_CREDS]: { ...credentials, ...changes } } : settings;
}
