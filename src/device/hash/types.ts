export interface Hash {
  /** 32 bytes of PBKDF2 with HMAC-SHA-256, the same on every platform. */
  pbkdf2(password: string, salt: Uint8Array, rounds: number): Promise<Uint8Array>;
}
