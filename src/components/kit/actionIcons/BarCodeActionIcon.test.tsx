/*
 * Drives the scan button and the scanner with a test camera that can be told to see a code or to
 * fail, and that tells whether it is open and where it focuses.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { BarCodeActionIcon, BarCodeScanner } from '@/components/kit';
import { camera } from '@test/device/barCodeCamera';

const press = (name: string) => userEvent.press(screen.getByRole('button', { name }));

// Closing unmounts the scanner, so the failure goes with it and the second scanner starts with
// fresh state.
test('after a camera that failed and was closed, the next scanner hands on its first code only', async () => {
  const onChange = jest.fn();
  render(<BarCodeActionIcon onChange={onChange} />);
  expect(camera.isOpen()).toBe(false);
  await press('Scan bar code');
  act(() => camera.fail('No camera here.'));
  expect(screen.getByText('No camera here.')).toBeVisible();
  await press('Close');

  await press('Scan bar code');
  // Both codes come within one act, before React renders again, so only the scanner's ref can hold
  // the second one back.
  act(() => ['first', 'second'].forEach(camera.see));
  expect(onChange.mock.calls).toEqual([['first']]);
  expect(camera.isOpen()).toBe(false);
});

test('a scanner reads only once it is told to, and tells each change of that', () => {
  const handlers = { onBarcodeScanned: jest.fn(), onScanStateChanged: jest.fn() };
  render(<BarCodeScanner {...handlers} />);
  act(() => camera.see('too early'));
  screen.rerender(<BarCodeScanner {...handlers} scan />);
  act(() => camera.see('4711'));
  expect(handlers.onBarcodeScanned.mock.calls).toEqual([[{ data: '4711', type: 'qr' }]]);
  // The first entry comes from the rerender with scan, the second from the code that was read.
  // Mounting without scan reports nothing, since nothing changed.
  expect(handlers.onScanStateChanged.mock.calls).toEqual([[true], [false]]);
});

test('a tap moves the focus', () => {
  render(<BarCodeScanner onBarcodeScanned={jest.fn()} />);
  const view = screen.getByLabelText('Camera');
  // The layout has to come first, because a tap is divided by the measured size: 50 / 200 = 0.25
  // and 75 / 100 = 0.75.
  fireEvent(view, 'layout', { nativeEvent: { layout: { width: 200, height: 100 } } });
  fireEvent(view, 'responderRelease', { nativeEvent: { locationX: 50, locationY: 75 } });
  expect(camera.focusPoint()).toEqual({ x: 0.25, y: 0.75 });
});
