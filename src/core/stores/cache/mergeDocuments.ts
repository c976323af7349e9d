import { constants } from '@/core/constants';
import { CacheData, type Section, type StoredDocument } from './CacheData';

const { THEME } = constants.storage;

/** The stored document with everything laid over it that was set in memory before it could be read. */
export function mergeDocuments(stored: StoredDocument | null, inMemory: CacheData) {
  const merged = new CacheData(stored);
  if (inMemory.session !== null) merged.setSession(inMemory.session);
  merged.setWorkbench({ ...merged.workbench, ...inMemory.workbench });
  merged.setUi({ ...merged.ui, ...inMemory.ui });
  for (const [key, value] of Object.entries(inMemory.keyValuePairs)) merged.setKeyValue(key, value);

  const themes = { ...themesOf(merged), ...themesOf(inMemory) };
  merged.setTheme({ ...merged.theme, ...inMemory.theme, ...(Object.keys(themes).length > 0 && { [THEME]: themes }) });

  // Settings without a tenant are single values: the settings store keeps those itself when it restores.
  if (inMemory.settings.tenantId) {
    merged.settings = {};
    merged.setSettings(inMemory.settings);
  }
  return merged;
}

const themesOf = ({ theme }: CacheData) => theme[THEME] as Section | undefined;
