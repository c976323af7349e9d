/*
 * Feeds the phone's camera component a scan result as each system reports it, and expects the full
 * content from both.
 */
import { render, screen, waitFor } from '@testing-library/react-native';
import { CameraView, type BarcodeScanningResult } from 'expo-camera';
import { BarCodeCamera } from '.';

jest.unmock('.');
jest.mock('expo-camera', () => ({
  Camera: { requestCameraPermissionsAsync: async () => ({ granted: true }) },
  // Draws nothing; the test only needs the props it is given.
  CameraView: () => null,
}));

test.each([
  { system: 'iOS', read: { data: 'tel:555-1234' } },
  { system: 'Android', read: { data: '555-1234', raw: 'tel:555-1234' } },
])('$system gives all that a code holds', async ({ read }) => {
  const onRead = jest.fn();
  render(<BarCodeCamera focusOn={{ x: 0, y: 0 }} onRead={onRead} onFailure={jest.fn()} />);
  // The camera is drawn only after the permission has been granted, which takes a promise to
  // resolve.
  const camera = await waitFor(() => screen.UNSAFE_getByType(CameraView));
  camera.props.onBarcodeScanned({ ...read, type: 'qr' } as BarcodeScanningResult);
  // iOS gives no `raw` here, so `data` stands in for it; on Android `raw` wins over the shortened
  // `data`.
  expect(onRead).toHaveBeenCalledWith({ data: 'tel:555-1234', type: 'qr' });
});
