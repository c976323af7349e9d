import type { ColorValue, ImageResizeMode, ImageStyle, TextStyle, ViewStyle } from 'react-native';
import type { ImageAction } from './ImagePickerMenu';
import type { ImageSrc } from './ImageSrc';
import type { SignatureProps, SignatureStyle } from './SignatureProps';

/** `imageSize` is "120,80" for a width and a height, or one number for both. */
export type SizedImageStyle = ImageStyle & { imageSize?: string | number };

export interface PropertyImageContextStyles {
  /** Of the touchable, which is only there with `onPress` or `onLongPress`. */
  container?: ViewStyle;
  loadingIndicator?: { color?: ColorValue; size?: 'small' | 'large' | number };
  image?: SizedImageStyle;
  /** "true" or "false" for the id of a menu entry. */
  actionOverrides?: Record<string, string | boolean | undefined>;
  icon?: TextStyle;
  signatureStyle?: SignatureStyle;
}

export interface PropertyImageProps {
  contextStyles?: PropertyImageContextStyles;
  /** Of the box around the picture and its menu. */
  style?: ViewStyle;
  imageSrc?: ImageSrc | null;
  /** What is open for the picture closes when another record comes. A new one has no id. */
  recordId?: string;
  /** The name in words of the picture. */
  label?: string;
  disabled?: boolean;
  resizeMode?: ImageResizeMode;
  showPlaceholder?: boolean;
  /** With null, no icon is drawn. */
  placeholderIconCls?: string | null;
  /** With 0 or null, the icon is as large as the picture is wide. */
  placeholderIconSize?: number | null;
  placeholderIconColor?: string;
  showLoadingIndicator?: boolean;
  /** `data` is Base64, or null for a deletion. */
  onChangeImage?: (data: string | null, mimeType: string) => void;
  /** Call it when a picture is chosen that takes a moment to be read, and the result with the picture. */
  beginChoice?: () => PropertyImageProps['onChangeImage'];
  onPress?: () => void;
  onLongPress?: (props: PropertyImageProps) => void;
  availableActions?: ImageAction[];
  signatureProps?: SignatureProps;
}
