import { constants, loginController, rootStore } from '@/core/zucore';
import { clearDownloads } from './clearDownloads';
import { loginDeviceProps } from './loginDeviceProps';
import type { LoginFormProps } from './LoginForm';
import { loginStatus } from './loginStatus';

const { USER_ID, PASSWORD, SAVE_PASSWORD, SHOW_PASSWORD } = constants.session;

/** Joins the login form to the stores and the login controller. */
export function loginFormProps(): LoginFormProps {
  const { sessionStore, settingsStore, uiStore } = rootStore;
  const { credentials } = sessionStore;
  const userName = String(credentials.get(USER_ID) ?? '');
  const password = String(credentials.get(PASSWORD) ?? '');
  const capabilities = settingsStore.getValue(constants.settings.TENANT_CAPABILITIES);
  return {
    ...loginStatus(),
    userName,
    password,
    canSubmit: Boolean(userName.trim() && password.trim()),
    showPassword: credentials.get(SHOW_PASSWORD) === true,
    savePassword: credentials.get(SAVE_PASSWORD) === true,
    showSavePassword: !capabilities || Boolean(capabilities.savePasswordAllowed),
    showOAuthLogin: Boolean(settingsStore.getValue(constants.settings.USE_OAUTH)),
    onUserNameTextChange: (text) => loginController.handleUserNameTextChange(sessionStore, text),
    onPasswordTextChange: (text) => loginController.handlePasswordTextChange(sessionStore, text),
    onSavePasswordChange: (isOn) => loginController.handleSavePasswordToggle(sessionStore, isOn),
    onShowPasswordChange: (isOn) => loginController.handleShowPasswordToggle(sessionStore, isOn),
    onLoginPress: (offlineMode) =>
      void loginController.handleLoginPress(sessionStore, settingsStore, uiStore, loginDeviceProps(offlineMode), clearDownloads),
    onOAuthPress: () => void loginController.handleOAuthPress(sessionStore, settingsStore, uiStore, loginDeviceProps()),
  };
}
