/*
 * Pure arithmetic on triples in space and points on the view, shared by the state classes and the
 * marks.
 */
import type { Bounds, Triple } from '../types';
import type { Axis, Point } from './Stage';

export const axes: Axis[] = [0, 1, 2];

export const tripleOf = (valueAt: (axis: Axis) => number): Triple => [valueAt(0), valueAt(1), valueAt(2)];

export const between = (one: Triple, other: Triple) => tripleOf((axis) => (one[axis] + other[axis]) / 2);

export const distanceInSpace = (one: Triple, other: Triple) =>
  Math.hypot(...tripleOf((axis) => one[axis] - other[axis]));

export const distanceOnView = (one: Point, other: Point) => Math.hypot(one.x - other.x, one.y - other.y);

export const diagonalOf = ({ min, max }: Bounds) => distanceInSpace(min, max);

/**
 * Missing boxes are skipped, and with no box at all the result is undefined. Boxes from 0 to 2 and
 * from 1 to 5 along an axis give 0 to 5.
 */
export function boundsAround(boxes: (Bounds | undefined)[]) {
  return boxes.reduce(
    (all, box) =>
      all && box
        ? {
            min: tripleOf((axis) => Math.min(all.min[axis], box.min[axis])),
            max: tripleOf((axis) => Math.max(all.max[axis], box.max[axis])),
          }
        : (all ?? box),
    undefined,
  );
}

/**
 * The share is not limited: 0 gives from, 1 gives to, and values beyond lie on the line's
 * extension.
 */
export const partWay = (from: Point, to: Point, share: number) => ({
  x: from.x + (to.x - from.x) * share,
  y: from.y + (to.y - from.y) * share,
});

export const middleOf = (one: Point, other: Point) => partWay(one, other, 0.5);
