export const cameraMessages = {
  // An iPhone ends the app when its user allows it something in the settings.
  refused: 'The camera is not allowed. Save your entries, then allow it in the settings.',
  missing: 'No camera was found on this device.',
  insecure: 'The browser offers the camera only on secure (https) pages.',
  failed: 'The camera could not be started.',
  readerFailed: 'The bar code reader could not be loaded. Check the connection and try again.',
};
