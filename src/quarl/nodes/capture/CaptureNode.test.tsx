/*
 * Runs the position, bar code and tag nodes against a sample server, with the device replaced by
 * test doubles. Each test draws a document, lets the device answer, and then looks at the record
 * writes that reached the server, at the texts on screen and at the errors reported. Together they
 * pin down that one capture makes one write, and that another try takes a press by the user. Time
 * stands under the control of `letTimePass`, so waits cost nothing.
 */
import { act, screen } from '@testing-library/react-native';
import { alert } from '@/device/alert';
import { positionMessages } from '@/device/position/types';
import { camera } from '@test/device/barCodeCamera';
import { endNfcRead, nfc } from '@test/device/nfc';
import { failToLocate, here, position } from '@test/device/position';
import { drawDocument } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import type { SampleServer } from '../../../../sample-server/SampleServer';
import barcode from '../BarcodeNode.sample.json';
import gps from '../GpsNode.sample.json';
import tag from '../NfcNode.sample.json';

const letTimePass = controlClock();
let showAlert: jest.SpyInstance;
// Clearing forgets the calls of the test before but keeps the implementations of the doubles. The
// alert is replaced so that its texts can be compared.
beforeEach(() => {
  jest.clearAllMocks();
  showAlert = jest.spyOn(alert, 'show').mockResolvedValue();
});

/**
 * The bodies of all record writes in the order they were sent, refused ones included, so their
 * number shows whether something was saved twice.
 */
const written = (server: SampleServer) => server.requests('PUT record').map(({ body }) => body);
const writeOf = (name: string, value: unknown) => ({ properties: [{ name, value }] });

test('the position is asked for once, and saved', async () => {
  const { server } = await drawDocument(gps);
  // A minute goes by so that a repeated request for the position would show up in the counts
  // below.
  await letTimePass(60_000);
  const reading = { ...here, type: 'mokt.api.dialog.GpsReadingProperty' };
  expect(written(server)).toMatchObject([writeOf('GEOFIX_PROP', reading)]);
  expect(position.locate).toHaveBeenCalledTimes(1);
  expect(shownTexts()).toEqual(['Locating', '52.52000, 13.40500']);
});

test.each([
  ['refused', 'Location permission denied.'],
  ['timedOut', positionMessages.timedOut],
  ['unavailable', positionMessages.unavailable],
] as const)('a position that is %s is told, and the next try is saved', async (reason, message) => {
  // Set before drawing, because the node asks for the position as soon as it is drawn.
  failToLocate(reason);
  const { server } = await drawDocument(gps);
  expect(showAlert.mock.calls).toEqual([['Location Service', message, [{ text: 'Ok' }]]]);
  expect(written(server)).toEqual([]);
  await press('Try again');
  expect(written(server)).toHaveLength(1);
  expect(shownTexts()[0]).toBe('Locating');
});

test('whoever comes back from where a position has led is sent there again only if they ask for it', async () => {
  const { server, drawAgain } = await drawDocument(gps);
  // Leaving and drawing again stands for the way back. The count stays at 1 after it and rises to
  // 2 with the press.
  screen.unmount();
  await drawAgain();
  expect(written(server)).toHaveLength(1);
  await press('Try again');
  expect(written(server)).toHaveLength(2);
});

// Both a position and a refusal come too late here: the first must not be written, the second must
// not raise an alert.
test.each([here, 'refused' as const])('an answer that comes after the user has left is dropped', async (answer) => {
  // The answer takes five seconds, and the node is gone before the clock moves.
  position.locate.mockReturnValueOnce(new Promise((found) => setTimeout(() => found(answer), 5000)));
  const { server } = await drawDocument(gps);
  screen.unmount();
  await letTimePass(5000);
  expect(written(server)).toEqual([]);
  expect(showAlert).not.toHaveBeenCalled();
});

test('the first bar code is saved, and the camera closes', async () => {
  const { server } = await drawDocument(barcode);
  // Both codes are seen within one `act`, before the node can draw itself again, so the second
  // arrives while the first is being handled.
  act(() => ['P-101', 'C-210'].forEach(camera.see));
  await letAnswersArrive();
  expect(written(server)).toMatchObject([writeOf('BARCODESCAN_PROP', 'P-101')]);
  expect(camera.isOpen()).toBe(false);
});

test('a code that the server refuses is reported, and can be followed by another', async () => {
  const { server, onError } = await drawDocument(barcode, ({ faults }) => faults.refuse('PUT record', 'Unknown'));
  act(() => camera.see('P-101'));
  await letAnswersArrive();
  // The error is soft, which leaves the page in place for the next try.
  expect(onError.mock.calls).toMatchObject([[{ title: 'Error', type: 'SOFT' }]]);
  await press('Try again');
  act(() => camera.see('C-210'));
  await letAnswersArrive();
  // The last write is the one to look at, as the refused P-101 stands before it.
  expect(written(server).at(-1)).toMatchObject(writeOf('BARCODESCAN_PROP', 'C-210'));
  expect(screen.queryByText('Try again')).toBeNull();
});

// A lost answer differs from a refusal: the server may have taken the code, so the error that
// `capture` passes on carries a warning against scanning blindly again.
test('whoever would scan again after a lost answer is told that the code may have been saved', async () => {
  const { onError } = await drawDocument(barcode, ({ faults }) => faults.lose('PUT record'));
  act(() => camera.see('P-101'));
  await letAnswersArrive();
  const err = { message: expect.stringMatching(/may have been done all the same/) };
  expect(onError.mock.calls).toMatchObject([[{ err }]]);
});

test('a position that the server refuses is looked for anew', async () => {
  const { server } = await drawDocument(gps, ({ faults }) => faults.refuse('PUT record', 'Too far off'));
  await press('Try again');
  // One write was refused, and the other follows from the press.
  expect(written(server)).toHaveLength(2);
});

test('a tag is saved once for each scan, also the same tag after a refusal', async () => {
  const holdTagNear = async () => {
    await act(async () => endNfcRead({ outcome: 'read', text: 'P-101' }));
    // The clock has to move on after the read before the write is looked for.
    await letTimePass(800);
  };
  const { server } = await drawDocument(tag, ({ faults }) => faults.refuse('PUT record', 'Locked'));
  expect(screen.getByLabelText('NFC tag').props.editable).toBe(false);
  await holdTagNear();
  await press('Scan again');
  await holdTagNear();
  // The same text twice is intended: after a refusal, an equal value must not be mistaken for one
  // already handled.
  expect(written(server)).toMatchObject([writeOf('NFCSCAN_PROP', 'P-101'), writeOf('NFCSCAN_PROP', 'P-101')]);
  expect(nfc.read).toHaveBeenCalledTimes(2);
});
