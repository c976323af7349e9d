import { constants, loginController, rootStore, serviceFactory } from '@/core/zucore';
import { clearDownloads } from './clearDownloads';
import { loginDeviceProps } from './loginDeviceProps';
import type { LoginFormProps } from './LoginForm';
import { loginStatus } from './loginStatus';

/** Joins the login form to the stores and the login controller. */
export function loginFormProps(): LoginFormProps {
  const { sessionStore, settingsStore, uiStore } = rootStore;
  const { userId: userName = '', password = '', showPassword, savePassword } = sessionStore.getSanitizedCredentials();
  const { isLoggingIn, errorText } = loginStatus();
  const hasNowhereToGo = !isLoggingIn && sessionStore.isLoggedIn() && sessionStore.workbenches.length === 0;
  return {
    isLoggingIn,
    errorText: errorText ?? (hasNowhereToGo ? serviceFactory.lang.errors.noWorkbenchMessage : undefined),
    userName,
    password,
    holdsSavedPassword: sessionStore.holdsSavedPassword,
    canSubmit: Boolean(userName.trim() && password.trim()),
    showPassword: showPassword === true,
    savePassword: savePassword === true,
    showSavePassword: settingsStore.isPasswordSavingAllowed,
    showOAuthLogin: Boolean(settingsStore.getValue(constants.settings.USE_OAUTH)),
    onUserNameTextChange: (text) => loginController.handleUserNameTextChange(sessionStore, text),
    onPasswordTextChange: (text) => loginController.handlePasswordTextChange(sessionStore, text),
    onSavePasswordChange: (isOn) => loginController.handleSavePasswordToggle(sessionStore, isOn),
    onShowPasswordChange: (isOn) => loginController.handleShowPasswordToggle(sessionStore, isOn),
    onLoginPress: (offlineMode) =>
      void loginController.handleLoginPress(
        sessionStore,
        settingsStore,
        uiStore,
        loginDeviceProps(offlineMode),
        clearDownloads,
      ),
    onOAuthPress: () => void loginController.handleOAuthPress(sessionStore, settingsStore, uiStore, loginDeviceProps()),
  };
}
