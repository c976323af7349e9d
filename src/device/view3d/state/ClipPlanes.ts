/*
 * Keeps an axis-aligned box whose sides cut the models, and lets a finger tap or drag each side by
 * a grip. Starting or resetting lays `box` on `firstBox`; a drag then goes through `take` to
 * `put`, which holds the side within bounds. Both fields may point at one and the same object, so
 * a change must put a new box in place and never write into the old one.
 */
import type { ClipPlanesTool } from '../toolTypes';
import type { Bounds } from '../types';
import type { Vec3 } from '../values';
import { axes, between, diagonalOf, tripleOf } from './space';
import type { Axis, Point } from './Stage';
import { type Grip, Tool } from './Tool';

interface Side {
  id: number;
  axis: Axis;
  end: keyof Bounds;
}

/**
 * The x sides get the ids 0 and 1, the y sides 2 and 3, the z sides 4 and 5.
 */
const sides = axes.flatMap((axis): Side[] => [
  { id: 2 * axis, axis, end: 'min' },
  { id: 2 * axis + 1, axis, end: 'max' },
]);

const boxOf = (min: Vec3, max: Vec3): Bounds => ({ min: [min.x, min.y, min.z], max: [max.x, max.y, max.z] });

/** A side stays this share of the first box away from the one that faces it. */
const THINNEST = 0.01;
/** An axis that points at the eye is hardly any length on the view. Below this, in points, a drag would race. */
const SHORTEST_AXIS = 2;

/** The six sides of a box, outside which the models are cut away. */
export class ClipPlanes extends Tool implements ClipPlanesTool {
  box: Bounds = { min: [0, 0, 0], max: [0, 0, 0] };
  isInverted = false;
  private firstBox = this.box;
  private readonly selected = new Set<number>();
  private readonly hidden = new Set<number>();

  get cuttingSides() {
    // Cutting goes on while the tool is paused, though the grips need it to be active.
    return this.isRunning ? sides.filter(({ id }) => this.isPlaneEnabled(id)) : [];
  }

  get grips(): (Grip & { side: Side })[] {
    if (!this.isActive) return [];
    return sides.map((side) => ({
      side,
      place: this.middleOf(side),
      tap: () => this.toggle(side),
      take: () => this.take(side),
    }));
  }

  start(min: Vec3, max: Vec3) {
    if (this.isRunning) return;
    this.firstBox = boxOf(min, max);
    this.resetClippingPlanes();
    this.activate(this.onStart);
  }

  changeRange(min: Vec3, max: Vec3) {
    const { box, firstBox } = this;
    const next = boxOf(min, max);
    // A side stays if the user has moved it off the first box and it still lies inside the new
    // range. With x from 0 to 10, a min moved to 4 stays at 4 when the range becomes 2 to 12,
    // while the untouched max goes from 10 to 12.
    const stays = (end: keyof Bounds, axis: Axis) =>
      box[end][axis] !== firstBox[end][axis] && box[end][axis] > next.min[axis] && box[end][axis] < next.max[axis];
    const sideOf = (end: keyof Bounds) => tripleOf((axis) => (stays(end, axis) ? box : next)[end][axis]);
    this.box = { min: sideOf('min'), max: sideOf('max') };
    this.firstBox = next;
    this.view.changed();
  }

  invertClipping() {
    this.isInverted = !this.isInverted;
    this.view.changed();
  }

  resetClippingPlanes() {
    this.box = this.firstBox;
    this.isInverted = false;
    this.selected.clear();
    this.hidden.clear();
    this.view.changed();
  }

  getSelectedPlaneIds() {
    return [...this.selected];
  }

  isPlaneEnabled(id: number) {
    return !this.hidden.has(id);
  }

  hidePlanes(ids: number[]) {
    for (const id of ids) this.hidden.add(id);
    this.view.changed();
  }

  showPlanes(ids: number[]) {
    for (const id of ids) this.hidden.delete(id);
    this.view.changed();
  }

  private middleOf({ axis, end }: Side) {
    const centre = between(this.box.min, this.box.max);
    return tripleOf((each) => (each === axis ? this.box[end][axis] : centre[each]));
  }

  private toggle({ id }: Side) {
    if (!this.selected.delete(id)) this.selected.add(id);
    this.view.changed();
  }

  /** The side goes as far along its axis as the finger goes along the axis's picture. */
  private take(side: Side) {
    const { stage } = this.view;
    // Shifts count from where the finger went down, so they are added to this first middle, not to
    // the side's latest place.
    const middle = this.middleOf(side);
    const step = diagonalOf(this.firstBox) / 20;
    const from = stage.project(middle);
    const to = stage.project(tripleOf((axis) => middle[axis] + (axis === side.axis ? step : 0)));
    return (shift: Point) => {
      if (!from || !to) return;
      const [x, y] = [to.x - from.x, to.y - from.y];
      // The shift is projected onto the axis's picture: if one step looks like (10, 0), a shift of
      // (5, 3) gives 50 / 100, half a step.
      const steps = (shift.x * x + shift.y * y) / Math.max(x * x + y * y, SHORTEST_AXIS ** 2);
      this.put(side, middle[side.axis] + steps * step);
    };
  }

  private put({ axis, end }: Side, wanted: number) {
    const { box, firstBox } = this;
    // For a first box from 0 to 10 the gap is 0.1, so with max at 6 the min can go from 0 to 5.9.
    const gap = (firstBox.max[axis] - firstBox.min[axis]) * THINNEST;
    const [least, most] =
      end === 'min' ? [firstBox.min[axis], box.max[axis] - gap] : [box.min[axis] + gap, firstBox.max[axis]];
    const position = Math.min(Math.max(wanted, least), most);
    this.box = { ...box, [end]: tripleOf((each) => (each === axis ? position : box[end][each])) };
    this.view.changed();
  }
}
