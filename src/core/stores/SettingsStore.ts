import { action, makeObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { Brisvane, FetchClient } from '@/sdk';
import { addressOfTenant } from './addressOfTenant';
import { asPlainData } from './asPlainData';
import type { CacheData } from './cache/CacheData';
import { withCredentials } from './cache/withCredentials';
import type { RootStore } from './rootStore';
import type { Settings } from './Settings';

const { USER_CREDS, CACHE_STORES } = constants.storage;

/** The app's settings. Applying them as a whole also points the dialog client at their server. */
export class SettingsStore {
  readonly settings = observable.map<string, unknown>({}, { deep: false });
  FCMToken: string | undefined = undefined;
  tenantIdChanged = false;

  constructor(readonly rootStore: RootStore) {
    makeObservable(this, {
      FCMToken: observable,
      setValue: action,
      setFCMToken: action,
      fromSanitizedSettings: action,
      updateSettingsFromCache: action,
      restoreFromCache: action,
      clearAllSettings: action,
    });
  }

  /** Empty until a tenant has been named. */
  get tenantId() {
    return this.getValue('tenantId') ?? '';
  }

  get isPasswordSavingAllowed() {
    const capabilities = this.getValue('tenantCapabilities');
    return !capabilities || Boolean(capabilities.savePasswordAllowed);
  }

  getValue<Name extends keyof Settings>(name: Name) {
    return this.settings.get(name) as Settings[Name];
  }

  getSanitizedSettings(): Settings & { serverURL: string } {
    const serverURL = this.getValue('serverURL') ?? Brisvane.getDefaultServerUrl();
    return { ...asPlainData(Object.fromEntries(this.settings)), serverURL };
  }

  setValue<Name extends keyof Settings>(name: Name, value: Settings[Name], persist = true) {
    if (name === 'tenantId' && value !== this.getValue('tenantId')) this.tenantIdChanged = true;
    this.settings.set(name, value);
    if (persist) this.persist();
  }

  setFCMToken(token: string | undefined) {
    this.FCMToken = token;
  }

  /** Replaces all settings. Values that name no tenant change nothing. */
  fromSanitizedSettings(values?: Settings, persist = true) {
    if (!values?.tenantId) return;
    const isOtherAddress = this.tenantId && addressOfTenant(values) !== addressOfTenant(this.getSanitizedSettings());
    if (isOtherAddress) this.rootStore.sessionStore.forgetPassword();

    this.settings.replace(Object.entries(isOtherAddress ? atNewAddress(values) : values));
    this.tenantIdChanged = true;
    if (persist) this.persist();
    connectDialogApi(values);
  }

  saveSettingsCache() {
    this.rootStore.cacheStore.setCacheType(CACHE_STORES.SETTINGS, this.getSanitizedSettings());
  }

  /** After a change of tenant it is the cache document that knows whose credentials apply. */
  updateSettingsFromCache() {
    if (this.tenantIdChanged) this.settings.set(USER_CREDS, this.rootStore.cacheStore.cacheData.settings[USER_CREDS]);
  }

  /** Values set while the document was being read, such as the badge of a push message, are newer and stay. */
  restoreFromCache(document: CacheData) {
    const newer = Object.fromEntries(this.settings);
    this.fromSanitizedSettings({ ...document.settings, ...newer }, Object.keys(newer).length > 0);
  }

  clearAllSettings() {
    this.settings.clear();
    this.rootStore.cacheStore.clearCacheType(CACHE_STORES.SETTINGS);
  }

  private persist() {
    this.saveSettingsCache();
    this.updateSettingsFromCache();
  }
}

/** What the former tenant has allowed, and how its login page looks, says nothing about this one. */
const atNewAddress = (values: Settings): Settings => ({
  ...withCredentials(values, { password: '' }),
  tenantCapabilities: { tenantId: values.tenantId, savePasswordAllowed: false },
});

function connectDialogApi({ useDevelopmentServer, serverURL }: Settings) {
  if (useDevelopmentServer && serverURL) {
    if (BuildGlobals.isPUM() || !BuildGlobals.isOfflineCapable()) {
      Brisvane.initDialogApiWithServerAndClient(serverURL, new FetchClient());
    } else Brisvane.initDialogApi(serverURL);
  } else if (BuildGlobals.isPUM()) Brisvane.initDialogApiWithClient(new FetchClient());
  else Brisvane.initDialogApi();
}
