import {
  ActivityIndicator,
  Image as Picture,
  Pressable,
  View,
  type ColorValue,
  type ImageSourcePropType,
  type ImageStyle,
  type ViewStyle,
} from 'react-native';
import type { KitProps, PressProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { Glyph } from './Glyph';
import { toImageSource } from './toImageSource';

interface Styles {
  container: ViewStyle;
  image: ImageStyle;
  loadingIndicator: { color?: ColorValue; size?: 'small' | 'large' | number };
}

export interface ImageProps extends KitProps<Styles>, PressProps {
  /** Without it, the placeholder icon shows. */
  imageSrc?: string | ImageSourcePropType | null;
  width?: number;
  height?: number;
  /** Fills the container's width, whatever the picture's proportions. */
  stretch?: boolean;
  showLoadingIndicator?: boolean;
  placeholderIconName?: string;
  /** Counts only when `width` is 0. */
  placeholderIconSize?: number;
  placeholderIconColor?: string;
  'aria-label'?: string;
  /** The picture cannot be shown. */
  onError?: () => void;
}

export function Image(props: ImageProps) {
  const { imageSrc, width = 25, height = 25, stretch, disabled, onPress, onLongPress, testID } = props;
  const { placeholderIconName = 'file-image', placeholderIconSize = 125, placeholderIconColor = accent } = props;
  const styles = mergeStyles<Styles>(
    { container: {}, image: { width, height }, loadingIndicator: { color: accent, size: 'small' } },
    props.contextStyles,
  );
  if (props.showLoadingIndicator) {
    const { color, size } = styles.loadingIndicator;
    return (
      <ActivityIndicator color={color} size={size} style={{ width, height }} testID={partId(testID, 'indicator')} />
    );
  }

  const { width: _width, ...stretchedStyle } = styles.image;
  const content = imageSrc ? (
    <Picture
      // A phone goes on showing the last picture until the next has loaded: in a list, that of another record.
      key={typeof imageSrc === 'string' ? imageSrc : undefined}
      source={toImageSource(imageSrc)}
      resizeMode={stretch ? 'stretch' : 'contain'}
      style={stretch ? stretchedStyle : styles.image}
      onError={props.onError}
      testID={partId(testID, 'image')}
    />
  ) : (
    <Glyph name={placeholderIconName} size={width || placeholderIconSize} style={{ color: placeholderIconColor }} />
  );

  const label = props['aria-label'];
  const frame = { style: styles.container, testID: partId(testID, 'container'), children: content };
  // A touchable without handlers would swallow the taps meant for the row or the menu around it.
  if (!onPress && !onLongPress) return <View {...frame} role={label ? 'img' : undefined} aria-label={label} />;
  return (
    <Pressable
      {...frame}
      role="button"
      aria-label={label ?? 'Image'}
      disabled={disabled}
      onPress={onPress}
      onLongPress={onLongPress}
    />
  );
}

const accent = '#006e96';
