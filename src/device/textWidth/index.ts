import type { TextWidth } from './types';

const AVERAGE_LETTER_WIDTH = 0.55;

/** A phone measures only text that it has drawn, so this is an estimate from the font size. */
export const textWidth: TextWidth = {
  measure(text, font) {
    const fontSize = Number(/([\d.]+)px/.exec(font)?.[1] ?? 16);
    return text.length * fontSize * AVERAGE_LETTER_WIDTH;
  },
};
