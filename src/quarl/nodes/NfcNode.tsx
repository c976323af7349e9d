import { constants } from '@/core/constants';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { CaptureNode } from './capture/CaptureNode';

/** Saves the text of an NFC tag in its dialog. */
export class NfcNode extends CaptureNode {
  render() {
    const Nfc = engineComponentFactory.getPlatformComponent('nfc');
    return <Nfc onNfcScanned={this.saveText} />;
  }

  private saveText = (text: string) => this.capture(constants.captured.NFC_TAG, text);
}
