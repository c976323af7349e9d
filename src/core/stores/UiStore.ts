import { action, isObservable, makeObservable, observable } from 'mobx';
import { constants } from '@/core/constants';
import { isPlainObject } from '@/device/basics';
import type { CacheData, Section } from './cache/CacheData';
import { FollowUpState } from './FollowUp';
import type { RootStore } from './rootStore';
import type { LoginError, UiError } from './UiError';
import type { UiValue, UiValueTypes } from './UiValueTypes';

const { APPLICATION_UI_ID, NOTIFICATION_ACTION } = constants.ui;
const { UI } = constants.storage.CACHE_STORES;
const NO_ERRORS: readonly never[] = [];

/** What the interface knows beside the dialogs' data: values and errors, by UI object. */
export class UiStore {
  notificationReceived = false;
  /** How many signatures and annotations are being drawn: unsaved work that no dialog store knows of yet. */
  openDrawings = 0;
  /** One flat map, so that a reader depends on its one slot and on no other value of the same object. */
  private readonly values = observable.map<string, unknown>({}, { deep: false });
  private readonly errors = observable.map<string, readonly (UiError | LoginError)[]>({}, { deep: false });

  constructor(readonly rootStore: RootStore) {
    makeObservable(this, {
      notificationReceived: observable,
      openDrawings: observable,
      countDrawings: action,
      setValueForUIObject: action,
      removeValueForUIObject: action,
      clearValuesForUIObject: action,
      addErrorForUIObject: action,
      clearErrorsForUIObject: action,
      setNotificationReceived: action,
      asTransaction: action,
      clearAll: action,
      restoreFromCache: action,
    });
  }

  getValueForUIObject<Key extends keyof UiValueTypes>(uiObjectId: string, key: Key): UiValueTypes[Key] | undefined;
  getValueForUIObject<Value = unknown>(uiObjectId: string, key: string): Value | undefined;
  getValueForUIObject(uiObjectId: string, key: string) {
    return this.values.get(slotOf(uiObjectId, key));
  }

  getErrorsForUIObject<Kind extends UiError | LoginError = UiError>(uiObjectId: string) {
    return (this.errors.get(uiObjectId) ?? NO_ERRORS) as readonly Kind[];
  }

  setValueForUIObject<Key extends string>(uiObjectId: string, key: Key, value: UiValue<Key>, persist = true) {
    const slot = slotOf(uiObjectId, key);
    this.values.set(slot, withObservableMembers(value));
    const text = persist ? asJson(value) : undefined;
    if (text === undefined) this.unpersist([slot]);
    else if (text !== this.persisted[slot]) this.rootStore.cacheStore.setValueForCacheType(UI, slot, text);
  }

  removeValueForUIObject(uiObjectId: string, key: string) {
    this.drop([slotOf(uiObjectId, key)]);
  }

  clearValuesForUIObject(uiObjectId: string) {
    const prefix = slotOf(uiObjectId, '');
    this.drop([...this.values.keys()].filter((slot) => slot.startsWith(prefix)));
  }

  addErrorForUIObject(uiObjectId: string, error: UiError | LoginError) {
    this.errors.set(uiObjectId, [...this.getErrorsForUIObject(uiObjectId), error]);
  }

  clearErrorsForUIObject(uiObjectId: string) {
    this.errors.delete(uiObjectId);
  }

  setNotificationReceived(flag: boolean) {
    this.notificationReceived = flag;
  }

  countDrawings(change: 1 | -1) {
    this.openDrawings += change;
  }

  /** Observers see all the changes of `change` at once. */
  asTransaction<Result>(change: () => Result) {
    return change();
  }

  /** A notification that waits for the login is the one thing that stays. */
  clearAll() {
    const notification = slotOf(APPLICATION_UI_ID, NOTIFICATION_ACTION);
    const isPending = this.values.get(notification) === FollowUpState.PENDING;
    this.drop([...this.values.keys()].filter((slot) => !(isPending && slot === notification)));
    this.errors.clear();
    this.notificationReceived = false;
  }

  /** Values set while the document was being read are newer and stay. */
  restoreFromCache(document: CacheData) {
    for (const [slot, text] of Object.entries(document.ui)) {
      if (this.values.has(slot) || !slot.includes(SEPARATOR) || typeof text !== 'string') continue;
      this.values.set(slot, withObservableMembers(fromJson(text)));
    }
  }

  /** The cache document's section: JSON texts by slot. */
  private get persisted(): Section {
    return this.rootStore.cacheStore.cacheData.ui;
  }

  private drop(slots: string[]) {
    for (const slot of slots) this.values.delete(slot);
    this.unpersist(slots);
  }

  private unpersist(slots: string[]) {
    if (!slots.some((slot) => slot in this.persisted)) return;
    const rest = { ...this.persisted };
    for (const slot of slots) delete rest[slot];
    this.rootStore.cacheStore.setCacheType(UI, rest);
  }
}

const SEPARATOR = '\n';
const slotOf = (uiObjectId: string, key: string) => uiObjectId + SEPARATOR + key;

function withObservableMembers(value: unknown) {
  return isPlainObject(value) && !isObservable(value) ? observable.object(value, undefined, { deep: false }) : value;
}

/** A value that JSON cannot hold, such as one with a circle, lives in memory only. */
function asJson(value: unknown): string | undefined {
  try {
    return JSON.stringify(value);
  } catch {
    return undefined;
  }
}

function fromJson(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
