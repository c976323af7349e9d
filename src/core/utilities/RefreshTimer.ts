interface TimedStore {
  dialog?: { view?: { refreshTimerInMillis?: number | null } | null } | null;
}

interface RefreshedStore {
  isDestroyed: boolean;
  setRefreshTriggerByTimer(isTriggered: boolean): void;
}

/** Some 25 days. A timer that is set to more fires without a pause. */
const LONGEST_MILLIS = 2 ** 31 - 1;

/** Refreshes a dialog at the interval that a view asks for. */
export class RefreshTimer {
  onRefresh?: () => void;
  /** Called by `destroy`. */
  disposer?: () => void;
  private refreshTimerInMillis: number;
  private timer?: ReturnType<typeof setInterval>;
  private refreshedStore?: RefreshedStore;

  constructor(dialogStore?: TimedStore | null) {
    this.refreshTimerInMillis = dialogStore?.dialog?.view?.refreshTimerInMillis ?? 0;
  }

  /** In milliseconds; 0 means no refresh. */
  get timerRefreshInterval(): number {
    return this.refreshTimerInMillis;
  }

  set timerRefreshInterval(interval: number | null | undefined) {
    this.refreshTimerInMillis = interval ?? 0;
  }

  start(dialogStore: RefreshedStore) {
    if (this.refreshTimerInMillis <= 0 || !this.onRefresh) return;
    this.stop();
    this.refreshedStore = dialogStore;
    this.timer = setInterval(() => this.tick(dialogStore), Math.min(this.refreshTimerInMillis, LONGEST_MILLIS));
  }

  destroy() {
    this.stop();
    this.disposer?.();
  }

  private tick(dialogStore: RefreshedStore) {
    if (dialogStore.isDestroyed) return;
    dialogStore.setRefreshTriggerByTimer(true);
    this.onRefresh?.();
  }

  private stop() {
    clearInterval(this.timer);
    this.timer = undefined;
  }

  // For documents and products that build on this; nothing here calls it.
  pause(isPaused = true) {
    if (isPaused) this.stop();
    else if (this.refreshedStore) this.start(this.refreshedStore);
  }
}
