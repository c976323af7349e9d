import { constants } from '@/core/constants';
import { objectHelpers } from '@/core/objectHelpers';
import type { Settings } from '@/core/stores/Settings';
import { withCredentials } from './withCredentials';

const HISTORY_MILLIS = 30 * 24 * 60 * 60 * 1000;

interface SettingsWithHistory {
  settings: Settings;
  settingsHistory: Settings[];
}

/** Takes new settings. A tenant that was used lately gets back what it had then, but never a password. */
export function applySettingsRule(current: SettingsWithHistory, next: Settings): SettingsWithHistory {
  const now = new Date();
  const history = current.settingsHistory.filter(
    ({ savedDate = '' }) => Date.parse(savedDate) > now.getTime() - HISTORY_MILLIS,
  );
  const earlier = history.find(({ tenantId }) => tenantId && tenantId === next.tenantId);

  const given = { ...next, savedDate: now.toISOString() };
  const isOtherTenant = Object.keys(current.settings).length > 0 && current.settings.tenantId !== next.tenantId;
  if (isOtherTenant) given[constants.storage.USER_CREDS] = {};

  const settings: Settings = objectHelpers.deepMerge({}, earlier ?? {}, given);
  const entry = withCredentials(settings, { password: '', savePassword: false });
  if (earlier) history[history.indexOf(earlier)] = entry;
  else if (next.tenantId) history.push(entry);
  return { settings, settingsHistory: history };
}
