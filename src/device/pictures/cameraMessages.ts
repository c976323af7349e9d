export const cameraMessages = {
  refused: 'The camera is not allowed. Allow it in the settings and try again.',
  missing: 'No camera was found on this device.',
  insecure: 'The browser offers the camera only on secure (https) pages.',
  failed: 'The camera could not be started.',
  readerFailed: 'The bar code reader could not be loaded. Check the connection and try again.',
};
