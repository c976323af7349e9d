/*
 * Runs the theme store through the order of an app's life: branding before the login, the
 * session's theme after it, and a restart from the cache. Each test makes its own store over a
 * small fake root store, whose cache writes into a plain document. Handing that document to a
 * second store plays the restart. The colour of the login page mostly serves as the sign of which
 * overrides won.
 */
import { parseXml } from '@/core/services/parseXml';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { RootStore } from '@/core/stores/rootStore';
import type { Settings } from '@/core/stores/Settings';
import { Log } from '@/sdk';
import { ThemeStore } from './ThemeStore';

// Registered once, before a test gives the store markup to read.
serviceFactory.setXmlParserService(parseXml);

/**
 * The member "other" has no entry in the brand mapping.
 */
const loginBranding = {
  defaultBrandingLoginJSON: '{"backgroundColor":"red","bottomLogoURL":"https://a/logo.png","other":1}',
};
const brandingLauncherJSON = '{"backgroundColor":"green","backgroundURL":"https://a/page.png"}';
/**
 * The entry without a name must leave no trace, and the padded 21 must come out as a number, while
 * 20px stays text.
 */
const YarrowDefaults = `<yarrow><mobileTheme>
  <const name="pageBackgroundImage">https://a/mobile.png</const>
  <const name="appBarButtonWidth">20px</const>
  <const>nameless</const>
  <colors><const name="primary">#112233</const></colors>
  <fonts><menu><const name="fontSize"> 21 </const></menu></fonts>
</mobileTheme></yarrow>`;

function createStore(settings: Settings = { tenantId: 'plant' }) {
  const document: Record<string, unknown> = {};
  const stores = {
    cacheStore: {
      // The trip through JSON detaches the copy from the store and drops undefined members, as a
      // cache kept as text would.
      setCacheType: (type: string, value: unknown) => (document[type] = JSON.parse(JSON.stringify(value))),
    },
    settingsStore: { getValue: (name: keyof Settings) => settings[name] },
  };
  return { store: new ThemeStore(stores as unknown as RootStore), document };
}

test("a tenant's login branding is back after a restart, and reaches no other tenant", () => {
  const { store, document } = createStore();
  store.processTenantBrandingThemeData(loginBranding, 'plant');
  // Without login branding nothing is replaced; the store just shows the theme of the other
  // tenant, which has no overrides.
  store.processTenantBrandingThemeData({}, 'other');
  expect(store.getSanitizedTheme().loginBackgroundColor).toBe('#004E72');

  // These settings hold no capabilities, so the red can come only from the cached document.
  const restarted = createStore().store;
  restarted.restoreFromCache(document);
  expect(restarted.getSanitizedTheme().loginBackgroundColor).toBe('red');
  expect(restarted.appLogo).toBe('https://a/logo.png');
});

// Capabilities of the tenant in the settings replace the cached overrides, hence red. Those of
// another tenant are ignored, so the cached primary colour #112233 still colours the page.
test.each([
  { owner: 'plant', color: 'red' },
  { owner: 'other', color: '#112233' },
])('after an end while logged in, the login page has the colours of the capabilities of $owner', ({ owner, color }) => {
  const { store, document } = createStore();
  store.processTenantLoginThemeData({ tenantId: 'plant', tenantProperties: { YarrowDefaults } });
  const restarted = createStore({ tenantId: 'plant', tenantCapabilities: { ...loginBranding, tenantId: owner } }).store;
  restarted.restoreFromCache(document);
  expect(restarted.getSanitizedTheme().loginBackgroundColor).toBe(color);
});

// The launcher branding is read only if the tenant had overrides before, so the second row gets no
// green. In the first row the mobile theme's page image wins over the one in the branding, because
// it is spread last.
test.each([
  { capabilities: loginBranding, branded: { workbenchLauncherBackgroundColor: 'green' } },
  { capabilities: {}, branded: {} },
])('the login brings the mobile theme, and of the branding $branded', ({ capabilities, branded }) => {
  const { store } = createStore();
  store.processTenantBrandingThemeData(capabilities, 'plant');
  store.processTenantLoginThemeData({ tenantId: 'plant', tenantProperties: { brandingLauncherJSON, YarrowDefaults } });
  expect(store.getOverrides('plant')).toEqual({
    ...branded,
    pageBackgroundImage: 'https://a/mobile.png',
    appBarButtonWidth: '20px',
    colors: { primary: '#112233' },
    fonts: { menu: { fontSize: 21 } },
  });
  // The login's overrides replace the earlier ones as a whole, so the red is gone and the
  // background follows the primary colour.
  expect(store.getSanitizedTheme().loginBackgroundColor).toBe('#112233');
});

// Broken JSON throws before anything is stored, so the red stays. Broken markup is logged too, yet
// the overrides are still replaced, which brings back the default colour. Markup with another root
// element counts as no theme and logs nothing.
test.each<{ tenantProperties: Record<string, string>; color: string; errors: number }>([
  { tenantProperties: { brandingLauncherJSON: '{' }, color: 'red', errors: 1 },
  { tenantProperties: { YarrowDefaults: '<yarrow><a></yarrow>' }, color: '#004E72', errors: 1 },
  { tenantProperties: { YarrowDefaults: YarrowDefaults.replaceAll('yarrow', 'other') }, color: '#004E72', errors: 0 },
])('unusable branding fails no login: case %#', ({ tenantProperties, color, errors }) => {
  const logError = jest.spyOn(Log, 'error').mockImplementation(() => {});
  const { store } = createStore();
  store.processTenantBrandingThemeData(loginBranding, 'plant');
  store.processTenantLoginThemeData({ tenantId: 'plant', tenantProperties });
  expect(store.getSanitizedTheme().loginBackgroundColor).toBe(color);
  expect(logError).toHaveBeenCalledTimes(errors);
  logError.mockRestore();
});
