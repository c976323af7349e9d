import { constants } from '@/core/constants';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { GpsProps } from '@/quarl/platform/captureProps';
import { CaptureNode } from './capture/CaptureNode';

/** Saves the device's position in its dialog. */
export class GpsNode extends CaptureNode {
  render() {
    const Gps = engineComponentFactory.getPlatformComponent('gps');
    return <Gps onLocation={this.saveLocation} />;
  }

  private saveLocation: GpsProps['onLocation'] = (location) =>
    this.capture(constants.captured.POSITION, { ...location });
}
