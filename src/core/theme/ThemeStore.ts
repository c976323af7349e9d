import { configure, makeAutoObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import { isObject } from '@/core/objectHelpers';
import type { RootStore } from '@/core/stores/rootStore';
import { Log } from '@/sdk';
import type * as wire from '@/sdk/wire';
import { BaseTheme } from './BaseTheme';
import { brandMappingConstant } from './brandMappingConstant';
import { readBranding } from './readBranding';
import { readMobileTheme } from './readMobileTheme';
import { themeFactory } from './themeFactory';
import type { ThemeOverrides } from './withOverrides';

configure({ enforceActions: 'observed' });

const { THEME, CACHE_STORES } = constants.storage;

/** The current theme, and each tenant's overrides, which are kept on the device so that its login page is branded at once. */
export class ThemeStore {
  currentTheme = new BaseTheme();
  readonly themeData = observable.map<string, unknown>({}, { deep: false });

  constructor(readonly rootStore: RootStore) {
    makeAutoObservable(this, { rootStore: false, themeData: false, currentTheme: observable.ref });
  }

  get appLogo() {
    return this.currentTheme.appLogo;
  }

  get bannerLogo() {
    return this.currentTheme.bannerLogo;
  }

  /** The same object until the theme changes. Readers copy what they want to extend. */
  getSanitizedTheme() {
    return this.currentTheme;
  }

  getSanitizedThemeData() {
    return Object.fromEntries(this.themeData);
  }

  getValue(key: string) {
    return this.themeData.get(key);
  }

  getOverrides(tenantId: string) {
    const overrides = Object.hasOwn(this.overridesByTenant, tenantId) && this.overridesByTenant[tenantId];
    return isObject(overrides) ? overrides : undefined;
  }

  private get overridesByTenant() {
    const value = this.getValue(THEME);
    return isObject(value) ? value : {};
  }

  setTheme(theme: BaseTheme) {
    this.currentTheme = theme;
  }

  setValue(key: string, value: unknown) {
    this.themeData.set(key, value);
    this.saveThemeStoreCache();
  }

  saveThemeStoreCache() {
    this.rootStore.cacheStore.setCacheType(CACHE_STORES.THEME, this.getSanitizedThemeData());
  }

  /** Before the login: the tenant's login branding replaces whatever overrides it had. */
  processTenantBrandingThemeData(capabilities: Partial<wire.TenantCapabilities> | undefined, tenantId: string) {
    const json = capabilities?.defaultBrandingLoginJSON;
    if (json) this.replaceOverrides(tenantId, () => readBranding(json, brandMappingConstant.loginBranding));
    this.showThemeOf(tenantId);
  }

  /** After the login: the mobile theme, laid over the logged-in branding if the tenant had overrides before. */
  processTenantLoginThemeData({
    tenantId = '',
    tenantProperties,
  }: Partial<Pick<wire.Session, 'tenantId' | 'tenantProperties'>>) {
    this.replaceOverrides(tenantId, () => {
      const markup = tenantProperties?.YarrowDefaults;
      const mobileTheme = markup ? readMobileTheme(markup) : undefined;
      if (!this.getOverrides(tenantId)) return mobileTheme;
      const json = tenantProperties?.brandingLauncherJSON || '{}';
      return { ...readBranding(json, brandMappingConstant.loggedInBranding), ...mobileTheme };
    });
    this.showThemeOf(tenantId);
  }

  /** The login page comes next, and the last run may have ended while a user was logged in. */
  restoreFromCache(document?: { theme?: unknown } | null) {
    if (isObject(document?.theme)) this.themeData.replace(document.theme);
    const { settingsStore } = this.rootStore;
    const tenantId = settingsStore.getValue('tenantId') ?? '';
    const capabilities = settingsStore.getValue('tenantCapabilities');
    this.processTenantBrandingThemeData(capabilities?.tenantId === tenantId ? capabilities : undefined, tenantId);
  }

  /** Branding that cannot be read must keep nobody from logging in, so the tenant keeps the overrides it had. */
  private replaceOverrides(tenantId: string, read: () => ThemeOverrides | undefined) {
    try {
      this.setValue(THEME, { ...this.overridesByTenant, [tenantId]: read() });
    } catch (error) {
      Log.error(`The branding of the tenant ${tenantId} cannot be read`, error);
    }
  }

  private showThemeOf(tenantId: string) {
    this.setTheme(themeFactory({ themeStore: this }).getTheme(tenantId));
  }

  // For documents and products that build on this; nothing here calls these.

  get appTopLogo() {
    return this.currentTheme.appTopLogo;
  }

  get appName() {
    return this.currentTheme.appName;
  }
}
