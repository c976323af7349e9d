import type { LargeProperty, PropertyValue } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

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
