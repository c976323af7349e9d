/*
 * Checks how a read ends on phones, with the native manager replaced by mocks. The first table
 * feeds `getTag` a tag or an error and compares the outcome, the words on the sheet and the
 * release of the reader. The second holds a cancellation open to show that a read waits for it.
 */
import { Platform } from 'react-native';
import manager, { NfcError } from 'react-native-nfc-manager';
import { nfc } from '.';

jest.unmock('.');
jest.mock('react-native-nfc-manager', () => {
  const calls = [
    'requestTechnology',
    'getTag',
    'cancelTechnologyRequest',
    'setAlertMessageIOS',
    'invalidateSessionWithErrorIOS',
    'setEventListener',
  ];
  // The NDEF decoder and the error classes stay real, because the code under test decodes payloads
  // and tells errors apart with `instanceof`.
  return {
    __esModule: true,
    default: Object.fromEntries(calls.map((name) => [name, jest.fn(async () => {})])),
    Ndef: jest.requireActual('react-native-nfc-manager/ndef-lib'),
    NfcError: jest.requireActual('react-native-nfc-manager/src/NfcError'),
    NfcEvents: {},
    NfcTech: {},
  };
});

const reader = jest.mocked(manager);
const messages = { instruction: 'Hold it near', success: 'Read', invalid: 'No text' };
/**
 * The payload's first byte gives the length of the language code: 2 skips "en" and leaves "Pümp
 * 7". The ü takes two bytes, so the decoding of UTF-8 is tested too.
 */
const tagWith = (type: string) => async () => ({
  ndefMessage: [{ tnf: 1, type: [type.charCodeAt(0)], payload: [2, ...new TextEncoder().encode('enPümp 7')] }],
});
/**
 * Rejects only when called, so no promise is left rejected and unhandled while the table is built.
 */
const failure = (error: Error) => () => Promise.reject(error);

// Forgets the calls but keeps the implementations, so counts start at zero in each case.
beforeEach(() => jest.clearAllMocks());

test.each([
  { tag: tagWith('T'), reading: { outcome: 'read', text: 'Pümp 7' }, told: ['Read'] },
  { tag: tagWith('U'), reading: { outcome: 'read', text: null }, told: ['No text'] },
  { tag: async () => ({}), reading: { outcome: 'read', text: null }, told: ['No text'] },
  { tag: failure(new NfcError.UserCancel()), reading: { outcome: 'cancelled' }, told: [] },
  { tag: failure(new NfcError.Timeout()), reading: { outcome: 'timedOut' }, told: [] },
  { tag: failure(new Error('Tag lost')), reading: { outcome: 'failed', message: 'Tag lost' }, told: ['Tag lost'] },
])('$reading frees the reader, and only an iPhone tells it on a sheet', async ({ tag, reading, told }) => {
  reader.getTag.mockImplementation(tag as never);
  expect(await nfc.read({ messages })).toEqual(reading);
  const onSheet = [...reader.setAlertMessageIOS.mock.calls, ...reader.invalidateSessionWithErrorIOS.mock.calls];
  expect(onSheet.flat()).toEqual(Platform.OS === 'ios' ? told : []);
  expect(reader.cancelTechnologyRequest).toHaveBeenCalledTimes(1);
});

test.each([
  { isCancelled: false, outcome: 'read', requests: 1 },
  { isCancelled: true, outcome: 'cancelled', requests: 0 },
])(
  'a read waits until a cancelled one has let go of the reader: $outcome',
  async ({ isCancelled, outcome, requests }) => {
    let letGo = () => {};
    reader.getTag.mockImplementation(tagWith('T') as never);
    // Holds only the first cancellation open. A later one resolves at once through the default
    // mock.
    reader.cancelTechnologyRequest.mockReturnValueOnce(new Promise((done) => (letGo = done)));
    void nfc.cancel();
    const reading = nfc.read({ messages });
    // Lets all pending promise callbacks run, so a read that did not wait would have made its
    // request by now.
    await new Promise(setImmediate);
    expect(reader.requestTechnology).not.toHaveBeenCalled();
    // This second cancel replaces the promise that the read is waiting for, which makes it give up
    // with no request.
    if (isCancelled) void nfc.cancel();
    letGo();
    expect(await reading).toMatchObject({ outcome });
    expect(reader.requestTechnology).toHaveBeenCalledTimes(requests);
  },
);
