import { action, computed, makeObservable, observable, runInAction } from 'mobx';
import { constants } from '@/core/constants';
import { dialogComponentFactory } from '@/core/dialogPages/dialogComponentFactory';
import { serviceFactory } from '@/core/services/serviceFactory';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { pickedContent } from '@/device/pickedContent';
import { Brisvane, type Dialog, type Session, type Workbench } from '@/sdk';
import { asPlainData } from './asPlainData';
import type { CacheData } from './cache/CacheData';
import type { DialogStore } from './dialogs/DialogStore';
import type { RootStore } from './rootStore';
import { ActiveUserStore } from './session/ActiveUserStore';
import { isTenantCapabilities } from './session/isTenantCapabilities';
import { requireSession } from './session/requireSession';
import { WorkbenchStore } from './WorkbenchStore';

const { CACHE_STORES, OPEN_DIALOG_IDS, USER_CREDS } = constants.storage;
const { MOBILE } = constants.clientType;

export type ClientType = keyof typeof constants.clientType;
type DeviceValue = string | number | boolean;
/** A function is asked for its value each time a login is sent. */
export type DeviceProperties = Record<string, DeviceValue | (() => DeviceValue) | undefined>;

/** The user's session and what hangs on it: the selected workbench and the open dialogs. */
export class SessionStore extends ActiveUserStore {
  static readonly SESSION_TIMEOUT_LIMIT = 3_600_000;

  /** After a start this is the last run's session, as plain data, and nobody is logged in. */
  session: Session | null | undefined = null;
  /** The last session has sent all that was entered offline. Until the next login. */
  hasSentWork = false;
  /** How often something was saved. Whoever keeps what hangs on the records fetches it anew after that. */
  saves = 0;
  readonly selectedWorkbenchStore: WorkbenchStore = new WorkbenchStore(this);
  readonly openDialogStoresMap = observable.map<string, DialogStore>({}, { deep: false });
  /** The login page has no document and shows its own form. */
  readonly loginQuarl = null;

  constructor(rootStore: RootStore) {
    super(rootStore);
    makeObservable<this, 'forgetSession'>(this, {
      session: observable.ref,
      hasSentWork: observable,
      workbenches: computed,
      postLogin: action,
      setSession: action,
      setHasSentWork: action,
      addOpenDialogStore: action,
      removeOpenDialogStore: action,
      updateDialogStore: action,
      clearAll: action,
      restoreFromCache: action,
      forgetSession: action,
    });
  }

  get cacheStore() {
    return this.rootStore.cacheStore;
  }

  /** Workbenches without launchers are left out, unless there are no others. */
  get workbenches(): Workbench[] {
    const all = this.session?.appWindow?.workbenches ?? [];
    const withLaunchers = all.filter(({ actions }) => actions?.length);
    return withLaunchers.length > 0 ? withLaunchers : all;
  }

  get initialAction() {
    return this.session?.appWindow?.initialAction;
  }

  get notificationsAction() {
    return this.session?.appWindow?.notificationsAction;
  }

  isLoggedIn() {
    // The facade cannot be observed; it is the session that wakes whoever asks.
    return Boolean(this.session) && !this.passwordExpiryInXDays && Brisvane.isLoggedIn;
  }

  getSanitizedSession() {
    return asPlainData(this.session);
  }

  getTenantLevelYarrow() {
    return this.session?.tenantProperties?.YarrowDefaults ?? '';
  }

  getYarrowAssetsURL() {
    return this.session?.tenantProperties?.YarrowAssetsURL || 'https:\\\\';
  }

  getOpenDialogStore(dialogId: string) {
    return this.openDialogStoresMap.get(dialogId);
  }

  async login(tenantId: string, deviceProperties: DeviceProperties, clientType: ClientType = MOBILE) {
    if (this.isSavedPasswordExpired) {
      this.clearPasswordContent();
      throw new Error(serviceFactory.lang.errors.passwordHasExpired);
    }
    this.beginLogin(tenantId, deviceProperties);
    const { userId = '', password = '' } = this.getSanitizedCredentials();
    const sentId = userId.trimEnd();
    // Whoever must change the password next is known by this id.
    if (sentId !== userId) this.setActiveUserValue('userId', sentId);
    const session = requireSession(await Brisvane.login(tenantId, clientType, sentId, password));
    return runInAction(() => {
      if (deviceProperties.offlineMode === true) this.dropOfflinePassword();
      return this.postLogin(session);
    });
  }

  async loginWithSessionToken(
    permissionToken: string,
    proofKey: string,
    tenantId: string,
    deviceProperties: DeviceProperties,
    clientType: ClientType = MOBILE,
  ) {
    this.beginLogin(tenantId, deviceProperties);
    const answer = await Brisvane.loginWithToken(tenantId, clientType, permissionToken, proofKey);
    return this.postLogin(requireSession(answer));
  }

  async changePasswordAndCreateSession(
    tenantId: string,
    deviceProperties: DeviceProperties,
    clientType: ClientType = MOBILE,
  ) {
    this.beginLogin(tenantId, deviceProperties);
    const { userId = '' } = this.getSanitizedCredentials();
    const { currentPassword, newPassword } = this.passwordChange;
    const answer = await Brisvane.changePasswordAndLogin(tenantId, clientType, userId, currentPassword, newPassword);
    return runInAction(() => {
      const session = this.postLogin(requireSession(answer));
      this.keepNewPassword(newPassword);
      return session;
    });
  }

  async changePassword() {
    const { currentPassword, newPassword } = this.passwordChange;
    const answer = await Brisvane.changePassword(currentPassword, newPassword);
    this.keepNewPassword(newPassword);
    return answer;
  }

  preLogin(deviceProperties: DeviceProperties) {
    for (const [name, value] of Object.entries(deviceProperties)) {
      if (typeof value === 'function') Brisvane.addDynamicDeviceProp(name, value);
      else if (value !== undefined) Brisvane.addStaticDeviceProp(name, value);
    }
  }

  postLogin(session: Session, isRefresh = false) {
    const { settingsStore, themeStore } = this.rootStore;
    this.saveActiveUserCredentials();
    this.setSession(session);
    this.setHasSentWork(false);
    if (!isRefresh) {
      this.setPasswordExpired(false);
      this.setPasswordExpiryInXDays(Boolean(session.changePasswordMessage));
    }
    themeStore.processTenantLoginThemeData(session);
    const actionIds = session.tenantProperties?.noSaveRequiredActions;
    settingsStore.setValue('noSaveRequiredActions', actionIds ? actionIds.split(' ') : []);
    return session;
  }

  /** The user is out at once and may log in again, even at another tenant, while the server is still being told. */
  async logout() {
    if (!this.session) return undefined;
    const { tenantId } = this.session;
    // Not its id: an offline login brings the same one again.
    const endingSession = Brisvane.session;
    runInAction(() => {
      this.setSession(undefined);
      this.forgetSession();
    });
    await defaultPromiseHandler(this.restoreLoginBranding(tenantId));
    return endingSession && Brisvane.session === endingSession ? Brisvane.logout() : undefined;
  }

  clearLogout() {
    this.forgetSession();
    return Brisvane.logout();
  }

  /** Completes with the error, and does not fail, when the request does. */
  async getTenantCapabilities(tenantId?: string, clientType: ClientType = MOBILE): Promise<unknown> {
    return tenantId?.trim() ? Brisvane.retrieveTenantCapabilities(tenantId, clientType) : {};
  }

  async applyTenantCapabilities(tenantId: string, clientType: ClientType = MOBILE) {
    const answer = await this.getTenantCapabilities(tenantId, clientType);
    this.takeCapabilities(answer, tenantId);
    return answer;
  }

  setSession(session: Session | null | undefined, persist = true) {
    this.session = session;
    if (persist) this.cacheStore.setCacheType(CACHE_STORES.SESSION, asPlainData(session));
  }

  setHasSentWork(flag: boolean) {
    this.hasSentWork = flag;
  }

  setSelectedWorkbench(workbench: Workbench | null | undefined, persist = true) {
    this.selectedWorkbenchStore.setWorkbench(workbench, persist);
  }

  setSelectedWorkbenchById(workbenchId: string | undefined, persist = true) {
    const selected = this.selectedWorkbenchStore.workbench;
    if (selected && selected.id === workbenchId) return;
    const workbench = this.workbenches.find(({ id }) => id === workbenchId);
    this.setSelectedWorkbench(workbench, persist);
  }

  async openOrRefreshDialogStore(dialogId: string): Promise<DialogStore> {
    const sessionId = this.session?.id;
    const openStore = this.getOpenDialogStore(dialogId);
    const takenAnswers = openStore?.takenAnswers;
    const former = openStore?.dialog;
    const openFates = former?.openFates;
    const dialog = await Brisvane.openDialogWithId(dialogId);
    // Asked for before "Edit" or "Save", the form would bring the former mode back, also if that has got no answer.
    if (openStore && (openStore.takenAnswers !== takenAnswers || former?.openFates !== openFates)) {
      const isGone = openStore.hasEndedPart || openStore !== this.getOpenDialogStore(dialogId);
      return isGone ? openStore : this.openOrRefreshDialogStore(dialogId);
    }
    const store = openStore ?? dialogComponentFactory.requireDialogStoreInstance(dialog, this);
    runInAction(() => {
      store.setDialog(dialog);
      // A store that was released while it was being refreshed stays released.
      if (!openStore && this.session?.id === sessionId) this.addOpenDialogStore(dialogId, store);
    });
    return store;
  }

  updateDialogStore(dialog: Dialog): DialogStore {
    const store = dialogComponentFactory.requireDialogStoreInstance(dialog, this);
    store.setDialog(dialog);
    this.addOpenDialogStore(dialog.id, store);
    return store;
  }

  addOpenDialogStore(dialogId: string, store: DialogStore, persist = true) {
    this.openDialogStoresMap.set(dialogId, store);
    if (persist) this.saveOpenDialogIds();
  }

  removeOpenDialogStore(dialogId: string, persist = true) {
    const store = this.getOpenDialogStore(dialogId);
    if (!store) return;
    const { uiStore } = this.rootStore;
    this.openDialogStoresMap.delete(dialogId);
    uiStore.removeValueForUIObject(dialogId, constants.ui.QUARL_EDITOR_VISIBLE_DIALOG_ID);
    for (const childId of store.childDialogStoresMap.keys()) {
      uiStore.removeValueForUIObject(childId, constants.ui.QUARL_EDITOR_PROPS);
      uiStore.removeValueForUIObject(childId, constants.ui.FORM_CONTROLS_PROPS);
    }
    if (persist) this.saveOpenDialogIds();
  }

  async destroyDialogStore(dialogId: string, isGoingBack = false) {
    const store = this.getOpenDialogStore(dialogId);
    if (!store) return;
    // No way leads back to the dialog, whether or not the server can be told. Its answer may take minutes, and the next
    // dialog may have the same id by then.
    this.removeOpenDialogStore(dialogId);
    await store.destroy(isGoingBack);
  }

  streamContent(...request: Parameters<typeof Brisvane.streamContent>) {
    return Brisvane.streamContent(...request);
  }

  /** Forgets all that the device knows of its users. The server is not told. */
  clearAll() {
    this.setSession(undefined, false);
    this.forgetSession();
    this.forgetUser();
    this.rootStore.settingsStore.clearAllSettings();
    this.cacheStore.clearCache();
  }

  restoreFromCache(document: CacheData) {
    this.setUserCredentials(document.settings[USER_CREDS]);
    this.setSession(document.session as Session | null | undefined, false);
    return document;
  }

  private get requiredSession() {
    if (!this.session) throw new Error('User is not logged in');
    return this.session;
  }

  private beginLogin(tenantId: string, deviceProperties: DeviceProperties) {
    this.preLogin(deviceProperties);
    this.setActiveUserValue('tenantId', tenantId);
  }

  private forgetSession() {
    this.setSelectedWorkbench(undefined, false);
    this.openDialogStoresMap.clear();
    pickedContent.forget();
    this.setPasswordExpiryInXDays(false);
    this.credentials.set('isDirty', false);
  }

  private async restoreLoginBranding(tenantId: string) {
    // Each change of the settings makes a new one.
    const { dialogApi } = Brisvane;
    const answer = await this.getTenantCapabilities(tenantId);
    if (!this.session && Brisvane.dialogApi === dialogApi) this.takeCapabilities(answer, tenantId);
  }

  /** Without an answer, what is known of the tenant holds on. What is known of another says nothing about this one. */
  takeCapabilities(answer: unknown, tenantId: string) {
    const { settingsStore, themeStore } = this.rootStore;
    const capabilities = isTenantCapabilities(answer) ? answer : undefined;
    const kept = settingsStore.getValue('tenantCapabilities');
    const known = kept?.tenantId === tenantId ? kept : undefined;
    themeStore.processTenantBrandingThemeData(capabilities ?? known, tenantId);
    if (capabilities || !known)
      // Stored settings are merged, so that a rule which is only left out would stay.
      settingsStore.setValue('tenantCapabilities', { savePasswordAllowed: false, ...capabilities, tenantId });
  }

  private saveOpenDialogIds() {
    if (!this.session) return;
    this.cacheStore.setValueForCacheType(CACHE_STORES.SESSION, OPEN_DIALOG_IDS, [...this.openDialogStoresMap.keys()]);
  }

  // For documents and products that build on this; nothing here calls these.

  getPasswordExpriyXDaysFromSession() {
    return this.session ? this.session.changePasswordMessage || false : true;
  }

  /** Only the server knows: it ends an expired session at the next request. */
  checkSessionExpired() {
    return false;
  }

  /** The list is kept in the settings. */
  getNoSaveRequiredActions() {
    return undefined;
  }

  async refreshSession(tenantId = this.requiredSession.tenantId, sessionId = this.requiredSession.id) {
    return this.postLogin(requireSession(await Brisvane.refreshSession(tenantId, sessionId)), true);
  }

  async getOrOpenDialogStore(dialogId: string) {
    return this.getOpenDialogStore(dialogId) ?? this.openOrRefreshDialogStore(dialogId);
  }

  async performDeepLink(deepLink: string) {
    const { tenantId, id } = this.requiredSession;
    return Brisvane.performDeepLink(tenantId, id, deepLink);
  }
}
