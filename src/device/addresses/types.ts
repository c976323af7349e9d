export interface Addresses {
  /** False for an address that could run script or read local files, and for one that nothing here opens. */
  canOpen(address: string): Promise<boolean>;
  /** Opens a web page, the mail composer, the dialler or another app. Fails where `canOpen` is false. */
  open(address: string): Promise<void>;
}
