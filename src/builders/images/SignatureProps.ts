export interface SignatureStyle {
  lineColor?: string;
  lineThickness?: number;
  backgroundColor?: string;
  /** Of the empty sheet, in pixels. */
  width?: number;
  height?: number;
}

export interface SignatureProps extends SignatureStyle {
  isSignature?: boolean;
  /** Opens the pad at once. A later change opens nothing. */
  autoFocus?: boolean;
}
