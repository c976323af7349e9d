export interface Leaving {
  /**
   * While `isWorkUnsaved`, a browser asks in its own way before the page is closed or loaded anew. But a device that runs
   * short of memory ends what is in the background, such as behind the camera, and asks nobody: `leave` is called when the
   * app goes there, and `comeBack` when its user does. Gives the way to stop.
   */
  watch(isWorkUnsaved: () => boolean, leave: () => void, comeBack: () => void): () => void;
  /** Keeps what this user has entered and not saved, to be read and entered again. */
  note(user: string, text: string): Promise<void>;
  /** That text. It is there until it is forgotten. */
  recall(user: string): Promise<string | null>;
  forget(user: string): Promise<void>;
}
