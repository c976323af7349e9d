export interface Leaving {
  /**
   * While `isWorkUnsaved`, a browser asks in its own way before the page is closed or loaded anew. But a device that runs
   * short of memory ends what is in the background, such as behind the camera, and asks nobody. `tellOfLoss` is called at
   * the next start then. Gives the way to stop.
   */
  watch(isWorkUnsaved: () => boolean, tellOfLoss: () => void): () => void;
}
