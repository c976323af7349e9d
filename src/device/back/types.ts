export interface Back {
  /** The newest handler is asked first; one that answers true ends the press. Gives the way to stop listening. */
  listen(handler: () => boolean): () => void;
}
