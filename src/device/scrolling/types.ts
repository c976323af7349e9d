export interface Scrolling {
  /** The view moves on while the app is still drawing, and an offset that the app sets ends a fling. */
  runsOnOwnThread: boolean;
}
