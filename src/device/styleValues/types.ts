export interface StyleValues {
  /** A document's style, with its sub-styles, in values that the platform takes. A sound style stays the same object. */
  adapt<Style extends object>(style: Style): Style;
}
