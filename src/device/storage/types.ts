/** Texts by key that outlast the app. */
export interface KeyValueStorage {
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<string[]>;
  /** Changes a text in one step, where another tab could change it between a read and a write. */
  updateItem?(key: string, change: (value: string | null) => string): Promise<void>;
  /** Does the work, unless another tab is doing what has that name: then it gives nothing. */
  alone?<Result>(name: string, work: () => Promise<Result>): Promise<Result | undefined>;
  /** Asks not to be emptied when space runs short, where that can happen. The answer may take until the user has chosen. */
  persist?(): Promise<unknown>;
}
