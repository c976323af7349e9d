export type NfcReading =
  /** `text` is that of the tag's first record; null when there is none, or it is no text record. */
  | { outcome: 'read'; text: string | null }
  | { outcome: 'cancelled' }
  | { outcome: 'timedOut' }
  | { outcome: 'failed'; message: string };

export interface ReadOptions {
  /** For the system's scan sheet, where there is one. */
  messages: { instruction: string; success: string; invalid: string };
  /** The system's scan sheet has closed. Never called where there is none. */
  onSheetClosed?: () => void;
}

export interface Nfc {
  /** The system shows a sheet of its own while reading, and tells success and failure there. Elsewhere the app must. */
  hasScanSheet: boolean;
  /** Starts the reader. False when the device, or the browser, has none. */
  start(): Promise<boolean>;
  isEnabled(): Promise<boolean>;
  openSettings(): Promise<void>;
  /** Waits for one tag, and frees the reader in every outcome. */
  read(options: ReadOptions): Promise<NfcReading>;
  /** Ends the running read as "cancelled". Never fails. */
  cancel(): Promise<void>;
}
