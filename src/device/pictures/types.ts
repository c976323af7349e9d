export interface PictureLimits {
  maxWidth: number;
  maxHeight: number;
  /** Of a JPEG, from 0 to 1. */
  quality?: number;
}

export interface Picture {
  uri: string;
  /** Base64, without a "data:" prefix. */
  data: string;
  /** The MIME type; never empty. */
  type: string;
}

/** Both give nothing when the user cancels, and fail with a message for the user. Call them in answer to a tap. */
export interface Pictures {
  pickFromLibrary(limits: PictureLimits): Promise<Picture | undefined>;
  /** A browser without a camera of its own offers the file dialog instead. */
  takePhoto(limits: PictureLimits): Promise<Picture | undefined>;
}

export const defaultQuality = 0.9;
