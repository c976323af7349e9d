export interface PhotoAlbum {
  /** Adds a PNG picture, given as Base64; in the browser it is downloaded. False when the user does not allow it. */
  add(name: string, data: string): Promise<boolean>;
}
