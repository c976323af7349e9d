/*
 * Asks in turn whether there is a reader and whether it is switched on, and stops at the first no.
 * `givenUp` lets the field be typed into, while `unusable` follows a failure or a disabled reader
 * that was not declined.
 */
import { showFailure } from '@/components/kit/overlays/showFailure';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { NfcService } from './NfcService';

/** Whether a tag can be read now. If not, this completes once the user has been told why. */
export async function checkReader(): Promise<'ready' | 'givenUp' | 'unusable'> {
  const { nfc: texts, generic } = serviceFactory.lang;
  const tellFailure = (error: unknown) => showFailure(texts.error, error);
  try {
    if (!(await NfcService.init())) {
      await alert.show(texts.notSupported);
      return 'givenUp';
    }
    if (await NfcService.isEnabled()) return 'ready';
    let isDeclined = false;
    // Opening the settings is not awaited, so it needs its own `catch`: the one below would miss
    // its failure.
    await alert.show(texts.disabled, texts.enableMessage, [
      { text: generic.cancel, style: 'cancel', onPress: () => (isDeclined = true) },
      { text: texts.goToNfcSetting, onPress: () => void NfcService.goToNfcSetting().catch(tellFailure) },
    ]);
    if (isDeclined) return 'givenUp';
  } catch (error) {
    tellFailure(error);
  }
  return 'unusable';
}
