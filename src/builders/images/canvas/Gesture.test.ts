/*
 * Plays touches on a real Drawing and Viewport, and checks which marks remain and what part of the
 * sheet shows. In `touch`, the first list of fingers starts the gesture, each further list is a
 * move, and the end follows by itself.
 */
import type { CanvasMode } from './canvasMode';
import { Drawing } from './Drawing';
import { Gesture } from './Gesture';
import { layOutNote } from './layOutNote';
import { Viewport } from './Viewport';
import { ZuText } from './ZuText';

const sheet = { width: 800, height: 400 };
const at = (x: number, y: number) => ({ x, y });
const noteOf = (text: string) => layOutNote(new ZuText(text, 'black', 6, 'white', 0.45), at(400, 200), sheet);

/** The sheet shows at half its size, 100 points below the top. */
function canvas() {
  // The scale is the smaller of 400/800 and 400/400, so (100, 200) on the screen is (200, 200) on
  // the sheet.
  const drawing = new Drawing();
  const viewport = new Viewport(sheet);
  viewport.setArea({ width: 400, height: 400 });
  const touch = (mode: CanvasMode, first: ReturnType<typeof at>[], ...moves: (typeof first)[]) => {
    const gesture = new Gesture(drawing, viewport, { mode, color: 'red', thickness: 2 }, first);
    for (const fingers of moves) gesture.move(fingers);
    gesture.end();
  };
  return { drawing, viewport, touch };
}

// The first stroke is 5 points long when the second finger lands, under the limit of 24; the other
// is 100. The last move, with one finger again, must not begin another stroke.
test.each([
  ['a slip before a pinch is dropped', 105, 0],
  ['a stroke that a palm interrupts is kept', 200, 1],
])('%s', (_, x, strokes) => {
  const { drawing, touch } = canvas();
  touch('draw', [at(100, 200)], [at(x, 200)], [at(x, 200), at(300, 200)], [at(x, 200)], [at(x, 250)]);
  expect(drawing.marks).toHaveLength(strokes);
});

test('a pinch keeps what is between the fingers there, and panning stops at the edge', () => {
  const { viewport, touch } = canvas();
  // The fingers go from 100 to 400 points apart, which takes the scale from 0.5 to 2.
  touch('draw', [at(50, 200), at(150, 200)], [at(-100, 200), at(300, 200)]);
  expect([viewport.scale, viewport.toSheet(at(100, 200))]).toEqual([2, at(200, 200)]);
  touch('pan', [at(0, 0)], [at(900, 900)]);
  expect(viewport.toSheet(at(0, 0))).toEqual(at(0, 0));
  // Twenty points at scale 2 are 10 pixels, with nothing left over from the pan beyond the edge.
  touch('pan', [at(20, 0)], [at(0, 0)]);
  expect(viewport.toSheet(at(0, 0))).toEqual(at(10, 0));
});

test('a text stays on the sheet; moving and clearing are undone, and a new mark ends redoing', () => {
  const { drawing, touch } = canvas();
  const note = noteOf('Leak');
  drawing.add(note);
  expect(drawing.hasLines).toBe(false);
  // Both moves make one change, so a single undo brings the note back to where it was added.
  touch('move', [at(200, 200)], [at(100, 100)], [at(-50, -50)]);
  drawing.clear();
  drawing.undo();
  expect(drawing.marks).toEqual([{ ...note, x: 0, y: 0 }]);
  drawing.undo();
  touch('draw', [at(10, 110)]);
  drawing.redo();
  expect(drawing.marks).toMatchObject([note, { points: [at(20, 20)] }]);
});

test('a long text is broken into lines that fit the sheet', () => {
  const text = 'Oil leak at the shaft seal, check again on Monday morning';
  const { lines, width } = noteOf(`${text}\nAnn`);
  expect(lines.join(' ')).toBe(`${text} Ann`);
  expect(lines.at(-1)).toBe('Ann');
  expect(width).toBeLessThanOrEqual(sheet.width);
});
