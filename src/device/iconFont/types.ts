export interface IconFont {
  /** A browser must download the font. Begun at start-up, it keeps the first icons from appearing after their page. */
  load(): Promise<void>;
}
