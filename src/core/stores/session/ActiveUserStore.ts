import { addDays } from 'date-fns/addDays';
import { action, makeObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import type { RootStore } from '@/core/stores/rootStore';
import type { Credentials } from '@/core/stores/Settings';

const { USER_CREDS } = constants.storage;
const SAVED_PASSWORD_DAYS = 14;

export type ChangePasswordField = 'currentPassword' | 'newPassword' | 'confirmPassword';

/** The half of the session store that knows the user: what was typed, what is saved, and for how long. */
export class ActiveUserStore {
  readonly credentials = observable.map<string, string | boolean>();
  readonly changeCredentials = observable.map<string, string | boolean>();
  /** A login was refused because the password must be changed. */
  passwordExpired = false;
  /** The server let the user in, with the warning that the password expires soon. */
  passwordExpiryInXDays: boolean | null = false;
  changePasswordPrompt = false;
  /** The password field got the saved password and has not been empty since. Nobody may be shown what it holds. */
  holdsSavedPassword = false;

  constructor(readonly rootStore: RootStore) {
    makeObservable<this, 'keepNewPassword' | 'forgetUser'>(this, {
      passwordExpired: observable,
      passwordExpiryInXDays: observable,
      changePasswordPrompt: observable,
      setActiveUserValue: action,
      setActiveUserChangePasswordValue: action,
      setUserCredentials: action,
      setActiveUserByTenantId: action,
      saveActiveUserCredentials: action,
      dropOfflinePassword: action,
      clearPasswordContent: action,
      forgetPassword: action,
      setPasswordExpired: action,
      setPasswordExpiryInXDays: action,
      setChangePasswordPrompt: action,
      keepNewPassword: action,
      forgetUser: action,
    });
  }

  getSanitizedCredentials(): Credentials {
    return Object.fromEntries(this.credentials);
  }

  /** A password gets its date when it is first saved; saving it again does not prolong it. */
  getActiveUserExpirationDate() {
    const { password = '', passwordExpiration } = this.getSanitizedCredentials();
    const saved = this.rootStore.settingsStore.getValue(USER_CREDS);
    const isSaved = saved && (saved.password ?? '') === password;
    return (isSaved && passwordExpiration) || addDays(new Date(), SAVED_PASSWORD_DAYS).toISOString();
  }

  hasActiveUserPasswordExpired(time?: string | null) {
    const millis = Date.parse(time ?? '');
    return Boolean(millis) && Date.now() > millis;
  }

  setActiveUserValue(key: keyof Credentials | undefined, value?: string | boolean | null) {
    if (!key) return;
    if (key === 'password' && !value) this.holdsSavedPassword = false;
    this.credentials.set(key, value || '').set('isDirty', true);
  }

  setActiveUserChangePasswordValue(key: ChangePasswordField | undefined, value?: string | null) {
    if (key) this.changeCredentials.set(key, value || '').set('isDirty', true);
  }

  setUserCredentials(values?: Credentials) {
    if (!values) return;
    this.credentials.merge(Object.entries(values));
    if (values.password !== undefined) this.holdsSavedPassword = Boolean(values.password);
  }

  setActiveUserByTenantId(tenantId?: string) {
    if (!tenantId) return;
    const { settingsStore } = this.rootStore;
    const activeTenantId = this.credentials.get('tenantId');
    if (activeTenantId !== tenantId && activeTenantId !== '') {
      this.forgetUser();
      settingsStore.setValue('tenantId', tenantId);
      this.setUserCredentials(settingsStore.getValue(USER_CREDS));
    }
    this.setActiveUserValue('tenantId', tenantId);
    if (this.isSavedPasswordExpired) this.clearPasswordContent();
    this.credentials.set('isDirty', false);
  }

  saveActiveUserCredentials() {
    const { settingsStore } = this.rootStore;
    const isKept = Boolean(this.credentials.get('savePassword')) && settingsStore.isPasswordSavingAllowed;
    if (!isKept) this.forgetPassword();
    this.setUserCredentials({
      showPassword: false,
      passwordExpiration: isKept ? this.getActiveUserExpirationDate() : new Date().toISOString(),
    });
    this.holdsSavedPassword = Boolean(this.credentials.get('password'));
    settingsStore.setValue(USER_CREDS, this.getSanitizedCredentials());
  }

  /** The server knows nothing of the offline password, so that is never saved, nor does it replace a saved one. */
  dropOfflinePassword() {
    const saved = this.rootStore.settingsStore.getValue(USER_CREDS);
    this.setUserCredentials(saved?.password ? saved : { savePassword: false });
  }

  clearPasswordContent() {
    this.setActiveUserValue('savePassword', false);
    this.saveActiveUserCredentials();
  }

  /** Empties the password field and leaves what is saved alone. */
  forgetPassword() {
    this.setUserCredentials({ password: '' });
  }

  setPasswordExpired(flag = false) {
    this.passwordExpired = flag;
    if (!flag) this.changeCredentials.clear();
  }

  setPasswordExpiryInXDays(flag: boolean | null = false) {
    this.passwordExpiryInXDays = flag;
    if (!flag) this.changeCredentials.clear();
  }

  setChangePasswordPrompt(flag = false) {
    this.changePasswordPrompt = flag;
  }

  protected get isSavedPasswordExpired() {
    const hasPassword = Boolean(this.credentials.get('password'));
    return hasPassword && this.hasActiveUserPasswordExpired(this.getActiveUserExpirationDate());
  }

  protected get passwordChange() {
    const textOf = (field: ChangePasswordField) => String(this.changeCredentials.get(field) ?? '');
    return { currentPassword: textOf('currentPassword'), newPassword: textOf('newPassword') };
  }

  protected keepNewPassword(password: string) {
    this.setActiveUserValue('password', password);
    this.saveActiveUserCredentials();
    this.setPasswordExpired(false);
    this.setPasswordExpiryInXDays(null);
  }

  protected forgetUser() {
    this.credentials.clear();
    this.holdsSavedPassword = false;
    this.setPasswordExpired(false);
    this.setPasswordExpiryInXDays(null);
  }

  // For documents and products that build on this; nothing here calls these.

  getPasswordExpired() {
    return this.passwordExpired;
  }

  getPasswordExpiryInXDays() {
    return this.passwordExpiryInXDays;
  }

  getChangePasswordPrompt() {
    return this.changePasswordPrompt;
  }
}
