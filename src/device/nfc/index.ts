/*
 * Reads the text of an NFC tag through react-native-nfc-manager and turns what goes wrong during
 * the scan into an outcome. A read waits for the latest cancellation, requests the tag, decodes
 * its first record and frees the reader again. `read` and `cancel` share `lastCancel`, which keeps
 * a new request from overlapping an old one's release.
 */
import { Platform } from 'react-native';
import manager, { Ndef, NfcError, NfcEvents, NfcTech } from 'react-native-nfc-manager';
import type { Nfc, NfcReading, ReadOptions } from './types';

const hasScanSheet = Platform.OS === 'ios';

/** On Android it goes on for a second, and then switches the reader off, whoever is reading by then. */
let lastCancel = Promise.resolve();

export const nfc: Nfc = {
  hasScanSheet,
  async start() {
    const isSupported = await manager.isSupported();
    if (isSupported) await manager.start();
    return isSupported;
  },
  isEnabled: () => manager.isEnabled(),
  async openSettings() {
    await manager.goToNfcSetting();
  },
  async read({ messages, onSheetClosed }) {
    const earlier = lastCancel;
    await earlier;
    // A cancel during the wait has replaced `lastCancel`, so this read ends before it ever
    // requests the reader.
    if (lastCancel !== earlier) return { outcome: 'cancelled' };
    if (hasScanSheet) whenSheetCloses(onSheetClosed);
    try {
      await manager.requestTechnology(NfcTech.Ndef, { alertMessage: messages.instruction });
      const text = await readText();
      if (hasScanSheet) await tellOnSheet(text, messages);
      return { outcome: 'read', text };
    } catch (error) {
      return await explain(error);
    } finally {
      // Runs after success and failure alike. The promise it leaves in `lastCancel` is what the
      // next read waits for.
      await nfc.cancel();
    }
  },
  // A rejected cancellation is swallowed, so neither a waiting read nor the `finally` above can
  // fail through it.
  cancel: () => (lastCancel = manager.cancelTechnologyRequest().catch(() => {})),
};

function whenSheetCloses(onClosed?: () => void) {
  // The listener takes itself off first, so one read hears of one closing.
  manager.setEventListener(NfcEvents.SessionClosed, () => {
    manager.setEventListener(NfcEvents.SessionClosed, null);
    onClosed?.();
  });
}

async function readText() {
  const record = (await manager.getTag())?.ndefMessage?.[0];
  if (!record || !Ndef.isType(record, Ndef.TNF_WELL_KNOWN, Ndef.RTD_TEXT)) return null;
  return Ndef.text.decodePayload(new Uint8Array(record.payload));
}

const tellOnSheet = (text: string | null, { success, invalid }: ReadOptions['messages']) =>
  text ? manager.setAlertMessageIOS(success) : manager.invalidateSessionWithErrorIOS(invalid);

async function explain(error: unknown): Promise<NfcReading> {
  if (error instanceof NfcError.UserCancel) return { outcome: 'cancelled' };
  if (error instanceof NfcError.Timeout) return { outcome: 'timedOut' };
  const message = (error instanceof Error && error.message) || 'The tag could not be read.';
  // The sheet may be gone already.
  if (hasScanSheet) await manager.invalidateSessionWithErrorIOS(message).catch(() => {});
  return { outcome: 'failed', message };
}
