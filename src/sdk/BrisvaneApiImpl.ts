/*
 * Keeps the application's one session and sends calls to the dialog server with its ids. Requests
 * go through a `DialogService` that `initDialogApi` replaces as a whole, so a login remembers the
 * one it began with and gives up if it has changed. A session comes in through `keepSession`,
 * which restarts the timer, and leaves through `forgetSession`. `logout` waits for the server
 * before that, while `expireSession` forgets at once; both end the session on the server through
 * `deleteSession`, which first lets running saves finish.
 */
import type { ClientListener, DialogClient, UserInfo } from './DialogClient';
import { DialogService } from './DialogService';
import { type FeatureSet, FeatureSetVersions } from './FeatureSetVersions';
import { localeOf } from './localeOf';
import { createDebugProxy } from './logging/createDebugProxy';
import { Log } from './logging/Log';
import { Dialog, hasTag, type Redirection, RedirectionUtil, type Session, type StreamConsumer } from './models';
import { DialogProxy } from './proxy/DialogProxy';
import { SessionTimer } from './SessionTimer';
import { TypeNames } from './TypeNames';
import { AppVersion } from './values/AppVersion';
import { messageOf } from './values/objects';
import { ZuLocale } from './values/ZuLocale';
import type * as wire from './wire';

type DeviceProp = wire.Login['deviceProperties'][string];
type LogoutAnswer = wire.EndedSession | null;

/** One server must get neither the password nor the session of another. */
const SERVER_CHANGED = 'The settings have changed during the login. Please log in again.';

/** Some servers allow each user a single session. But the line that the logout was sent on may be dead. */
const LONGEST_LOGOUT_MILLIS = 5000;

/** The application's one way to the dialog server. It keeps the session. */
export class BrisvaneApiImpl {
  static readonly ONE_HOUR_IN_MILLIS = 60 * 60 * 1000;
  static readonly CHECK_SESSION_INTERVAL_MILLIS = 5 * 60 * 1000;
  /**
   * The `.invalid` domain is reserved and never resolves, so without the variable, or with an
   * empty one, requests reach no server by default.
   */
  static readonly SERVER_URL: string = process.env.EXPO_PUBLIC_DIALOG_SERVER_URL || 'https://dialog.invalid';
  static readonly SERVER_VERSION = 'v0';
  /**
   * Static fields are set from top to bottom, so this must stay below the constant that it reads.
   */
  static readonly defaultTTLInMillis = BrisvaneApiImpl.ONE_HOUR_IN_MILLIS;

  private static instance?: BrisvaneApiImpl;

  /**
   * The first read creates the instance and the constructor stores it; after that, calling the
   * constructor directly throws.
   */
  static get singleton() {
    return BrisvaneApiImpl.instance ?? new BrisvaneApiImpl(BrisvaneApiImpl.SERVER_URL, BrisvaneApiImpl.SERVER_VERSION);
  }

  readonly DEFAULT_LOCALE = new ZuLocale('en');
  dataLastChangedTime = new Date();

  private _dialogApi: DialogService;
  private _session: Session | null = null;
  private _locale: ZuLocale | null = null;
  /**
   * The locale derived from the tenant, remembered only while a session is kept. A new login or
   * setting `locale` clears it; a logout doesn't.
   */
  private workedOutLocale: ZuLocale | null = null;
  private _defaultServerUrl: string | null = null;
  private _onSessionExpiration: (() => unknown) | null = null;
  private readonly _devicePropsStatic = new Map<string, DeviceProp>();
  private readonly _devicePropsDynamic = new Map<string, () => DeviceProp>();
  /**
   * The callback needs no error handling, because `checkSession` logs its own failures.
   */
  private readonly _sessionTimer = new SessionTimer(
    () => void this.checkSession(),
    BrisvaneApiImpl.CHECK_SESSION_INTERVAL_MILLIS,
  );
  /**
   * Logouts without an answer yet, by session id. A second logout joins the one found here, and
   * `expireSession` ignores sessions listed here.
   */
  private readonly runningLogouts = new Map<string, Promise<LogoutAnswer>>();
  private readonly runningSaves = new Set<Promise<unknown>>();

  constructor(serverUrl: string, serverVersion: string) {
    if (BrisvaneApiImpl.instance) throw new Error('Singleton instance already created');
    this._dialogApi = this.createDialogApi(serverUrl, serverVersion);
    BrisvaneApiImpl.instance = this;
  }

  get dialogApi() {
    return this._dialogApi;
  }

  get session() {
    return this._session;
  }

  get isLoggedIn() {
    return this._session !== null;
  }

  get locale(): ZuLocale {
    // A locale that was set wins over the one worked out from the tenant.
    const kept = this._locale ?? this.workedOutLocale;
    if (kept) return kept;
    const locale = localeOf(this.tenantProperty('browserLocale'), this.DEFAULT_LOCALE);
    // The login page reads it too, and must not shut out the tenant's locale.
    if (this.isLoggedIn) this.workedOutLocale = locale;
    return locale;
  }

  /**
   * Null returns to the tenant's locale, which the next read works out again.
   */
  set locale(locale: ZuLocale | null) {
    this._locale = locale;
    this.workedOutLocale = null;
  }

  get currencySymbol() {
    return this.tenantProperty('currencySymbol') || null;
  }

  get clientTimeoutMillis() {
    const minutes = this.tenantProperty('clientTimeoutMinutes');
    // A tenant value of '2' gives 120,000 ms; a missing or empty one gives an hour.
    return minutes ? Number(minutes) * 60 * 1000 : BrisvaneApiImpl.defaultTTLInMillis;
  }

  get remainingSessionTime() {
    // Counts from the last activity of the service and goes below zero once the time is over:
    // 120,001 ms idle with a limit of 120,000 gives -1.
    return this.clientTimeoutMillis - (Date.now() - this.dialogApi.lastServiceActivity.getTime());
  }

  get deviceProps(): Record<string, DeviceProp> {
    // The functions run at each access, so a login sends current values. Under the same name, a
    // dynamic property wins over a static one, since it comes later.
    const dynamicProps = Array.from(this._devicePropsDynamic, ([name, read]) => [name, read()] as const);
    return Object.fromEntries([...this._devicePropsStatic, ...dynamicProps]);
  }

  /** Called after a logout that the server forced. */
  set onSessionExpiration(callback: (() => unknown) | null) {
    this._onSessionExpiration = callback;
  }

  addStaticDeviceProp(name: string, value: DeviceProp) {
    this._devicePropsStatic.set(name, value);
  }

  addDynamicDeviceProp(name: string, read: () => DeviceProp) {
    this._devicePropsDynamic.set(name, read);
  }

  addClientListener(listener: ClientListener) {
    this.dialogApi.addClientListener(listener, this.locale);
  }

  removeClientListener(listener?: ClientListener) {
    this.dialogApi.removeClientListener(listener);
  }

  getDefaultServerUrl() {
    return this._defaultServerUrl || BrisvaneApiImpl.SERVER_URL;
  }

  /** Takes effect at the next `initDialogApi`. */
  setDefaultServerUrl(url: string | null) {
    this._defaultServerUrl = url;
  }

  /** Every request to a server that `isAllowedServerUrl` refuses fails; none goes to another server in its place. */
  initDialogApi(serverUrl?: string | null, serverVersion?: string, client?: DialogClient) {
    // The kept session isn't touched. A login under way notices the new object and fails with
    // `SERVER_CHANGED`.
    this._dialogApi = this.createDialogApi(serverUrl, serverVersion, client);
  }

  initDialogApiWithClient(client: DialogClient) {
    this.initDialogApiWithServerAndClient(this.getDefaultServerUrl(), client);
  }

  initDialogApiWithServerAndClient(serverUrl: string | null | undefined, client: DialogClient) {
    this.initDialogApi(serverUrl, BrisvaneApiImpl.SERVER_VERSION, client);
  }

  initDebugDialogApi() {
    // The wrapper is a new object as well, so a login under way at this moment also counts as
    // begun at another server. The next `initDialogApi` drops the wrapper.
    this._dialogApi = createDebugProxy({ target: this.dialogApi, loggerArgs: ['DialogAPI>'], logConfig: Log.hotpink });
  }

  isAnyUserInBriefcaseMode(tenantId: string) {
    return this.dialogApi.isAnyUserInBriefcaseMode(tenantId);
  }

  /** Never fails: a failure is the value, told from the capabilities by the type tag. */
  retrieveTenantCapabilities(tenantId: string, clientType: string) {
    return this.dialogApi
      .getTenantCapabilities(tenantId, clientType)
      .catch((failure: wire.DialogMessage | (Error & { type?: undefined })) => failure);
  }

  async login(tenantId: string, clientType: string, userId: string, password: string) {
    // Must come first: it throws if the server changes meanwhile, and then the password is never
    // sent.
    await this.leaveSession();
    return this.processLogin(tenantId, clientType, userId, password);
  }

  async loginWithToken(tenantId: string, clientType: string, permissionToken: string, proofKey: string) {
    await this.leaveSession();
    // The nulls stand for user, password and password change, which a token login has none of.
    return this.processLogin(tenantId, clientType, null, null, null, permissionToken, proofKey);
  }

  changePasswordAndLogin(tenantId: string, clientType: string, userId: string, password: string, newPassword: string) {
    return this.processLogin(tenantId, clientType, userId, password, { newPassword });
  }

  /**
   * Sends the login and keeps the answer if it is a session. Any other answer, such as a
   * redirection, is returned and leaves the kept session alone. It doesn't end a former session;
   * `login` and `loginWithToken` do that before they call it.
   */
  async processLogin(
    tenantId: string,
    clientType: string,
    userId: string | null,
    password: string | null,
    changePasswordFields?: wire.Login['changePasswordFields'],
    permissionToken?: string,
    proofKey?: string,
  ) {
    // Read before the await, because `this.dialogApi` may be another service by the time the
    // answer arrives.
    const { dialogApi } = this;
    const answer = await dialogApi.createSession(tenantId, {
      userId,
      password,
      permissionToken,
      proofKey,
      clientType,
      deviceProperties: this.deviceProps,
      changePasswordFields,
      type: TypeNames.LoginTypeName,
    });
    if (isSession(answer)) {
      if (dialogApi !== this.dialogApi) {
        // Nobody will use this session, so it is ended at the server that opened it. The error
        // below doesn't wait for that, and a failure is only logged.
        dialogApi.deleteSession(tenantId, answer.id).catch(Log.warn);
        throw new Error(SERVER_CHANGED);
      }
      // Numbers would be shown and read by the former tenant's separators.
      this.workedOutLocale = null;
      this.keepSession(answer);
    }
    return answer;
  }

  /**
   * Being async, this rejects when there is no session instead of throwing at the caller.
   */
  async changePassword(password: string, newPassword: string) {
    const { tenantId, id } = this.requireSession();
    return this.dialogApi.changePassword(tenantId, id, { password, newPassword });
  }

  async refreshSession(tenantId: string, sessionId: string) {
    const session = await this.dialogApi.getSession(tenantId, sessionId);
    // Other answers go back to the caller without replacing the kept session.
    if (isSession(session)) this.keepSession(session);
    return session;
  }

  get isSaving() {
    return this.runningSaves.size > 0;
  }

  /** A save sends its photos first. What follows them would be refused after a logout, or in offline mode. */
  trackSave<Answer>(save: Promise<Answer>) {
    this.runningSaves.add(save);
    // The entry is removed before the returned promise settles, so `isSaving` no longer counts
    // this save when its caller goes on.
    return save.finally(() => this.runningSaves.delete(save));
  }

  /**
   * Waits for the saves that are running at the call, not for later ones. A failed save doesn't
   * make it fail.
   */
  async finishSaves() {
    await Promise.allSettled(this.runningSaves);
  }

  /** Never fails. A second call for the same session joins the first. What is being saved arrives before. */
  async logout(): Promise<LogoutAnswer> {
    // Held for the comparison after the await, during which another login may have replaced the
    // session.
    const { session } = this;
    if (!session) return { sessionId: null };
    const answer = await this.deleteSession(session);
    // Not its id: an offline login brings the same one again.
    if (this.session === session) this.forgetSession();
    return answer;
  }

  async openDialogWithId(dialogId: string) {
    const { tenantId, id } = this.requireSession();
    const dialog = await this.dialogApi.getDialog(tenantId, id, dialogId);
    // The dialog gets the facade before its view is checked. One without a view fails as well,
    // with the type `undefined` in the message.
    dialog.initialize(this);
    const viewType = dialog.view?.type;
    if (viewType !== TypeNames.FormTypeName) throw new Error(`Unexpected top-level dialog view type: ${viewType}`);
    return dialog;
  }

  openDialog(redirection: { dialogId: string }) {
    return this.openDialogWithId(redirection.dialogId);
  }

  async performWorkbenchActionForId(workbenchId: string, actionId: string) {
    const { tenantId, id } = this.requireSession();
    return this.dialogApi.performWorkbenchAction(tenantId, id, workbenchId, actionId);
  }

  /**
   * Takes the ids from the caller, so it doesn't depend on the kept session.
   */
  performDeepLink(tenantId: string, sessionId: string, linkId: string) {
    return this.dialogApi.performDeepLink(tenantId, sessionId, linkId);
  }

  /** Passes a signal through the delegate chain, in the guise of a dialog id. */
  async triggerLoaderEvent(tenantId: string, sessionId: string, dialogId: string) {
    // The answer is dropped; the request is made only so that it passes along the chain.
    await this.dialogApi.getMode(tenantId, sessionId, dialogId);
    return null;
  }

  async streamContent(contentId: string, consumer: StreamConsumer) {
    // Read once, before loading starts, so every call of the function below asks with the same
    // session.
    const { tenantId, id } = this.requireSession();
    return Dialog.loadLargeProperty(
      (parameters) => this.dialogApi.getContent(tenantId, id, contentId, parameters),
      consumer,
    );
  }

  /**
   * An undefined, null or empty address falls back to the default server. Each service without a
   * given client gets a new `DialogProxy`.
   */
  private createDialogApi(
    serverUrl?: string | null,
    serverVersion: string = BrisvaneApiImpl.SERVER_VERSION,
    client: DialogClient = new DialogProxy(),
  ) {
    const onLogout = (sessionId?: string) => {
      // The service doesn't wait for the expiration, so a failing callback has to end in the log
      // here, or its rejection would go unhandled.
      this.expireSession(sessionId).catch((error) => Log.error('The session expiration failed', error));
    };
    return new DialogService(client, serverUrl || this.getDefaultServerUrl(), serverVersion, onLogout);
  }

  private tenantProperty(name: string) {
    // Undefined without a session or without tenant properties, so the getters above fall back to
    // their defaults.
    return this.session?.tenantProperties?.[name];
  }

  private requireSession() {
    if (!this._session) throw new Error('User is not logged in');
    return this._session;
  }

  private async leaveSession() {
    // Kept to find out after the wait whether the server has been changed.
    const { dialogApi } = this;
    // Started even for an offline login, which merely doesn't wait for it. It never rejects, so
    // the race below can't fail; a logout that loses the race goes on in the background.
    const logout = this.isLoggedIn ? this.logout() : undefined;
    // An offline login needs no network, and on a dead line the answer takes minutes.
    if (logout && this.deviceProps.offlineMode !== true)
      await Promise.race([logout, new Promise((resolve) => setTimeout(resolve, LONGEST_LOGOUT_MILLIS))]);
    if (dialogApi !== this.dialogApi) throw new Error(SERVER_CHANGED);
  }

  private keepSession(session: Session) {
    this._session = session;
    // Each new or refreshed session starts the interval of the checks again.
    this._sessionTimer.resetSessionTimer();
  }

  /**
   * The count itself isn't used. The request lets the server report that the session is gone,
   * which comes back through `onLogout`. Other failures are logged, and the checks go on.
   */
  private async checkSession() {
    try {
      const { tenantId, id } = this.requireSession();
      await this.dialogApi.getSessionCount(tenantId, id);
    } catch (error) {
      Log.error(`getSessionCount failed with ${messageOf(error)}`);
    }
  }

  /** A late answer of an old session, or of one that is being ended anyway, is no news. Offline work needs none. */
  private async expireSession(sessionId?: string) {
    const { session } = this;
    // Of two refused requests of one session, the second finds no session here, so the callback
    // runs once.
    if (!session || sessionId !== session.id || this.runningLogouts.has(sessionId)) return;
    if (this.dialogApi.client.isOffline?.()) return;
    // On a bad line the answer takes minutes, in which nobody should fill in a form that has ended.
    void this.deleteSession(session);
    // Comes before the callback, which therefore finds `isLoggedIn` false, and without waiting for
    // the answer to the DELETE.
    this.forgetSession();
    await this._onSessionExpiration?.();
  }

  /**
   * Ends the session on the server without touching `_session`, which is left to the callers. The
   * promise never rejects: a 500 for the session 'old' gives `{ sessionId: 'old' }`.
   */
  private deleteSession({ tenantId, id }: Session): Promise<LogoutAnswer> {
    const running = this.runningLogouts.get(id);
    if (running) return running;
    const reportFailure = (error: unknown) => {
      Log.warn(`Error logging out ${messageOf(error)}`);
      Log.debug(`Error logging out ${Log.formatRecString(error)}`);
      return { sessionId: id };
    };
    // The next user may choose another server meanwhile.
    const { dialogApi } = this;
    const logout = this.finishSaves()
      .then(() => dialogApi.deleteSession(tenantId, id))
      .catch(reportFailure);
    // Set before anything is awaited, so that a second call finds it even while saves are still
    // being finished.
    this.runningLogouts.set(id, logout);
    // A plain `then` is enough, because `reportFailure` has already turned failures into a value.
    void logout.then(() => this.runningLogouts.delete(id));
    return logout;
  }

  private forgetSession() {
    this._session = null;
    this._sessionTimer.stopSessionTimer();
  }

  // For documents and products that build on this; nothing here calls these.

  get sessionHasExpired() {
    // Exactly zero still counts as not expired.
    return this.remainingSessionTime < 0;
  }

  isFeatureSetAvailable(name: FeatureSet) {
    try {
      const { serverVersion } = this.requireSession();
      if (!serverVersion) throw new Error('The session has no server version');
      // Available when the version that the feature needs is not above the server's. A missing
      // session or version ends in the catch and counts as unavailable.
      return FeatureSetVersions[name].isLessThanOrEqualTo(AppVersion.getAppVersion(serverVersion));
    } catch (error) {
      Log.error(`Failed to compare appVersions for feature ${name}`);
      Log.error(error);
      return false;
    }
  }

  isUserInBriefcaseMode(user: UserInfo) {
    return this.dialogApi.isUserInBriefcaseMode(user);
  }

  async toDialogOrRedirection<Answer = Redirection>(pending: Promise<Answer>): Promise<Answer | Dialog> {
    const answer = await pending;
    // Only a redirection to a dialog is followed, which needs a session; any other answer comes
    // back unchanged.
    return RedirectionUtil.isDialogRedirection(answer) ? this.openDialog(answer) : answer;
  }

  async getRedirection(redirectionId: string) {
    const { tenantId, id } = this.requireSession();
    return this.dialogApi.getRedirection(tenantId, id, redirectionId);
  }

  performWorkbenchAction(action: { workbenchId: string; id: string }) {
    return this.performWorkbenchActionForId(action.workbenchId, action.id);
  }

  async openStream(_url?: unknown): Promise<never> {
    throw new Error('not yet implemented');
  }
}

/**
 * Tells a session from other login answers by its type tag. It can stand below the class because
 * methods read it only when they run.
 */
const isSession = hasTag<Session>(TypeNames.SessionTypeName);
