import type { Settings } from '@/core/stores/Settings';
import { applySettingsRule } from './applySettingsRule';

export type Section = Record<string, unknown>;

export type StoredDocument = Partial<
  Pick<CacheData, 'session' | 'workbench' | 'ui' | 'settings' | 'settingsHistory' | 'keyValuePairs' | 'theme'>
>;

/** Everything that the app remembers between runs, apart from the offline briefcase. */
export class CacheData {
  modifiedDate = new Date().toISOString();
  /** Null before the first login, absent after a logout. */
  session: Section | null | undefined = null;
  workbench: Section = {};
  ui: Section = {};
  settings: Settings = {};
  settingsHistory: Settings[] = [];
  keyValuePairs: Section = {};
  theme: Section = {};

  constructor(stored?: StoredDocument | null) {
    if (!stored) return;
    this.session = stored.session ?? null;
    this.workbench = stored.workbench ?? {};
    this.ui = stored.ui ?? {};
    if (stored.settings) this.setSettings(stored.settings);
    if (Array.isArray(stored.settingsHistory)) this.settingsHistory = stored.settingsHistory;
    this.keyValuePairs = stored.keyValuePairs ?? {};
    this.theme = stored.theme ?? {};
  }

  getKeyValue(key: string) {
    return Object.hasOwn(this.keyValuePairs, key) ? this.keyValuePairs[key] : undefined;
  }

  setSession(session: Section | null | undefined) {
    this.session = session;
    this.updateModifiedDate();
  }

  setWorkbench(workbench: Section) {
    this.workbench = workbench;
    this.updateModifiedDate();
  }

  setUi(ui: Section) {
    this.ui = ui;
    this.updateModifiedDate();
  }

  setTheme(theme: Section) {
    this.theme = theme;
    this.updateModifiedDate();
  }

  setSettings(settings: Settings) {
    Object.assign(this, applySettingsRule(this, settings));
  }

  clearSettingsHistory() {
    this.settingsHistory = [];
  }

  setKeyValue(key: string, value: unknown) {
    this.keyValuePairs = { ...this.keyValuePairs, [key]: value };
    this.updateModifiedDate();
  }

  setModifiedDate(text: string) {
    this.modifiedDate = text;
  }

  updateModifiedDate() {
    this.setModifiedDate(new Date().toISOString());
  }

  // For documents and products that build on this; nothing here calls these.

  getSession() {
    return this.session;
  }

  getWorkbench() {
    return this.workbench;
  }

  getUi() {
    return this.ui;
  }

  getTheme() {
    return this.theme;
  }

  getSettings() {
    return this.settings;
  }

  getModifiedDate() {
    return this.modifiedDate;
  }

  clearKeyValues() {
    this.keyValuePairs = {};
    this.updateModifiedDate();
  }
}
