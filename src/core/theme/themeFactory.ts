import { BaseTheme } from './BaseTheme';
import type { ThemeOverrides } from './withOverrides';

interface Stores {
  themeStore: { getOverrides(tenantId: string): ThemeOverrides | undefined };
}

/** Builds a tenant's theme from the overrides that the theme store keeps; without a tenant, the base theme. */
export const themeFactory = (rootStore?: Stores) => ({
  getTheme: (tenantId = '') => new BaseTheme(tenantId ? rootStore?.themeStore.getOverrides(tenantId) : undefined),
});
