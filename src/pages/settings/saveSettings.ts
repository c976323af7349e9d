import { constants, loginController, rootStore, serviceFactory, type Settings } from '@/core/zucore';
import { Brisvane, isAllowedServerUrl, Log } from '@/sdk';

/** What the form edits. It holds no more: a copy of the credentials would follow the user to another tenant or server. */
export type ConnectionSettings = Pick<Settings, 'tenantId' | 'useOAuth' | 'serverURL' | 'useDevelopmentServer'>;

export interface Refusal {
  field: 'tenantId' | 'serverURL';
  text: string;
}

const { APPLICATION_UI_ID, LOGIN_IN_PROGRESS } = constants.ui;
const { DESKTOP } = constants.clientType;
/** The tenant id becomes a part of every request's path. */
const leadsOutOfPath = /[/\\?#%]|^\.\.?$/;

/** Stores the settings and asks the server for the tenant. Completes with the reason if they cannot be used. */
export async function saveSettings(settings: ConnectionSettings): Promise<Refusal | undefined> {
  const { sessionStore, settingsStore, uiStore } = rootStore;
  const { errors, login } = serviceFactory.lang;
  const invalidTenant: Refusal = { field: 'tenantId', text: errors.invalidTenantMessage };
  const tenantId = settings.tenantId?.trim();
  const serverURL = settings.serverURL?.trim();

  uiStore.clearErrorsForUIObject(APPLICATION_UI_ID);
  if (!tenantId) return { field: 'tenantId', text: login.errors.requiredField };
  if (leadsOutOfPath.test(tenantId)) return invalidTenant;
  if (settings.useDevelopmentServer && serverURL && !isAllowedServerUrl(serverURL)) {
    return { field: 'serverURL', text: errors.invalidServerMessage };
  }

  setBusy(true);
  try {
    endWaitingLogins();
    // The hint that all has been sent is about the tenant before.
    sessionStore.setHasSentWork(false);
    settingsStore.fromSanitizedSettings({ ...settingsStore.getSanitizedSettings(), ...settings, tenantId, serverURL });
    if (!(await loginController.isValidTenantId(tenantId, sessionStore, DESKTOP))) {
      // The login page works with these settings, if the user leaves without correcting them.
      sessionStore.takeCapabilities(undefined, tenantId);
      return invalidTenant;
    }
    await loginController.applyTenantCapabilities(tenantId, sessionStore, DESKTOP);
  } catch (error) {
    Log.error(error);
    return invalidTenant;
  } finally {
    setBusy(false);
  }
}

/** A session can wait behind the login page, as for a new password, and a sign-in in its tab. Neither may go on now. */
function endWaitingLogins() {
  loginController.endSignIn();
  if (!Brisvane.isLoggedIn) return;
  rootStore.sessionStore.setSession(undefined);
  void rootStore.sessionStore.clearLogout();
}

const setBusy = (isBusy: boolean) =>
  rootStore.uiStore.setValueForUIObject(APPLICATION_UI_ID, LOGIN_IN_PROGRESS, isBusy, false);
