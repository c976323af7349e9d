export interface UnsavedWork {
  user: string;
  /** What the user has entered, to be read and entered again. */
  text: string;
}

export interface Leaving {
  /**
   * While there is unsaved work, a browser asks in its own way before the page is closed or loaded anew. But a device that
   * runs short of memory ends what is in the background, such as behind the camera, and asks nobody: what was unsaved there
   * is noted. `isSavedSince` waits until nothing is unsaved any more. Unless it tells that something was lost by then, the
   * note goes. Gives the way to stop.
   */
  watch(findUnsaved: () => UnsavedWork | undefined, isSavedSince: () => Promise<boolean>): () => void;
  /** For what ends otherwise, such as with its session. */
  note(work: UnsavedWork): Promise<void>;
  /** The text of what this user had not saved when that ended. It is there until it is forgotten. */
  recall(user: string): Promise<string | null>;
  forget(user: string): Promise<void>;
}
