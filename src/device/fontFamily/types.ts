export interface FontFamily {
  /** The value for a style's `fontFamily`: the named family, or the system's where that is not installed. */
  withFallback(name: string): string;
  monospace: string;
}
