/** Small secrets by key, never stored in the clear. A key holds letters, digits, ".", "-" and "_". */
export interface SecureStorage {
  get(key: string): Promise<string | null>;
  set(key: string, secret: string): Promise<void>;
  remove(key: string): Promise<void>;
}
