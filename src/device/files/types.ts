/** Files that the server delivers, in a folder private to the app. No name leads out of that folder. */
export interface Files {
  clearFiles(): Promise<void>;
  deleteFile(name: string): Promise<void>;
  /** Appends a Base64 chunk. The first chunk after a last one, or after `deleteFile`, begins the file anew. */
  writeEncodedChunkToFile(name: string, chunk: string, isLast: boolean): Promise<void>;
  /** Puts the file in the place of the one that has that name. */
  renameFile(name: string, newName: string): Promise<void>;
  /** Hands the file to another app; in the browser it is downloaded. */
  requestOpenFile(name: string, contentType?: string): Promise<void>;
}
