export interface TextWidth {
  /** The width of one line of text in a font given as CSS writes it, such as "bold 16px Roboto". */
  measure(text: string, font: string): number;
}
