export interface PickedDocument {
  uri: string;
  name: string;
  /** The MIME type; never empty. */
  type: string;
  /** In bytes. */
  size: number;
  /** The content, without a "data:" prefix. */
  readBase64: () => Promise<string>;
}

export interface Documents {
  /**
   * Gives nothing when the user cancels. Fails with a message for the user, also for a file that is too large.
   * Call it in answer to a tap.
   */
  pick(options: { mimeTypes: string[]; multiple: boolean }): Promise<PickedDocument[] | undefined>;
}
