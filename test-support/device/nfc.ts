/*
 * Plays an NFC reader whose reads stay pending until a test, or `cancel`, hands them an outcome.
 */
import type { Nfc, NfcReading, ReadOptions } from '@/device/nfc/types';

let running: { answer: (reading: NfcReading) => void; options: ReadOptions } | undefined;

/** A reader that is there and switched on. A read waits for `endNfcRead`. */
export const nfc = {
  hasScanSheet: false as boolean,
  start: jest.fn(async (): Promise<boolean> => true),
  isEnabled: jest.fn(async (): Promise<boolean> => true),
  openSettings: jest.fn(async () => {}),
  read: jest.fn((options: ReadOptions) => new Promise<NfcReading>((answer) => (running = { answer, options }))),
  cancel: jest.fn(async () => endNfcRead({ outcome: 'cancelled' })),
} satisfies Nfc;

export function endNfcRead(reading: NfcReading) {
  running?.answer(reading);
  // The sheet reports its closing on a later timer, after whoever awaits the reading has it. The
  // callback is taken here, before `running` is cleared.
  if (nfc.hasScanSheet && running?.options.onSheetClosed) setTimeout(running.options.onSheetClosed);
  running = undefined;
}
