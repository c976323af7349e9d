import type { IsolateTool } from '../toolTypes';
import { Tool } from './Tool';

/** Shows alone the parts that were selected when it started. */
export class Isolate extends Tool implements IsolateTool {
  onAvailable?: (isAvailable: boolean) => void;
  private wasAvailable = this.isAvailable;

  private get isAvailable() {
    return this.isRunning || this.view.model.hasSelection;
  }

  start() {
    if (this.isRunning || !this.isAvailable) return;
    for (const model of this.view.model.all) model.isolated = model.selected;
    this.activate(this.onStart);
  }

  stop() {
    if (!this.isRunning) return;
    for (const model of this.view.model.all) model.isolated = [];
    super.stop();
    this.reportIfChanged();
  }

  /** It takes no touches, so it is in nobody's way. */
  makeWay() {}

  canToggle() {
    return !this.isRunning;
  }

  raiseIsolateAvailableEvt() {
    this.wasAvailable = this.isAvailable;
    this.view.tell(this.onAvailable, this.isAvailable);
  }

  reportIfChanged() {
    if (this.isAvailable !== this.wasAvailable) this.raiseIsolateAvailableEvt();
  }
}
