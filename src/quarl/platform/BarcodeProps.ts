import type { BarCodeRead } from '@/device/barCodeCamera/types';
import type { PlatformProps } from './PlatformProps';

export interface BarcodeProps extends PlatformProps {
  /** Whether codes are read; they are unless this says otherwise. */
  scan?: boolean;
  onBarcodeScanned: (read: BarCodeRead) => void;
}
