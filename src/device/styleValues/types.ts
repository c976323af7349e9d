export interface StyleValues {
  /** A document's style, with its sub-styles, in values that the platform takes. A sound style stays the same object. */
  adapt<Style extends object>(style: Style): Style;
  /** The same for the style of something else than a plain view. On phones only that has corners in per cent. */
  adaptCorners<Style extends object>(style: Style): Style;
  /** A size or a factor that may have come as a text. Nothing, if the platform could not take it. */
  adaptNumber<Value>(value: Value): Value | number | undefined;
  /** The same for the size of a text or an icon. */
  adaptTextSize<Value>(value: Value): Value | number | undefined;
}
