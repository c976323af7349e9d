/*
 * Moves a copy of a note so that its box lies within the sheet, provided that it fits there.
 */
import { clamp } from '@/device/basics';
import type { Size } from '@/device/sheet/types';
import type { Note } from './Mark';

export const keepOnSheet = (note: Note, sheet: Size): Note => ({
  ...note,
  x: clamp(note.x, 0, sheet.width - note.width),
  y: clamp(note.y, 0, sheet.height - note.height),
});
