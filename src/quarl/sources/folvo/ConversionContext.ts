export interface Size {
  width: number;
  height: number;
}

/** What holds for the whole form. */
export interface ConversionContext {
  /** By font id. */
  fontSizes: Map<string, number | undefined>;
  isPUM: boolean;
}
