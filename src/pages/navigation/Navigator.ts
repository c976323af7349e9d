import type { MemoryHistory } from './MemoryHistory';
import { paramsOf } from './paths';

interface NavigationExtra {
  /** The dialog whose page is left. */
  dialogId?: string;
  /** The dialog that is opened. */
  newDialogId?: string;
}

export interface NavigationEvent extends NavigationExtra {
  type: 'EVENT_FORWARD' | 'EVENT_REPLACE' | 'EVENT_BACK';
}

type NavigationListener = (event: NavigationEvent) => void;

/** Moves between pages, and tells its listeners of each move while the page that is left is still there. */
export class Navigator {
  static readonly EVENT_TYPE_FORWARD = 'EVENT_FORWARD';
  static readonly EVENT_TYPE_REPLACE = 'EVENT_REPLACE';
  static readonly EVENT_TYPE_BACK = 'EVENT_BACK';

  private readonly listeners = new Set<NavigationListener>();

  constructor(readonly history: MemoryHistory) {}

  get location() {
    return this.history.location;
  }

  get match() {
    return { params: paramsOf(this.location.pathname) };
  }

  /** The dialog that "back" leads to, if it leads to one. */
  get dialogIdBeneath() {
    return this.dialogIds[1];
  }

  /** Whether the dialog is on show, or can be reached by going back. It may stand in the history more than once. */
  holdsDialog(dialogId: string) {
    return this.dialogIds.includes(dialogId);
  }

  /** Whether the dialog on show will still be open after "back", because it also stands further down. */
  get keepsDialogOnBack() {
    const [shown, ...beneath] = this.dialogIds;
    return beneath.includes(shown);
  }

  addNavigationListener(listener: NavigationListener) {
    this.listeners.add(listener);
  }

  removeNavigationListener(listener: NavigationListener) {
    this.listeners.delete(listener);
  }

  notifyListeners(event: NavigationEvent) {
    for (const listener of this.listeners) listener(event);
  }

  push(path: string, extra?: NavigationExtra) {
    this.notifyListeners({ type: Navigator.EVENT_TYPE_FORWARD, ...extra });
    this.history.push(path);
  }

  replace(path: string, extra?: NavigationExtra) {
    this.notifyListeners({ type: Navigator.EVENT_TYPE_REPLACE, ...extra });
    this.history.replace(path);
  }

  goBack(extra?: NavigationExtra) {
    this.notifyListeners({ type: Navigator.EVENT_TYPE_BACK, ...extra });
    this.history.goBack();
  }

  private get dialogIds() {
    return this.history.trail.map(({ pathname }) => paramsOf(pathname).dialogId);
  }

  // For documents and products that build on this; nothing here calls it.
  refresh() {
    this.history.go(0);
  }
}
