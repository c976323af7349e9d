import { BarCodeScanner } from '@/components/kit';
import type { BarcodeProps } from '@/quarl/platform/captureProps';

/** The live camera of a bar code dialog. It closes with the first code that it reads. */
export function BarcodeScannerView({ style, scan = true, onBarcodeScanned }: BarcodeProps) {
  return <BarCodeScanner contextStyles={style} scan={scan} onBarcodeScanned={onBarcodeScanned} />;
}
