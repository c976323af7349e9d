export interface Random {
  /** Bytes from the platform's secure source. */
  bytes(count: number): Promise<Uint8Array>;
}
