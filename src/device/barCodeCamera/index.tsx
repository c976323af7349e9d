/*
 * Asks for the camera permission when it is first drawn, and shows the scanning camera only once
 * that is granted. Each code goes straight to `onRead`, while a refusal, a failed request and a
 * camera that does not start all end in `onFailure` with a message for the user.
 */
import { Camera, CameraView, type BarcodeSettings } from 'expo-camera';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { cameraMessages } from '@/device/pictures/cameraMessages';
import type { BarCodeCameraComponent } from './types';

export const BarCodeCamera: BarCodeCameraComponent = ({ onRead, onFailure }) => {
  const [isAllowed, setIsAllowed] = useState(false);
  // The effect below depends on `fail`: a function that changed with each drawing would ask for
  // the permission again each time.
  const fail = useLatestCallback(onFailure);
  useEffect(() => {
    Camera.requestCameraPermissionsAsync().then(
      ({ granted }) => (granted ? setIsAllowed(true) : fail(cameraMessages.refused)),
      () => fail(cameraMessages.failed),
    );
  }, [fail]);

  // Also stays empty after a refusal, when `onFailure` has told the reason.
  if (!isAllowed) return null;
  return (
    <CameraView
      mute
      style={StyleSheet.absoluteFill}
      barcodeScannerSettings={settings}
      // In `data`, Android leaves out what its own apps would not show, such as all of a contact but the name.
      onBarcodeScanned={({ data, raw = data, type }) => onRead({ data: raw, type })}
      onMountError={() => onFailure(cameraMessages.failed)}
    />
  );
};

/**
 * Outside the component, so that every drawing hands the camera the same object.
 */
const settings: BarcodeSettings = {
  barcodeTypes: [
    'aztec',
    'codabar',
    'code39',
    'code93',
    'code128',
    'datamatrix',
    'ean8',
    'ean13',
    'itf14',
    'pdf417',
    'qr',
    'upc_a',
    'upc_e',
  ],
};
