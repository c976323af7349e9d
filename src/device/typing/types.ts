export interface Typing {
  /** Some text field of the app has the focus. */
  isUnderWay(): boolean;
}
