import { BarcodeDetector, prepareZXingModule, purgeZXingModule } from 'barcode-detector/ponyfill';
import { Asset } from 'expo-asset';

// Left to itself, the detector takes its WebAssembly from a public server.
const overrides = { locateFile: () => Asset.fromModule(require('zxing-wasm/reader/zxing_reader.wasm')).uri };

export async function createDetector() {
  try {
    await prepareZXingModule({ overrides, fireImmediately: true });
  } catch (error) {
    // A failed load would be remembered, and fail every later try.
    purgeZXingModule();
    throw error;
  }
  return new BarcodeDetector();
}
