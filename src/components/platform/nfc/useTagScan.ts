import { useEffect, useRef } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { nfc } from '@/device/nfc';
import { checkReader } from './checkReader';
import { NfcService } from './NfcService';

interface Listeners {
  onText: (text: string) => void;
  /** Follows a text, once the user has had time to see it. */
  onSubmit: () => void;
  /** The user has cancelled or leaves the reader switched off, or the device has none. */
  onGivenUp: () => void;
}

const SUBMIT_MILLIS = 1500;

/**
 * Gives the function that scans one tag. The read and its pending submit end with the component, and when the record with
 * the id `subject` gives way to another.
 */
export function useTagScan(listeners: Listeners, subject?: string) {
  const subjectNow = useLatestCallback(() => subject);
  const onText = useLatestCallback(listeners.onText);
  const onSubmit = useLatestCallback(listeners.onSubmit);
  const onGivenUp = useLatestCallback(listeners.onGivenUp);
  const isMounted = useRef(false);
  const phase = useRef<'idle' | 'checking' | 'reading'>('idle');
  const submitTimer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
      clearTimeout(submitTimer.current);
      if (phase.current === 'reading') NfcService.cancel();
    };
  }, []);

  useEffect(
    () => () => {
      if (!subject) return;
      clearTimeout(submitTimer.current);
      if (phase.current === 'reading') NfcService.cancel();
    },
    [subject],
  );

  const submitSoon = (hasText: boolean) => {
    if (hasText && isMounted.current) submitTimer.current = setTimeout(onSubmit, SUBMIT_MILLIS);
  };

  async function scan() {
    phase.current = 'checking';
    const scannedFor = subjectNow();
    const isOver = () => !isMounted.current || (scannedFor !== undefined && scannedFor !== subjectNow());
    const reader = await checkReader();
    if (isOver() || reader === 'unusable') return;
    if (reader === 'givenUp') return onGivenUp();

    phase.current = 'reading';
    const { ndefMessage, userCancelled } = await NfcService.getMessage(submitSoon);
    if (isOver()) return;
    if (userCancelled) onGivenUp();
    if (!ndefMessage) return;
    onText(ndefMessage);
    if (!nfc.hasScanSheet) submitSoon(true);
  }

  return useLatestCallback(() => {
    if (phase.current !== 'idle') return;
    clearTimeout(submitTimer.current);
    const release = layoutHold.take();
    void scan().finally(() => {
      phase.current = 'idle';
      release();
    });
  });
}
