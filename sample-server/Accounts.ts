/*
 * Finds tenants and sessions by id, and turns a login into a session, either by a one-time token
 * or by user id and password. `issueToken` has to come before a login by token, as it records the
 * user and the proof key that `redeemToken` compares. What does not fit is thrown as a `Refusal`.
 * Sessions and tokens are held in memory.
 */
import type * as wire from '../src/sdk/wire';
import type { Tenant, User } from './declare';
import { Refusal } from './Refusal';
import { Session } from './Session';

/** Who may log in, and who has. */
export class Accounts {
  readonly sessions = new Map<string, Session>();
  private readonly signIns = new Map<string, { user: User; proofKey: string }>();
  private lastId = 0;

  constructor(
    private readonly tenants: Tenant[],
    private readonly serverUrl: string,
  ) {}

  tenantAt(id: string) {
    const tenant = this.tenants.find((one) => one.id === id);
    if (!tenant) throw new Refusal(`Tenant ${id} does not exist`, { status: 404, cause: 'Unknown tenant' });
    return tenant;
  }

  sessionAt(tenantId: string, id: string) {
    const session = this.sessions.get(id);
    // An unknown id gives undefined here, which differs from the tenant's id too, so it gets the
    // same refusal as a session of another tenant.
    if (session?.tenant.id !== tenantId) throw new Refusal('Session has ended', { code: 'NO_SESSION' });
    return session;
  }

  logIn(tenant: Tenant, login: wire.Login) {
    const user = login.permissionToken ? this.redeemToken(tenant, login) : this.checkPassword(tenant, login);
    const session = new Session(this.nextId('session'), tenant, user, this.nextId, this.serverUrl);
    this.sessions.set(session.id, session);
    return session;
  }

  changePassword(user: User, { password, newPassword }: wire.ChangePasswordFields) {
    if (password !== user.password) throw new Refusal('The current password is not correct');
    if (newPassword.length < 8) throw new Refusal('The new password needs at least 8 characters');
    if (newPassword === password) throw new Refusal('The new password must differ from the current one');
    user.password = newPassword;
    user.passwordState = undefined;
  }

  /** The token is good for one login, and only together with the proof key. */
  issueToken(user: User, proofKey: string) {
    const token = this.nextId('token');
    this.signIns.set(token, { user, proofKey });
    return token;
  }

  private redeemToken(tenant: Tenant, { permissionToken, proofKey }: wire.Login) {
    const signIn = this.signIns.get(permissionToken ?? '');
    // Deleted before the checks, so that a login with the wrong proof key uses up the token as
    // well.
    this.signIns.delete(permissionToken ?? '');
    if (!signIn || signIn.proofKey !== proofKey || !tenant.users.includes(signIn.user))
      throw new Refusal('The sign-in is not valid');
    return signIn.user;
  }

  private checkPassword(tenant: Tenant, { userId, password, changePasswordFields }: wire.Login) {
    // Only the id that was sent is put in lower case: `ANN` finds a user declared as `ann`, but
    // not one declared as `Ann`.
    const user = tenant.users.find((one) => one.id === userId?.toLowerCase() && one.password === password);
    if (!user) throw new Refusal('The user id or the password is not correct');
    // Comes before the check for expiry, because a change clears `passwordState`: a user whose
    // password has expired gets in with the same login that brings a new one.
    if (changePasswordFields) this.changePassword(user, { password: user.password, ...changePasswordFields });
    if (user.passwordState === 'expired') throw new Refusal('Your password has expired', { code: 'CHANGE_PASSWORD' });
    return user;
  }

  /**
   * An arrow function keeps its `this` when it is handed to a session. One count serves all kinds,
   * so `session-1` may be followed by `dialog-2`.
   */
  private readonly nextId = (kind: string) => `${kind}-${++this.lastId}`;
}
