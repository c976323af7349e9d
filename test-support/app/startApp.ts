import '@/core/startup/SdkBootstrap';
import '@/core/startup/AppBootstrap';
import { rootStore } from '@/core/zucore';
import { Brisvane } from '@/sdk';
import { serveInProcess } from '@test/server/serveInProcess';

/** Brings up the app's stores as on a new device, beside a fresh sample server. Call it before each test. */
export async function startApp() {
  const server = serveInProcess();
  await rootStore.appRestoredPromise;
  await rootStore.sessionStore.logout();
  rootStore.sessionStore.clearAll();
  rootStore.uiStore.clearAll();
  Brisvane.setDefaultServerUrl('https://dialog.test');
  Brisvane.initDialogApi();
  server.log.length = 0;
  return server;
}

export async function logIn(userId = 'ann') {
  const { sessionStore, settingsStore } = rootStore;
  settingsStore.fromSanitizedSettings({ tenantId: 'acme' });
  sessionStore.setUserCredentials({ userId, password: 'Secret-1' });
  await sessionStore.login('acme', {});
}

// A session that is left open goes on checking itself, and its timer would keep Jest's worker alive.
afterAll(async () => {
  serveInProcess();
  await Brisvane.logout();
});
