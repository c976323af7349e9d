import { observable, runInAction, when } from 'mobx';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { isNumberBegun } from '@/core/utilities/isNumberBegun';
import type { DetailsDialogStore } from './DetailsDialogStore';

const PAUSE_IN_MILLIS = 500;

/**
 * Has the server work out what follows from a dialog's edits, once the user has paused on a property or sends the edits.
 * One request follows the other, each with the values of the moment it leaves: the server needs the result of one to
 * work out the next.
 */
export class SideEffects {
  /** By property, not by field: turning the device replaces every field in the middle of the typing. */
  private readonly pauses = new Map<string, { timer: ReturnType<typeof setTimeout>; onError: OnError }>();
  private readonly due = new Map<string, OnError>();
  /** What has failed, and what was worked out after it without its result. */
  private readonly unsound = new Map<string, OnError>();
  /** What the save or action that is under way has asked for once more, unless it was entered anew since. */
  private readonly repeated = new Set<string>();
  private readonly hold = observable({ isOn: false });
  private sending?: Promise<void>;
  private request?: Promise<unknown>;
  private isRepeatDue = false;

  constructor(private readonly store: DetailsDialogStore) {}

  /** Call it after each edit of the property. */
  schedule(name: string, onError: OnError) {
    const { dialog } = this.store;
    const definition = dialog.propDefAtName(name);
    if (!definition?.canCauseSideEffects) return;
    clearTimeout(this.pauses.get(name)?.timer);
    this.pauses.delete(name);
    this.due.delete(name);
    this.unsound.delete(name);
    this.repeated.delete(name);
    if (isNumberBegun(this.store.getProperty(name)?.value, definition)) return;
    const timer = setTimeout(() => this.endPause(name), PAUSE_IN_MILLIS);
    this.pauses.set(name, { timer, onError });
  }

  /** Waits for no pause, only for the server. Failures are told to the page like any other, and keep nothing back. */
  async finish() {
    if (!this.store.dialog.isWriteMode) return;
    do {
      for (const name of this.pauses.keys()) this.endPause(name);
      this.resume();
      await this.sending;
    } while (this.pauses.size > 0);
  }

  /**
   * For work that `repeatUnsound` follows. What fails meanwhile is told only if it fails again: after an action that went
   * well, the user would take the failure for that of the action, and perform it twice.
   */
  async beforeRepeat(work: () => Promise<void>) {
    this.isRepeatDue = true;
    try {
      await work();
    } finally {
      this.isRepeatDue = false;
    }
  }

  /** Before a save or an action: asks once more for what has failed, and again for what came after. */
  async repeatUnsound() {
    while ([...this.unsound.keys()].some((name) => !this.repeated.has(name))) {
      const all = [...this.unsound, ...this.due];
      this.unsound.clear();
      this.due.clear();
      for (const [name, onError] of all) this.due.set(name, onError);
      for (const name of this.due.keys()) this.repeated.add(name);
      // The next round asks again for what is entered meanwhile.
      await this.beforeRepeat(() => this.finish());
    }
    this.repeated.clear();
  }

  /** None leaves during `work`, which begins once the server has answered the last one. */
  async holdDuring<Result>(work: () => Promise<Result>) {
    runInAction(() => (this.hold.isOn = true));
    try {
      await this.request;
      const result = await work();
      this.unsound.clear();
      return result;
    } finally {
      runInAction(() => (this.hold.isOn = false));
    }
  }

  /** Call it when the record has been read. */
  resume() {
    if (this.due.size > 0) this.sending ??= this.send();
  }

  private endPause(name: string) {
    const pause = this.pauses.get(name);
    if (!pause) return;
    clearTimeout(pause.timer);
    this.pauses.delete(name);
    this.due.set(name, pause.onError);
    this.resume();
  }

  private async send() {
    for (const [name, onError] of this.due) {
      // A save decides: an edit that it has refused, or that came too late for it, still needs its side effects.
      await when(() => !this.isStoreSending && (this.store.dialog.isWriteMode || !this.isUnsaved(name)));
      // The dialog may hold another record by now, which has nothing to do with this edit. A page reads what is flagged.
      if (this.store.dialog.isReloadAwaited) {
        if (!this.store.readInProgress) this.store.setIsRefreshNeeded(true);
        break;
      }
      if (!this.due.delete(name) || !this.isUnsaved(name)) continue;
      this.request = this.ask(name, onError);
      await this.request;
    }
    this.sending = undefined;
  }

  private async ask(name: string, onError: OnError) {
    try {
      await this.store.processSideEffects(name, this.store.getProperty(name)?.value);
      // "Cancel" may have stopped it, and then fail.
      if (this.unsound.size > 0 || this.hold.isOn) this.unsound.set(name, onError);
    } catch (err) {
      this.unsound.set(name, onError);
      if (!this.isRepeatDue || this.repeated.has(name))
        onError({ title: serviceFactory.lang.dialog.errors.errorProcessingPropertyChange, err });
    }
  }

  private get isStoreSending() {
    return this.hold.isOn || this.store.writeInProgress || this.store.isActionInProgress;
  }

  private isUnsaved(name: string) {
    return !this.store.isDestroyed && this.store.propBuffer.has(name);
  }
}
