/*
 * Builds chains of measured points from taps on the models and lets each point be dragged over the
 * surfaces. `start` turns placing on, so that taps go to `placePoint`, which extends `growing` or
 * begins a chain; work on a point passes through `workOn`, which puts its chain last. That order
 * matters, because `deleteCurrentActiveMeasurement` takes the last chain away. The same point
 * object serves in its chain, as `latest` and as `dragged`.
 */
import type { MeasurementSettings, MeasurementTool } from '../toolTypes';
import type { Triple } from '../types';
import type { Point } from './Stage';
import { type Grip, Tool } from './Tool';
import type { ViewState } from './ViewState';

interface MeasuredPoint {
  place: Triple;
}

/** Chains of points on the models' surfaces. */
export class Measurement extends Tool implements MeasurementTool {
  /** The one that was worked on last comes last. */
  chains: MeasuredPoint[][] = [];
  /** The point that was set or touched last. */
  latest?: MeasuredPoint;
  dragged?: MeasuredPoint;
  private growing?: MeasuredPoint[];
  private isPlacing = false;
  private isVisible = true;

  constructor(
    view: ViewState,
    public settings: MeasurementSettings,
  ) {
    super(view);
  }

  get pointPlacementMode() {
    return this.isPlacing;
  }

  set pointPlacementMode(isPlacing) {
    this.isPlacing = isPlacing;
    // Leaving placing ends the chain, so the next point placed begins a new one.
    if (!isPlacing) this.growing = undefined;
  }

  get visible() {
    return this.isVisible;
  }

  set visible(isVisible) {
    this.isVisible = isVisible;
    this.view.changed();
  }

  get takesTaps() {
    return this.isActive && this.isVisible && this.isPlacing;
  }

  get grips(): Grip[] {
    if (!this.isActive || !this.isVisible) return [];
    return this.chains.flatMap((chain) =>
      chain.map((point) => ({
        place: point.place,
        // A short stretch ends within reach of the point before.
        tap: (at) => (this.isPlacing ? this.placePoint(at) : this.workOn(chain, point)),
        take: () => this.take(chain, point),
        release: () => this.release(),
      })),
    );
  }

  start() {
    if (this.isRunning) return;
    this.isVisible = this.isPlacing = true;
    this.activate(this.onStart);
    this.view.tell(this.settings.onPointPlacementModeActive);
  }

  stop() {
    this.chains = [];
    this.latest = this.dragged = undefined;
    // Through the setter, so that `growing` goes as well; else the next start would bring the old
    // chain back with its first point.
    this.pointPlacementMode = false;
    super.stop();
  }

  updateConfig(settings: MeasurementSettings) {
    this.settings = settings;
    this.view.changed();
  }

  placePoint(at: Point) {
    const place = this.view.stage.pick(at)?.place;
    if (!place) return;
    const point = { place };
    (this.growing ??= []).push(point);
    this.workOn(this.growing, point);
  }

  deleteCurrentActiveMeasurement() {
    // The chain removed may be an older one that was touched since; then `growing` remains, and
    // the next point placed brings its chain to the end again.
    if (this.chains.pop() === this.growing) this.growing = undefined;
    this.view.changed();
  }

  private workOn(chain: MeasuredPoint[], point: MeasuredPoint) {
    this.chains = [...this.chains.filter((other) => other !== chain), chain];
    this.latest = point;
    this.view.changed();
  }

  /** The point glides over the surfaces, and waits where the finger leaves them. */
  private take(chain: MeasuredPoint[], point: MeasuredPoint) {
    const { stage } = this.view;
    // The start is fixed once, since shifts count from where the finger went down and
    // `point.place` changes on the way.
    const from = stage.project(point.place);
    this.dragged = point;
    this.workOn(chain, point);
    return (shift: Point) => {
      const picked = from && stage.pick({ x: from.x + shift.x, y: from.y + shift.y });
      if (!picked) return;
      point.place = picked.place;
      this.view.changed();
    };
  }

  private release() {
    this.dragged = undefined;
    this.view.changed();
  }
}
