import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { Brisvane, FetchClient } from '@/sdk';
import { resetDevice, startStores } from '@test/app/storesOnDevice';

const debug = 'https://debug.example';

beforeEach(resetDevice);
afterEach(() => jest.restoreAllMocks());

test.each([
  { build: 'vek', canWorkOffline: true, isOn: true, serverURL: debug, server: debug, isProxied: true },
  { build: 'vek', canWorkOffline: false, isOn: true, serverURL: debug, server: debug, isProxied: false },
  { build: 'pum', canWorkOffline: true, isOn: true, serverURL: debug, server: debug, isProxied: false },
  { build: 'vek', canWorkOffline: true, isOn: true, serverURL: '', server: 'default', isProxied: true },
  { build: 'vek', canWorkOffline: false, isOn: false, serverURL: debug, server: 'default', isProxied: true },
  { build: 'pum', canWorkOffline: true, isOn: false, serverURL: debug, server: 'default', isProxied: false },
] as const)('a restart connects as the settings say: %j', async (row) => {
  BuildGlobals.setBuildType(row.build);
  BuildGlobals.setOfflineCapable(row.canWorkOffline);
  const { settingsStore } = await startStores();
  settingsStore.fromSanitizedSettings({ tenantId: 'acme', useDevelopmentServer: row.isOn, serverURL: row.serverURL });

  const connect = jest.spyOn(Brisvane, 'initDialogApi');
  await startStores();

  const [server, , client] = connect.mock.calls[0]!;
  expect(server === debug ? debug : 'default').toBe(row.server);
  expect(client instanceof FetchClient).toBe(!row.isProxied);
});

test('new settings replace all the old ones, unless they name no tenant', async () => {
  const { settingsStore } = await startStores();
  settingsStore.fromSanitizedSettings({ tenantId: 'acme', useOAuth: true });
  settingsStore.fromSanitizedSettings({ tenantId: '' });
  expect(settingsStore.getValue('useOAuth')).toBe(true);
  settingsStore.fromSanitizedSettings({ tenantId: 'borealis' });
  expect(settingsStore.getValue('useOAuth')).toBeUndefined();
});
