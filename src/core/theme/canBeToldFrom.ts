import { processColor } from 'react-native';
import { palette } from './palette';

/** The least contrast at which an icon stands out from its ground. */
const LEAST_CONTRAST = 3;

/** Whether a colour can be seen on these layers, the topmost first, of which some may be transparent. */
export function canBeToldFrom(layers: readonly unknown[], color: unknown) {
  const ground = layers.map(luminanceOf).find((luminance) => luminance !== undefined);
  const own = luminanceOf(color);
  if (ground === undefined || own === undefined) return true;
  return (Math.max(ground, own) + 0.05) / (Math.min(ground, own) + 0.05) >= LEAST_CONTRAST;
}

/** The colour of a text, or black where that would be lost on its ground. */
export const colorOn = <Color>(ground: string, color: Color) =>
  canBeToldFrom([ground], color) ? color : palette.black;

/** From 0, black, to 1, white. Undefined for what is more or less transparent, and for what is no colour. */
function luminanceOf(color: unknown) {
  const argb = typeof color === 'string' ? processColor(color) : undefined;
  if (typeof argb !== 'number' || argb >>> 24 < 128) return undefined;
  const [red = 0, green = 0, blue = 0] = [16, 8, 0].map((shift) => {
    const share = ((argb >>> shift) & 255) / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}
