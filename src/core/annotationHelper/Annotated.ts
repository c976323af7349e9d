/** What the server's annotations say about a record or a property. One that is absent says nothing. */
export type Annotated =
  | {
      foregroundColor?: string | null;
      backgroundColor?: string | null;
      isBoldText?: boolean;
      isItalicText?: boolean;
      isUnderline?: boolean;
      overrideText?: string | null;
    }
  | null
  | undefined;
