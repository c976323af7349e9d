import type { PausableTool } from '../toolTypes';
import type { Triple } from '../types';
import type { Point } from './Stage';
import type { ViewState } from './ViewState';

/** Something of a tool that a finger can take hold of. */
export interface Grip {
  place: Triple;
  tap(at: Point): void;
  /** Gives what follows the finger, which is told how far that has come since it went down. */
  take(): (shift: Point) => void;
  release?(): void;
}

/** What all tools share: off, active or paused, and the reports of it. */
export abstract class Tool implements PausableTool {
  onStart?: () => void;
  onStop?: () => void;
  onPause?: () => void;
  onResume?: () => void;
  private status: 'off' | 'active' | 'paused' = 'off';

  constructor(protected readonly view: ViewState) {}

  get isActive() {
    return this.status === 'active';
  }

  get isPaused() {
    return this.status === 'paused';
  }

  get isRunning() {
    return this.status !== 'off';
  }

  pause() {
    if (this.isActive) this.become('paused', this.onPause);
  }

  resume() {
    if (this.isPaused) this.activate(this.onResume);
  }

  stop() {
    if (this.isRunning) this.become('off', this.onStop);
  }

  /** Another tool is about to become active. */
  makeWay() {
    this.pause();
  }

  /** The others report first, so that the last word, which opens a tool bar, is this one's. */
  protected activate(report?: () => void) {
    for (const tool of this.view.tools) if (tool !== this) tool.makeWay();
    this.become('active', report);
  }

  private become(status: typeof this.status, report?: () => void) {
    this.status = status;
    this.view.changed();
    this.view.tell(report);
  }
}
