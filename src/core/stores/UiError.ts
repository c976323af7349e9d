/** What a page shows of a failure: a hard one in place of the page, any other over it. */
export interface UiError {
  /** The UI object that it belongs to, when that is not the page which is told. */
  id?: string;
  title?: string;
  err?: unknown;
  type?: 'SOFT' | 'HARD';
  /** What the user entered was not saved, which they must learn even if they have left the page. */
  isRefusedSave?: boolean;
  /** The server did not perform an action, which the user must learn just the same. */
  isFailedAction?: boolean;
  /** The user was throwing the edits away, and need not be asked about losing them. */
  isFailedCancel?: boolean;
}

/** The line under the login form. */
export interface LoginError {
  type: 'generic';
  msg: string;
}
