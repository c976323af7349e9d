export interface Leaving {
  /**
   * While `isWorkUnsaved`, a browser asks in its own way before the page is closed or loaded anew. But a device that runs
   * short of memory ends what is in the background, such as behind the camera, and asks nobody: `leave` is called when the
   * app goes there, and `comeBack` when its user does. Gives the way to stop.
   */
  watch(isWorkUnsaved: () => boolean, leave: () => void, comeBack: () => void): () => void;
  /** Keeps a text until it is forgotten, also beyond the end of the app. In a browser it belongs to the tab. */
  note(name: string, text: string): Promise<void>;
  recall(name: string): Promise<string | null>;
  forget(name: string): Promise<void>;
}
