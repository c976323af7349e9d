import type { Nfc, NfcReading } from './types';

interface TagRecord {
  recordType: string;
  encoding?: string;
  data?: DataView;
}

/** Only Chrome on Android has this reader, and the compiler does not know it. */
declare class NDEFReader {
  scan(options: { signal: AbortSignal }): Promise<void>;
  onreading: (event: { message: { records: TagRecord[] } }) => void;
  onreadingerror: () => void;
}

let running: AbortController | undefined;

export const nfc: Nfc = {
  hasScanSheet: false,
  start: async () => 'NDEFReader' in globalThis,
  // A page can neither ask whether NFC is on nor open its settings: when it is off, the read fails and says so.
  isEnabled: async () => true,
  openSettings: () => Promise.reject(new Error('Switch NFC on in the settings of your device.')),
  read() {
    running?.abort();
    const reading = new AbortController();
    running = reading;
    return waitForTag(reading.signal).finally(() => reading.abort());
  },
  cancel: async () => running?.abort(),
};

const waitForTag = (signal: AbortSignal) =>
  new Promise<NfcReading>((answer) => {
    const reader = new NDEFReader();
    signal.onabort = () => answer({ outcome: 'cancelled' });
    reader.onreading = ({ message }) => answer({ outcome: 'read', text: textOf(message.records[0]) });
    reader.onreadingerror = () => answer({ outcome: 'failed', message: 'The tag could not be read.' });
    reader.scan({ signal }).catch(({ message }: Error) => answer({ outcome: 'failed', message }));
  });

const textOf = (record?: TagRecord) =>
  record?.recordType === 'text' ? new TextDecoder(record.encoding).decode(record.data) : null;
