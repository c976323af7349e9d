import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ChangePasswordField } from '@/core/stores/session/ActiveUserStore';
import { isTenantCapabilities } from '@/core/stores/session/isTenantCapabilities';
import type { ClientType, DeviceProperties, SessionStore } from '@/core/stores/SessionStore';
import type { SettingsStore } from '@/core/stores/SettingsStore';
import type { UiStore } from '@/core/stores/UiStore';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { Brisvane, DialogMessageCode, isRefusal, type Session } from '@/sdk';
import { pageController } from './pageController';
import type { BusyTexts } from './pageController/requests';
import { leaveExpiredSession } from './pageController/session';

const { APPLICATION_UI_ID, LOGIN_IN_PROGRESS } = constants.ui;
const { MOBILE } = constants.clientType;

type OnLoggedIn = ((session: Session) => unknown) | null;

Brisvane.onSessionExpiration = leaveExpiredSession;

/** The user may finish a sign-in in its tab long after having logged in otherwise. */
let pendingSignIn = new AbortController();

/** What the login and settings pages ask for. Failures end up under the login form, never with the caller. */
export const loginController = {
  handleUserNameTextChange(sessionStore: SessionStore, text: string) {
    sessionStore.setActiveUserValue('userId', text);
    sessionStore.setActiveUserValue('password', '');
  },

  handlePasswordTextChange(sessionStore: SessionStore, text: string) {
    sessionStore.setActiveUserValue('password', text);
  },

  handleSavePasswordToggle(sessionStore: SessionStore, flag: boolean) {
    sessionStore.setActiveUserValue('savePassword', flag);
  },

  /** Asking to see a saved password erases it. */
  handleShowPasswordToggle(sessionStore: SessionStore, flag: boolean) {
    if (sessionStore.holdsSavedPassword) {
      sessionStore.forgetPassword();
      sessionStore.saveActiveUserCredentials();
    }
    sessionStore.setActiveUserValue('showPassword', flag);
  },

  handleChangeCredentialTextChanges(sessionStore: SessionStore, text: string, field: ChangePasswordField) {
    sessionStore.setActiveUserChangePasswordValue(field, text);
  },

  async handleOAuthPress(
    sessionStore: SessionStore,
    settingsStore: SettingsStore,
    uiStore: UiStore,
    deviceProperties: DeviceProperties,
    clientType: ClientType = MOBILE,
  ) {
    beginAttempt(uiStore);
    const { signal } = (pendingSignIn = new AbortController());
    const setBusy = (isBusy: boolean) => signal.aborted || setInProgress(uiStore, isBusy);
    try {
      const { tenantId } = settingsStore;
      if (clientType !== MOBILE) {
        await serviceFactory.oAuth.authenticate(tenantId);
        return;
      }
      const onTabOpen = () => setBusy(false);
      const { permissionToken, proofKey } = await serviceFactory.oAuth.authenticate(tenantId, onTabOpen, signal);
      setBusy(true);
      await sessionStore.loginWithSessionToken(permissionToken, proofKey, tenantId, deviceProperties, clientType);
    } catch (error) {
      if (!signal.aborted) loginController.handleError(error, uiStore);
    } finally {
      setBusy(false);
    }
  },

  /** Nobody waits any more for a sign-in that is open in a tab. Each new attempt to log in does this. */
  endSignIn() {
    pendingSignIn.abort();
  },

  async handleLoginPress(
    sessionStore: SessionStore,
    settingsStore: SettingsStore,
    uiStore: UiStore,
    deviceProperties: DeviceProperties,
    onSuccess?: OnLoggedIn,
    clientType: ClientType = MOBILE,
  ) {
    loginController.setGloballyBusy(uiStore, serviceFactory.lang.loadingStatus.performingLogin);
    beginAttempt(uiStore);
    try {
      const session = await sessionStore.login(settingsStore.tenantId, deviceProperties, clientType);
      setInProgress(uiStore, false);
      onSuccess?.(session);
    } catch (error) {
      const mustChangePassword = asksForNewPassword(error);
      if (mustChangePassword) sessionStore.setPasswordExpired(true);
      loginController.handleError(mustChangePassword ? undefined : error, uiStore);
    } finally {
      loginController.clearGloballyBusy(uiStore);
    }
  },

  async handleChangePasswordAndCreateSessionPress(
    sessionStore: SessionStore,
    { tenantId }: SettingsStore,
    uiStore: UiStore,
    deviceProperties: DeviceProperties,
    onSuccess?: OnLoggedIn,
    clientType: ClientType = MOBILE,
  ) {
    beginAttempt(uiStore);
    try {
      const session = await sessionStore.changePasswordAndCreateSession(tenantId, deviceProperties, clientType);
      setInProgress(uiStore, false);
      onSuccess?.(session);
    } catch (error) {
      sessionStore.setPasswordExpired(true);
      loginController.handleError(error, uiStore, serviceFactory.lang.login.errors.unsurePasswordMsg);
    }
  },

  async handleChangePasswordPress(sessionStore: SessionStore, uiStore: UiStore, onSuccess?: (() => unknown) | null) {
    beginAttempt(uiStore);
    try {
      await sessionStore.changePassword();
      setInProgress(uiStore, false);
      onSuccess?.();
    } catch (error) {
      // Without a session the form could never succeed, and would stand in the way of a new login.
      if (sessionStore.session) sessionStore.setPasswordExpiryInXDays(true);
      loginController.handleError(error, uiStore, serviceFactory.lang.login.errors.unsurePasswordMsg);
    }
  },

  /** `doubt` is said of a request that may have been done all the same. */
  handleError(error: unknown, uiStore: UiStore, doubt = '{0}') {
    setInProgress(uiStore, false);
    if (!error) return;
    const failure = describeFailure(error);
    const msg = isRefusal(error) ? failure : serviceFactory.lang.formatString(doubt, failure);
    uiStore.addErrorForUIObject(APPLICATION_UI_ID, { type: 'generic', msg });
  },

  async applyTenantCapabilities(tenantId: string, sessionStore: SessionStore, clientType: ClientType = MOBILE) {
    sessionStore.setActiveUserByTenantId(tenantId);
    return sessionStore.applyTenantCapabilities(tenantId, clientType);
  },

  async isValidTenantId(tenantId: string, sessionStore: SessionStore, clientType: ClientType = MOBILE) {
    return isTenantCapabilities(await sessionStore.getTenantCapabilities(tenantId, clientType));
  },

  /** Stops a running download. The briefcase answers this request itself and expects the user id in the path. */
  triggerLoaderCancelEvent({ session }: SessionStore, { tenantId }: SettingsStore) {
    if (!session) return;
    void defaultPromiseHandler(Brisvane.triggerLoaderEvent(tenantId, session.userId, 'cancelOfflineCrawling'));
  },

  setGloballyBusy(uiStore: UiStore, texts?: BusyTexts) {
    return pageController.setGloballyBusy(LOGIN_IN_PROGRESS, uiStore, texts);
  },

  clearGloballyBusy(uiStore: UiStore) {
    pageController.clearGloballyBusy(LOGIN_IN_PROGRESS, uiStore);
  },

  // For documents and products that build on this; nothing here calls it.
  async handleLoginWithSessionToken(
    sessionStore: SessionStore,
    { tenantId }: SettingsStore,
    uiStore: UiStore,
    deviceProperties: DeviceProperties,
    permissionToken: string,
    proofKey: string,
    clientType: ClientType = MOBILE,
  ) {
    loginController.endSignIn();
    setInProgress(uiStore, true);
    try {
      return await sessionStore.loginWithSessionToken(
        permissionToken,
        proofKey,
        tenantId,
        deviceProperties,
        clientType,
      );
    } catch (error) {
      loginController.handleError(error, uiStore);
      return undefined;
    } finally {
      setInProgress(uiStore, false);
    }
  },
};

function beginAttempt(uiStore: UiStore) {
  loginController.endSignIn();
  uiStore.asTransaction(() => {
    setInProgress(uiStore, true);
    uiStore.clearErrorsForUIObject(APPLICATION_UI_ID);
  });
}

function setInProgress(uiStore: UiStore, flag: boolean) {
  uiStore.setValueForUIObject(APPLICATION_UI_ID, LOGIN_IN_PROGRESS, flag, false);
}

/** Servers spell the code in two ways. */
function asksForNewPassword(error: unknown) {
  const { code } = (error ?? {}) as { code?: string };
  return code === constants.session.PASSWORD_EXPIRATION_CODE || code === DialogMessageCode.CHANGEPASSWORD;
}

function describeFailure(error: unknown) {
  if (typeof error === 'string') return error;
  const { cause, message } = error as { cause?: unknown; message?: unknown };
  // A server may send anything, and what is no text would blank the login page.
  return cause || !message || typeof message !== 'string' ? serviceFactory.lang.errors.invalidTenantMessage : message;
}
