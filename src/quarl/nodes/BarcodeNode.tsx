/*
 * Draws the platform's bar code scanner with the node's resolved properties and passes the code it
 * reads to the capture method of CaptureNode.
 */
import { constants } from '@/core/constants';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { BarcodeProps } from '@/quarl/platform/captureProps';
import { CaptureNode } from './capture/CaptureNode';

/** Saves the first bar code that the camera reads in its dialog. */
export class BarcodeNode extends CaptureNode {
  static displayName = engineConstants.component.name.barcode;

  render() {
    const Barcode = engineComponentFactory.getPlatformComponent('barcode');
    return <Barcode {...this.resolveProperties()} onBarcodeScanned={this.saveCode} />;
  }

  /**
   * An arrow function, so that it keeps its node when the scanner calls it.
   */
  private saveCode: BarcodeProps['onBarcodeScanned'] = ({ data }) => this.capture(constants.captured.BARCODE, data);
}
