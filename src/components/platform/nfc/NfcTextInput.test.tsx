/*
 * Runs the field from focus to submit with a scripted reader and a controlled clock. `focus`
 * starts a scan, `endRead` hands over the reading, and `letTimePass` then carries the test through
 * two waits: 800 ms in which the prompt shows the outcome, and 1500 ms between the text and the
 * submit. The order matters, since the second wait begins only when the first has ended and the
 * text has been delivered.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import type { TextFieldHandle } from '@/components/kit';
import { alert } from '@/device/alert';
import type { NfcReading } from '@/device/nfc/types';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { typing } from '@/device/typing';
import { startApp } from '@test/app/startApp';
import { endNfcRead, nfc } from '@test/device/nfc';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { NfcTextInput } from './NfcTextInput';

const letTimePass = controlClock();
const [onChangeText, onSubmitEditing] = [jest.fn(), jest.fn()];
const field = createRef<TextFieldHandle>();
let showAlert: jest.SpiedFunction<typeof alert.show>;

beforeEach(async () => {
  await startApp();
  await letAnswersArrive();
  // Forgets calls made while the app started, so that the counts below begin at zero.
  jest.clearAllMocks();
  // One test below switches this on, and the object is shared by them all.
  nfc.hasScanSheet = false;
  showAlert = jest.spyOn(alert, 'show').mockResolvedValue();
  render(<NfcTextInput aria-label="Seal" ref={field} {...{ onChangeText, onSubmitEditing }} />);
  // Possible only after the render, which fills the ref. The component hands out its inner handle,
  // so its own `setFocus` calls land here too and come back as a focus event, as they would from a
  // real field.
  jest.spyOn(field.current!, 'setFocus').mockImplementation(giveFocus);
});

const giveFocus = () => fireEvent(screen.getByLabelText('Seal', { includeHiddenElements: true }), 'focus');
const endRead = (reading: NfcReading) => act(async () => endNfcRead(reading));

async function focus() {
  giveFocus();
  await letAnswersArrive();
}

test('the prompt shows the success, then the text arrives, then the field submits', async () => {
  await focus();
  expect(shownTexts()).toEqual(['Ready to Scan', 'Hold your device near the tag to get information.', 'Cancel']);
  await endRead({ outcome: 'read', text: 'ABC' });
  expect(shownTexts()).toContain('Success');
  // `getMessage` completes only after this pause, so the prompt is gone before the text arrives.
  await letTimePass(800);
  expect(shownTexts()).toEqual([]);
  expect(onChangeText.mock.calls).toEqual([['ABC']]);
  // One short of the 1500 ms, so that this line and the next pin the delay exactly.
  await letTimePass(1499);
  expect(onSubmitEditing).not.toHaveBeenCalled();
  await letTimePass(1);
  expect(onSubmitEditing.mock.calls[0][0]).toBe(field.current);
});

test('a tag that is held near for the former record is not entered into the next', async () => {
  const show = (subject: string) =>
    screen.rerender(<NfcTextInput aria-label="Seal" ref={field} {...{ subject, onChangeText, onSubmitEditing }} />);
  show('J-1');
  await focus();
  // The key stays the same, so the field is not mounted anew: the changed subject alone has to end
  // the scan.
  show('J-2');
  await letAnswersArrive();
  expect(shownTexts()).toEqual([]);
  await endRead({ outcome: 'read', text: 'ABC' });
  // More than 800 + 1500 = 2300 ms, so a late text or submit would have shown up by now.
  await letTimePass(2500);
  expect(onChangeText).not.toHaveBeenCalled();
});

test.each([
  ['ABC', 1],
  [null, 0],
])("with the system's own sheet there is no prompt, and the text %s submits %i times", async (text, times) => {
  nfc.hasScanSheet = true;
  await focus();
  expect(shownTexts()).toEqual([]);
  await endRead({ outcome: 'read', text });
  // Without a prompt of the app's own there is no outcome pause, and the text comes at once.
  await letTimePass(0);
  await letTimePass(1500);
  expect(onChangeText).toHaveBeenCalledTimes(times);
  expect(onSubmitEditing).toHaveBeenCalledTimes(times);
});

test.each<{ reading: NfcReading; alerts: string[][] }>([
  { reading: { outcome: 'read', text: null }, alerts: [] },
  { reading: { outcome: 'read', text: '' }, alerts: [] },
  { reading: { outcome: 'timedOut' }, alerts: [['NFC Session Timeout.']] },
  { reading: { outcome: 'failed', message: 'Tag lost' }, alerts: [['NFC Error.', 'Tag lost']] },
])('$reading is told, and delivers nothing', async ({ reading, alerts }) => {
  await focus();
  await endRead(reading);
  // The rows without an alert are tags that were read but gave null or empty text. Both count as
  // invalid, and only the prompt says so, in red.
  if (alerts.length === 0)
    expect(screen.getByText('Invalid/unsupported message in the NFC tag.')).toHaveStyle({ color: '#db2727' });
  expect(showAlert.mock.calls).toEqual(alerts);
  await letTimePass(800);
  await letTimePass(1500);
  expect(shownTexts()).toEqual([]);
  expect(onChangeText).not.toHaveBeenCalled();
  expect(onSubmitEditing).not.toHaveBeenCalled();
});

test('"Cancel" closes the prompt and leaves the field to be typed into; the next focus scans again', async () => {
  await focus();
  await press('Cancel');
  expect(shownTexts()).toEqual([]);
  // The outcome pause runs for a cancelled read too, and only then does the field get its focus
  // back.
  await letTimePass(800);
  expect(field.current).toHaveProperty('setFocus.mock.calls.length', 1);
  // That returned focus is meant for typing. It uses up the flag set just before it, and so starts
  // no second scan.
  expect(nfc.read).toHaveBeenCalledTimes(1);
  fireEvent.changeText(screen.getByLabelText('Seal'), 'By hand');
  expect(onChangeText.mock.calls).toEqual([['By hand']]);
  await focus();
  expect(nfc.read).toHaveBeenCalledTimes(2);
});

test.each([
  ['NFC not supported in this device.', () => nfc.start.mockResolvedValueOnce(false)],
  ['NFC Error.', () => nfc.start.mockRejectedValueOnce(new Error('No service'))],
])('"%s" starts no read', async (title, breakReader) => {
  breakReader();
  await focus();
  expect(showAlert.mock.calls.map(([shown]) => shown)).toEqual([title]);
  expect(nfc.read).not.toHaveBeenCalled();
});

test('a reader that is switched off offers the settings', async () => {
  nfc.isEnabled.mockResolvedValueOnce(false);
  await focus();
  // The mocked alert completes without a press, so the test presses the button itself.
  const [title, message, buttons] = showAlert.mock.calls[0]!;
  expect([title, message]).toEqual(['NFC disabled', 'Enable NFC to continue.']);
  buttons?.find(({ text }) => text === 'Go to NFC setting')?.onPress?.();
  expect(nfc.openSettings).toHaveBeenCalled();
  expect(nfc.read).not.toHaveBeenCalled();
});

test('a reader that is left switched off leaves the field to be typed into', async () => {
  nfc.isEnabled.mockResolvedValueOnce(false);
  // Presses the first button, "Cancel", before the alert completes, since `checkReader` looks at
  // the answer right afterwards.
  showAlert.mockImplementationOnce(async (_title, _message, buttons) => buttons?.[0]?.onPress?.());
  await focus();
  expect(field.current).toHaveProperty('setFocus.mock.calls.length', 1);
  expect(nfc.read).not.toHaveBeenCalled();
});

test.each([
  ['types in another field', () => void jest.spyOn(typing, 'isUnderWay').mockReturnValueOnce(true)],
  ['signs', layoutHold.take],
])('whoever %s by then is not led on to the next one', async (_what, begin) => {
  await focus();
  await endRead({ outcome: 'read', text: 'ABC' });
  await letTimePass(800);
  // Begins after the text has arrived but within the 1500 ms, because the check is made when the
  // submit falls due. The mocked typing answers true just once, which that check uses up.
  const end = begin();
  await letTimePass(1500);
  // Gives back the layout hold, which would otherwise reach into later tests. The typing case
  // returns nothing to call.
  end?.();
  expect(onSubmitEditing).not.toHaveBeenCalled();
});

test('a pending submit ends when the field goes', async () => {
  await focus();
  await endRead({ outcome: 'read', text: 'ABC' });
  await letTimePass(800);
  screen.unmount();
  await letTimePass(1500);
  expect(onSubmitEditing).not.toHaveBeenCalled();
});

test('a running read ends when the field goes, and leaves no prompt to the next field', async () => {
  await focus();
  // Another key unmounts the scanning field and mounts a fresh one. Both would draw the same
  // app-wide prompt, so one left open would appear again here.
  screen.rerender(<NfcTextInput key="next" />);
  expect(nfc.cancel).toHaveBeenCalled();
  expect(shownTexts()).toEqual([]);
});
