import type { PictureLimits } from './types';

/** The size of a picture within the limits: in its own proportions, and never enlarged. */
export function fitWithin(
  { width, height }: { width: number; height: number },
  { maxWidth, maxHeight }: PictureLimits,
) {
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  return { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
}
