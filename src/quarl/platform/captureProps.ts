import type { BarCodeRead } from '@/device/barCodeCamera/types';
import type { Location } from '@/device/position/types';
import type { LargeProperty, PropertyValue } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

export interface BarcodeProps extends PlatformProps {
  /** Whether codes are read; they are unless this says otherwise. */
  scan?: boolean;
  /** Completes with whether the server has taken it. */
  onBarcodeScanned: (read: BarCodeRead) => Promise<boolean>;
}

export interface GpsProps {
  /** The position is looked for only if the user asks for it. */
  isLocated?: boolean;
  /** Completes with whether the server has taken it. */
  onLocation?: (location: Location) => Promise<boolean>;
}

export interface NfcProps {
  onNfcScanned: (text: string) => void;
}

export interface ImageItem {
  /** Of its record. */
  id: string;
  image?: PropertyValue;
  largeImage?: PropertyValue;
  largeImagePropertyName?: string;
  label?: PropertyValue;
}

export interface ImagePickerProps extends PlatformProps {
  items: readonly ImageItem[];
  /** The id of the chosen item. */
  selectedRecord?: string;
  /** The chosen image is to be shown in full. */
  openImage?: boolean;
  refreshInProgress: boolean;
  viewName?: string;
  viewType: string;
  asyncDataCallback: (propertyName: string, recordId?: string) => Promise<LargeProperty>;
  onChooseItem: (recordId: string, index: number) => void;
  onClickItem: () => void;
  onCloseItem: () => void;
}
