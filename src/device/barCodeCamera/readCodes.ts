/*
 * Opens the camera, shows it in the video element, then loads the detector and asks it for codes
 * in a loop until the signal aborts. Failures to open the camera or load the detector are turned
 * into messages for the user, with the original error as the cause.
 */
import { pause } from '@/device/basics';
import { cameraMessages } from '@/device/pictures/cameraMessages';
import type { BarCodeRead } from './types';

/** Shows the browser's camera in `video` and reports the codes in view until `signal` ends it. */
export async function readCodes(video: HTMLVideoElement, signal: AbortSignal, onRead: (read: BarCodeRead) => void) {
  const stream = await openCamera();
  const closeCamera = () => stream.getTracks().forEach((track) => track.stop());
  signal.addEventListener('abort', closeCamera);
  try {
    // An abort during `openCamera` came before the listener was there and is not heard by it. This
    // check catches it, and `finally` closes the camera.
    if (signal.aborted) return;
    video.srcObject = stream;
    // Loaded after the stream is set, so the picture can already be seen meanwhile.
    const detector = await loadDetector();
    while (!signal.aborted) {
      const [code] = video.readyState >= video.HAVE_CURRENT_DATA ? await detector.detect(video) : [];
      // The signal may have been aborted while the detector was at work; nothing is reported after
      // that.
      if (code && !signal.aborted) onRead({ data: printedText(code), type: code.format });
      // Needed also when there is no picture yet: without any wait the loop would never let the
      // browser go on.
      await pause(pauseMillis);
    }
  } finally {
    closeCamera();
  }
}

const pauseMillis = 120;

/** An American product's code has 12 digits. The detector puts a zero before them, which phones leave out. */
export const printedText = ({ rawValue, format }: { rawValue: string; format: string }) =>
  format === 'ean_13' ? rawValue.replace(/^0/, '') : rawValue;

async function openCamera() {
  // Browsers leave `mediaDevices` out on pages that do not come over a secure connection.
  if (!navigator.mediaDevices) throw new Error(cameraMessages.insecure);
  try {
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment', width: { ideal: 1280 } } });
  } catch (cause) {
    // "NotFoundError", for example, gives the message for a missing camera; a name that is not in
    // `reasons` gives the general one.
    throw new Error((cause instanceof Error && reasons.get(cause.name)) || cameraMessages.failed, { cause });
  }
}

const reasons = new Map([
  ['NotAllowedError', cameraMessages.refused],
  ['NotFoundError', cameraMessages.missing],
]);

async function loadDetector() {
  try {
    // Imported only when a camera is in use. A failed download and a failed start give the same
    // message.
    const { createDetector } = await import('./createDetector');
    return await createDetector();
  } catch (cause) {
    throw new Error(cameraMessages.readerFailed, { cause });
  }
}
