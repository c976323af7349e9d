/*
 * Measures text on a canvas that is made at the first call and kept for later ones.
 */
import type { TextWidth } from './types';

let context: CanvasRenderingContext2D | null = null;

export const textWidth: TextWidth = {
  measure(text, font) {
    context ??= document.createElement('canvas').getContext('2d');
    if (!context) throw new Error('This browser cannot measure text');
    // A canvas ignores a font that it cannot parse, and keeps the one before.
    context.font = font;
    return context.measureText(text).width;
  },
};
