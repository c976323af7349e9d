/**
 * Where a picture is found; without a `uri` there is none.
 */
export interface ImageSrc {
  uri?: string;
}
