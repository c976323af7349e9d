import { rootStore } from '@/core/zucore';
import { loginFormProps } from '@/pages/login/loginFormProps';
import { loginStatus } from '@/pages/login/loginStatus';
import { logIn, startApp } from '@test/app/startApp';
import { startStores } from '@test/app/storesOnDevice';
import { sendIncomingLink } from '@test/device/signIn';
import { settle } from '@test/time/settle';
import { saveSettings } from './saveSettings';

const invalidTenant = { field: 'tenantId', text: expect.stringContaining('correct Tenant ID') };

test.each([
  [{ tenantId: '  ' }, { field: 'tenantId', text: 'This field is required' }],
  [{ tenantId: 'acme/sessions' }, invalidTenant],
  [{ tenantId: '%2e' }, invalidTenant],
  [{ tenantId: ' .. ' }, invalidTenant],
  [{ tenantId: 'acme', useDevelopmentServer: true, serverURL: 'ftp://plant.test' }, { field: 'serverURL' }],
])('%j is refused before anything is stored or sent', async (settings, refusal) => {
  const server = await startApp();
  expect(await saveSettings(settings)).toMatchObject(refusal);
  expect(rootStore.settingsStore.tenantId).toBe('');
  expect(server.log).toEqual([]);
});

test.each([
  [{ tenantId: ' acme ' }, 'acme', undefined],
  [{ tenantId: 'acme', serverURL: 'not in use' }, 'acme', undefined],
  [{ tenantId: 'acme', useDevelopmentServer: true, serverURL: ' ' }, 'acme', undefined],
  [{ tenantId: 'nobody' }, 'nobody', invalidTenant],
])('%j is stored and put to the server', async (settings, tenantId, refusal) => {
  await startApp();
  rootStore.sessionStore.setHasSentWork(true);
  expect(await saveSettings(settings)).toEqual(refusal);
  expect(rootStore.settingsStore.tenantId).toBe(tenantId);
  expect(rootStore.sessionStore.hasSentWork).toBe(false);
  expect(loginStatus().isLoggingIn).toBe(false);
});

test('while the rules of the tenant in force are unknown, no password is saved', async () => {
  const server = await startApp();
  const offersToSave = () => loginFormProps().showSavePassword;
  server.faults.isOffline = true;
  await saveSettings({ tenantId: 'acme' });
  expect(offersToSave()).toBe(false);
  server.faults.isOffline = false;
  await saveSettings({ tenantId: 'acme' });
  server.faults.isOffline = true;
  await saveSettings({ tenantId: 'acme' });
  expect(offersToSave()).toBe(true);
  await saveSettings({ tenantId: 'borealis' });
  expect(offersToSave()).toBe(false);
  expect((await startStores()).settingsStore.isPasswordSavingAllowed).toBe(false);

  server.faults.isOffline = false;
  rootStore.sessionStore.setUserCredentials({ userId: 'bo', password: 'Secret-2', savePassword: true });
  await rootStore.sessionStore.login('borealis', {});
  expect(rootStore.sessionStore.getSanitizedCredentials()).toMatchObject({ userId: 'bo', password: '' });
});

test('a session that waits for a new password ends with the save, and does not open under the next tenant', async () => {
  const server = await startApp();
  await logIn('omar');
  await saveSettings({ tenantId: 'borealis' });
  expect(rootStore.sessionStore.isLoggedIn()).toBe(false);
  expect(server.log.filter(({ method }) => method === 'DELETE')).toHaveLength(1);
});

test('a sign-in that is finished in its tab after the save logs nobody in', async () => {
  const server = await startApp();
  await saveSettings({ tenantId: 'acme' });
  loginFormProps().onOAuthPress();
  await settle();
  await saveSettings({ tenantId: 'borealis' });
  sendIncomingLink('zumoba://oauth?oauthToken=late');
  await settle();
  expect(server.requests('POST sessions')).toEqual([]);
  expect(loginStatus()).toEqual({ isLoggingIn: false, errorText: undefined });
});
