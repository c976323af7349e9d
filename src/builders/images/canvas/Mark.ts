import type { Size } from '@/device/sheet/types';
import type { ZuText } from './ZuText';

export interface Point {
  x: number;
  y: number;
}

export interface Stroke {
  kind: 'stroke';
  points: Point[];
  color: string;
  thickness: number;
}

/** A text in its box, whose upper left corner is the point. */
export interface Note extends Point, Size {
  kind: 'note';
  item: ZuText;
  lines: string[];
  fontSize: number;
  lineHeight: number;
}

/** What the user puts on a sheet, measured in the sheet's pixels. */
export type Mark = Stroke | Note;
