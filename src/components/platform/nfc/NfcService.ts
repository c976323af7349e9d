import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { pause } from '@/device/basics';
import { nfc } from '@/device/nfc';
import type { NfcReading } from '@/device/nfc/types';
import { nfcPrompt } from './nfcPrompt';

interface ReadResult {
  /** Null when the tag holds no text, absent when it was not read. */
  ndefMessage?: string | null;
  userCancelled?: true;
}

/** How long the prompt shows the outcome. */
const OUTCOME_MILLIS = 800;

/** Reads tags, and tells the user how that goes wherever the system has no scan sheet to do so. */
export const NfcService = {
  /** Completes with whether the device has a reader. */
  init: () => nfc.start(),
  isEnabled: () => nfc.isEnabled(),
  goToNfcSetting: () => nfc.openSettings(),

  /** `onClosed` hears when the system's scan sheet has closed. */
  async getMessage(onClosed?: (hasText: boolean) => void): Promise<ReadResult> {
    const { instruction, sucess: success, invalidMessage: invalid, timeout } = serviceFactory.lang.nfc;
    if (!nfc.hasScanSheet) nfcPrompt.show({ message: instruction });
    const read: Promise<NfcReading> = nfc.read({
      messages: { instruction, success, invalid },
      onSheetClosed: () => void read.then((ended) => onClosed?.(Boolean(toResult(ended).ndefMessage))),
    });
    const reading = await read;
    if (reading.outcome === 'timedOut') void alert.show(timeout);
    if (!nfc.hasScanSheet) await showOutcome(reading);
    return toResult(reading);
  },

  cancel: () => {
    nfcPrompt.close();
    void nfc.cancel();
  },
};

async function showOutcome(reading: NfcReading) {
  const { sucess, invalidMessage, error } = serviceFactory.lang.nfc;
  if (reading.outcome === 'failed') void alert.show(error, reading.message);
  if (reading.outcome === 'read')
    nfcPrompt.show(reading.text ? { message: sucess } : { message: invalidMessage, error: true });
  const shown = nfcPrompt.value;
  await pause(OUTCOME_MILLIS);
  // By now the prompt may belong to the next read.
  if (nfcPrompt.value === shown) nfcPrompt.close();
}

function toResult(reading: NfcReading): ReadResult {
  if (reading.outcome === 'read') return { ndefMessage: reading.text };
  return reading.outcome === 'cancelled' ? { userCancelled: true } : {};
}
