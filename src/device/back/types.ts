export interface Back {
  /**
   * For pages. While something lies on top of them, that takes the press. Then the newest handler is asked first; one
   * that answers true ends the press. Gives the way to stop listening.
   */
  listen(handler: () => boolean): () => void;
}
