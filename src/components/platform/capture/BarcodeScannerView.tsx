import { useState } from 'react';
import { BarCodeScanner } from '@/components/kit';
import type { BarCodeRead } from '@/device/barCodeCamera/types';
import type { BarcodeProps } from '@/quarl/platform/captureProps';
import { TryAgain } from './TryAgain';

/** The live camera of a bar code dialog. It closes with the first code that it reads. */
export function BarcodeScannerView({ style, scan = true, onBarcodeScanned }: BarcodeProps) {
  const [hasFailed, setHasFailed] = useState(false);
  if (hasFailed) return <TryAgain onPress={() => setHasFailed(false)} />;

  const take = async (read: BarCodeRead) => setHasFailed(!(await onBarcodeScanned(read)));
  return <BarCodeScanner contextStyles={style} scan={scan} onBarcodeScanned={take} />;
}
