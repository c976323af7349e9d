import { distanceOnView, middleOf } from './space';
import type { Point } from './Stage';
import type { Grip } from './Tool';
import type { ViewState } from './ViewState';

/** A finger may move this far, in points, and still tap. */
const TAP_SLIP = 6;
/** A finger this far from a handle or a point still takes hold of it. */
const REACH = 22;
/** Turns of the wheel that follow each other within this time are one gesture. */
const WHEEL_PAUSE_MILLIS = 300;
const WHEEL_RATE = 0.0015;

interface Touch {
  start: Point;
  fingers: Point[];
  isTap: boolean;
  grip?: Grip;
  follow?: (shift: Point) => void;
}

/** Turns what fingers and mouse do into taps, drags of handles and movements of the camera. */
export class Gestures {
  private touch?: Touch;
  private wheelTimer?: ReturnType<typeof setTimeout>;

  constructor(private readonly view: ViewState) {}

  /** The fingers that are down now: one has come, gone or moved. */
  update(fingers: Point[]) {
    const [finger, second] = fingers;
    if (!finger) return;
    const touch = (this.touch ??= this.begin(finger));
    const [before, secondBefore] = touch.fingers as [Point, Point?];
    const { camera } = this.view;

    if (second || secondBefore) {
      this.letGo(touch);
      if (second && secondBefore && fingers.length === touch.fingers.length)
        this.pinch([before, secondBefore], [finger, second]);
    } else if (touch.isTap && distanceOnView(touch.start, finger) <= TAP_SLIP) return;
    else if (touch.grip) (touch.follow ??= touch.grip.take())(shiftOf(touch.start, finger));
    else camera.drag(finger.x - before.x, finger.y - before.y);
    touch.isTap = false;
    touch.fingers = fingers;
  }

  /** The last finger has lifted. */
  release() {
    const { touch } = this;
    if (touch?.isTap && touch.grip) touch.grip.tap(touch.start);
    else if (touch?.isTap) this.view.tap(touch.start);
    this.end();
  }

  /** Ends whatever is going on, and taps nothing. */
  end() {
    clearTimeout(this.wheelTimer);
    if (this.touch) this.letGo(this.touch);
    this.touch = undefined;
    this.view.camera.endGesture();
  }

  /** The mouse has moved with its right button down. */
  slide(dx: number, dy: number) {
    clearTimeout(this.wheelTimer);
    this.view.camera.move(dx, dy);
  }

  /** `distance` is what a page would scroll down, in points. */
  wheel(distance: number, at: Point) {
    clearTimeout(this.wheelTimer);
    this.view.camera.zoom(Math.exp(-distance * WHEEL_RATE), at);
    if (!this.touch) this.wheelTimer = setTimeout(() => this.end(), WHEEL_PAUSE_MILLIS);
  }

  private begin(start: Point): Touch {
    this.end();
    const { clipPlanes, measurement, stage } = this.view;
    const [nearest] = [...(clipPlanes?.grips ?? []), ...(measurement?.grips ?? [])]
      .map((grip) => {
        const at = stage.project(grip.place);
        return { grip, distance: at ? distanceOnView(at, start) : Infinity };
      })
      .filter(({ distance }) => distance <= REACH)
      .sort((one, other) => one.distance - other.distance);
    return { start, fingers: [start], isTap: true, grip: nearest?.grip };
  }

  private pinch(before: [Point, Point], now: [Point, Point]) {
    const { camera } = this.view;
    const { x, y } = shiftOf(middleOf(...before), middleOf(...now));
    camera.move(x, y);
    camera.zoom((distanceOnView(...now) || 1) / (distanceOnView(...before) || 1), middleOf(...now));
  }

  private letGo(touch: Touch) {
    if (touch.follow) touch.grip?.release?.();
    touch.grip = touch.follow = undefined;
  }
}

const shiftOf = (from: Point, to: Point) => ({ x: to.x - from.x, y: to.y - from.y });
