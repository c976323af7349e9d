import { makeAutoObservable, observable } from 'mobx';
import { clamp } from '@/device/basics';
import type { Size } from '@/device/sheet/types';
import type { Point } from './Mark';

const MAX_ZOOM = 8;

/** Which part of a sheet shows in the room on the screen. At first it is all of it, as large as fits. */
export class Viewport {
  area: Size = { width: 0, height: 0 };
  private zoom = 1;
  /** The point of the sheet that is wanted in the middle of the room. */
  private focus: Point;

  constructor(readonly sheet: Size) {
    this.focus = { x: sheet.width / 2, y: sheet.height / 2 };
    makeAutoObservable<this, 'focus'>(this, { sheet: false, area: observable.ref, focus: observable.ref });
  }

  get isLaidOut() {
    return this.scale > 0;
  }

  get scale() {
    return this.zoom * Math.min(this.area.width / this.sheet.width, this.area.height / this.sheet.height);
  }

  /** The point that is in the middle: no edge of the sheet comes further in than it must. */
  get middle(): Point {
    const along = (wanted: number, side: 'width' | 'height') => {
      const half = Math.min(this.area[side] / this.scale, this.sheet[side]) / 2;
      return clamp(wanted, half, this.sheet[side] - half);
    };
    return { x: along(this.focus.x, 'width'), y: along(this.focus.y, 'height') };
  }

  get placement() {
    const { area, middle, scale } = this;
    return { x: area.width / 2 - middle.x * scale, y: area.height / 2 - middle.y * scale, scale };
  }

  /** The point of the sheet under a point of the room. */
  toSheet(point: Point): Point {
    const { x, y, scale } = this.placement;
    return { x: (point.x - x) / scale, y: (point.y - y) / scale };
  }

  setArea({ width, height }: Size) {
    this.area = { width, height };
  }

  zoomBy(factor: number) {
    if (!this.isLaidOut) return;
    this.focus = this.middle;
    this.zoom = clamp(this.zoom * factor, 1, MAX_ZOOM);
  }

  /** Brings what lies under one point of the room under another, enlarged by the factor. */
  drag(from: Point, to: Point, factor = 1) {
    const held = this.toSheet(from);
    this.zoomBy(factor);
    const { area, scale } = this;
    this.focus = { x: held.x + (area.width / 2 - to.x) / scale, y: held.y + (area.height / 2 - to.y) / scale };
  }
}
