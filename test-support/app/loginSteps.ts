import type { RootStore } from '@/core/stores/rootStore';
import { loginController } from '@/quarl/controllers/loginController';

/** What saving the settings page does. */
export async function chooseTenant({ settingsStore, sessionStore }: RootStore, tenantId: string, more = {}) {
  settingsStore.fromSanitizedSettings({ ...settingsStore.getSanitizedSettings(), tenantId, ...more });
  await loginController.applyTenantCapabilities(tenantId, sessionStore);
}

export function pressLogin({ sessionStore, settingsStore, uiStore }: RootStore) {
  return loginController.handleLoginPress(sessionStore, settingsStore, uiStore, {});
}

/** Fills in the login page and presses its button. */
export function submitLogin(stores: RootStore, { userId = 'ann', password = 'Secret-1', savePassword = false } = {}) {
  loginController.handleUserNameTextChange(stores.sessionStore, userId);
  loginController.handlePasswordTextChange(stores.sessionStore, password);
  loginController.handleSavePasswordToggle(stores.sessionStore, savePassword);
  return pressLogin(stores);
}
