import type { FlyTool } from '../toolTypes';
import { Tool } from './Tool';

/** While it is active, the camera takes the gestures as looking about and flying. */
export class Fly extends Tool implements FlyTool {
  crossHairPath = '';

  start() {
    if (!this.isRunning) this.activate(this.onStart);
  }

  makeWay() {
    this.stop();
  }
}
