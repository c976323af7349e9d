export interface SavedImage {
  /** Base64, without a "data:" prefix. */
  data: string | null;
  mimeType: string;
}
