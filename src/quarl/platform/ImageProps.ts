import type { ImageResizeMode, Insets } from 'react-native';
import type { PlatformProps } from './PlatformProps';

export interface ImageProps extends PlatformProps {
  /** An address, or "icon:" and the name of an icon. */
  source: string;
  resizeMode?: ImageResizeMode;
  capInsets?: Insets;
  /** Converted forms say `iconSize` for `size`. */
  iconProps?: { size?: number; iconSize?: number; color?: string };
  /** Takes the laid-out width, and the height that keeps the picture's proportions. */
  adjustAspect?: boolean;
}
