export interface Leaving {
  /** While `isWorkUnsaved`, a browser asks in its own way before the page is closed or loaded anew. Gives the way to stop. */
  askFirst(isWorkUnsaved: () => boolean): () => void;
}
