export interface PictureSize {
  /** The picture's own size, wherever it lies: on a server, in a file, or in a "data:" address. */
  measure(uri: string, onSize: (width: number, height: number) => void, onFailure: (error: unknown) => void): void;
}
