export interface Addresses {
  /**
   * Opens a web page, the mail composer, the dialler or another app. Fails with `UnopenableAddress` for one that could
   * run script or read local files, and for one that nothing here opens.
   */
  open(address: string): Promise<void>;
}
