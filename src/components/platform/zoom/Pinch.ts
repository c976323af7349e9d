export interface Distance {
  delta: number;
  touch1: { x: number; y: number };
  touch2: { x: number; y: number };
}

export interface PinchState {
  distance: Distance;
  /** The distance of the report before this one, or of the pinch's start. */
  lastDistance: Distance;
  startDistance: Distance;
  scale: number;
  startScale: number;
  scaling: boolean;
}

export interface PinchSettings {
  minScale?: number;
  /** A scale above this is ignored, not cut down to it. */
  maxScale?: number;
  /** The least change of scale, in percent points, that is reported. */
  stepPercent?: number;
  /** The least change of the distance between the fingers that is reported. */
  stepDistance?: number;
}

/** The distance between exactly two fingers, in page coordinates. */
export function distanceOf(touches: readonly { pageX: number; pageY: number }[]): Distance | undefined {
  const [first, second] = touches;
  if (!first || !second || touches.length > 2) return undefined;
  return {
    delta: Math.hypot(first.pageX - second.pageX, first.pageY - second.pageY),
    touch1: { x: first.pageX, y: first.pageY },
    touch2: { x: second.pageX, y: second.pageY },
  };
}

/** One pinch, from two fingers down to their release. */
export class Pinch {
  state: PinchState;

  constructor(start: Distance, scale: number) {
    this.state = {
      distance: start,
      lastDistance: start,
      startDistance: start,
      scale,
      startScale: scale,
      scaling: false,
    };
  }

  /** Takes the fingers' new distance. Gives the new state, or nothing when the move is not to be reported. */
  move(distance: Distance, { minScale = 1, maxScale = Infinity, stepPercent = 0, stepDistance = 0 }: PinchSettings) {
    const { startDistance, startScale, scale: lastScale, distance: lastDistance } = this.state;
    const scale = startDistance.delta ? (distance.delta / startDistance.delta) * startScale : startScale;
    if (scale > maxScale) return undefined;
    if (Math.abs(Math.round(scale * 100) - Math.round(lastScale * 100)) < stepPercent) return undefined;
    if (Math.abs(distance.delta - lastDistance.delta) < stepDistance) return undefined;
    this.state = { ...this.state, distance, lastDistance, scale: Math.max(scale, minScale), scaling: true };
    return this.state;
  }
}
