import type { ImageResizeMode, Insets } from 'react-native';
import type { PlatformProps } from './PlatformProps';

export interface ImageProps extends PlatformProps {
  /** An address, or "icon:" and the name of an icon. */
  source: string;
  resizeMode?: ImageResizeMode;
  capInsets?: Insets;
  iconProps?: { size?: number; color?: string };
}
