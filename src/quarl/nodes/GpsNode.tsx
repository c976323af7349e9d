import { constants } from '@/core/constants';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { GpsProps } from '@/quarl/platform/captureProps';
import { CaptureNode } from './capture/CaptureNode';

/** The dialogs that have had a position. Whoever comes back from where it led would be sent there again by the next. */
const located = new WeakSet<object>();

/** Saves the device's position in its dialog. */
export class GpsNode extends CaptureNode {
  render() {
    const Gps = engineComponentFactory.getPlatformComponent('gps');
    const { dialogStore } = this;
    return <Gps isLocated={dialogStore && located.has(dialogStore)} onLocation={this.saveLocation} />;
  }

  private saveLocation: GpsProps['onLocation'] = (location) => {
    if (this.dialogStore) located.add(this.dialogStore);
    return this.capture(constants.captured.POSITION, { ...location });
  };
}
