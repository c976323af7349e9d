import type { Size } from '@/device/sheet/types';
import { textWidth } from '@/device/textWidth';
import type { Note, Point } from './Mark';
import type { ZuText } from './ZuText';

export const NOTE_FONT = 'sans-serif';

/** Gives a text of the normal size, 6, letters of 24 pixels on a picture of 500. */
const SIZE_STEPS_PER_SHEET = 125;

/** Breaks a text into lines that fit the sheet, in a box around the given middle. */
export function layOutNote(item: ZuText, middle: Point, sheet: Size): Note {
  const fontSize = (item.size * Math.max(sheet.width, sheet.height)) / SIZE_STEPS_PER_SHEET;
  const lineHeight = fontSize * 1.25;
  const widthOf = (line: string) => textWidth.measure(line, `${fontSize}px ${NOTE_FONT}`) + fontSize;
  const lines = item.text.split('\n').flatMap((line) => wrap(line, (part) => widthOf(part) <= sheet.width));
  const width = Math.max(...lines.map(widthOf));
  const height = (lines.length + 0.4) * lineHeight;
  const corner = { x: middle.x - width / 2, y: middle.y - height / 2 };
  return { kind: 'note', item, lines, fontSize, lineHeight, width, height, ...corner };
}

function wrap(text: string, fits: (line: string) => boolean) {
  const lines: string[] = [];
  for (const word of text.split(' ')) {
    const longer = `${lines.at(-1)} ${word}`;
    if (lines.length && fits(longer)) lines[lines.length - 1] = longer;
    else lines.push(word);
  }
  return lines;
}
