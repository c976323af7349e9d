import type { Size } from '@/device/sheet/types';
import { canvasMode, type CanvasMode } from './canvasMode';
import type { Drawing } from './Drawing';
import { keepOnSheet } from './keepOnSheet';
import type { Note, Point, Stroke } from './Mark';
import type { Viewport } from './Viewport';

/** A finger this many points beside a text still takes hold of it. */
const REACH = 20;
/** A stroke shorter than this, in points, when a second finger comes down was the start of a pinch. */
const PINCH_SLIP = 24;

/** One touch of the canvas, from the first finger down to the last one up. Two fingers zoom in every mode. */
export class Gesture {
  private fingers: Point[];
  private stroke?: Stroke;
  private held?: { note: Note; at: Point };

  constructor(
    private readonly drawing: Drawing,
    private readonly viewport: Viewport,
    { mode, color, thickness }: { mode: CanvasMode; color: string; thickness: number },
    fingers: Point[],
  ) {
    this.fingers = fingers;
    const [finger, second] = fingers;
    if (!finger || second) return;
    const at = viewport.toSheet(finger);
    if (mode === canvasMode.draw) this.extend({ kind: 'stroke', points: [], color, thickness }, at);
    if (mode === canvasMode.move) this.takeHold(at);
  }

  move(fingers: Point[]) {
    const { viewport, stroke, held, fingers: before } = this;
    const [finger, second] = fingers;
    if (!finger) return;
    this.fingers = fingers;
    if (second) this.makeWayForPinch();
    if (fingers.length !== before.length) return;

    const at = viewport.toSheet(finger);
    if (stroke) this.extend(stroke, at);
    else if (held) {
      const { note } = held;
      const moved = { ...note, x: note.x + at.x - held.at.x, y: note.y + at.y - held.at.y };
      this.drawing.setDraft(keepOnSheet(moved, viewport.sheet), note);
    } else viewport.drag(middleOf(before), middleOf(fingers), spreadOf(fingers) / spreadOf(before));
  }

  end() {
    // What was drawn beside the sheet would be saved as nothing, and must not count as a signature.
    const sheet = { x: 0, y: 0, ...this.viewport.sheet };
    if (this.stroke?.points.every((point) => !isWithin(point, sheet))) this.drawing.dropDraft();
    this.drawing.keepDraft();
    this.stroke = this.held = undefined;
  }

  private extend(stroke: Stroke, point: Point) {
    this.stroke = { ...stroke, points: [...stroke.points, point] };
    this.drawing.setDraft(this.stroke);
  }

  private takeHold(at: Point) {
    const notes = this.drawing.marks.filter((mark) => mark.kind === 'note').reverse();
    const note = notes.find((box) => isWithin(at, box, REACH / this.viewport.scale));
    this.held = note && { note, at };
  }

  private makeWayForPinch() {
    const [start, ...rest] = this.stroke?.points ?? [];
    if (start && rest.every((point) => distance(start, point) * this.viewport.scale < PINCH_SLIP))
      this.drawing.dropDraft();
    this.end();
  }
}

const distance = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y);

const spreadOf = ([first, second]: Point[]) => (first && second && distance(first, second)) || 1;

const middleOf = (fingers: Point[]) => ({
  x: fingers.reduce((sum, { x }) => sum + x, 0) / fingers.length,
  y: fingers.reduce((sum, { y }) => sum + y, 0) / fingers.length,
});

const isWithin = ({ x, y }: Point, box: Point & Size, margin = 0) =>
  x >= box.x - margin && x <= box.x + box.width + margin && y >= box.y - margin && y <= box.y + box.height + margin;
