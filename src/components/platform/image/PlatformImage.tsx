/*
 * Draws an image source as a glyph or as a picture, depending on its prefix. A picture takes one
 * of three forms, tested in this order: with cap insets a stretched image that leaves out the
 * children, with children a background behind them, and otherwise an image centred in a frame. Of
 * these three only the frame uses `style`; the image itself is styled through `xStyle`.
 */
import { Image, ImageBackground, type ImageStyle, StyleSheet, View } from 'react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { withTextsWrapped } from '@/components/platform/text/withTextsWrapped';
import { categorizeNativeStyles } from '@/core/styleHelper/categorizeNativeStyles';
import { withNativeColors } from '@/core/styleHelper/withNativeColors';
import type { ImageProps } from '@/quarl/platform/elementProps';
import { subStyle } from '@/quarl/platform/PlatformProps';
import { useAspectHeight } from './useAspectHeight';

const ICON_PREFIX = 'icon:';

/** A picture, or a sign of the icon font. */
export function PlatformImage(props: ImageProps) {
  const { source, style, iconProps = {} } = props;
  if (!source.startsWith(ICON_PREFIX)) return <Picture {...props} />;
  // `iconSize` counts only where `size` is undefined.
  const { iconSize, size = iconSize, color } = withNativeColors(iconProps);
  const { text } = categorizeNativeStyles(style);
  // 'icon:lens' gives the name 'lens'. The text style comes last, so a colour in it wins over that
  // of the icon.
  return <Glyph name={source.slice(ICON_PREFIX.length)} size={size} style={[{ color }, text]} />;
}

function Picture({ source, style, xStyle, resizeMode = 'contain', capInsets, adjustAspect, children }: ImageProps) {
  // Hooks must run on every render, so without `adjustAspect` this one gets undefined, which
  // switches the measuring off.
  const aspect = useAspectHeight(adjustAspect ? source : undefined);
  // React Native lets `objectFit` outrank `resizeMode`, so it is taken out of the style.
  const { objectFit: _objectFit, ...own } = (subStyle(xStyle, 'image') ?? {}) as ImageStyle;
  const { width, height } = adjustAspect ? ({ width: '100%', height: aspect.height } as const) : own;
  // The height is 0 until width and proportions are known, and `||` turns that into '100%'; with
  // `??` the picture would have no height.
  const image = {
    source: source ? { uri: source } : undefined,
    style: { ...own, width: width || '100%', height: height || '100%' },
    resizeMode,
    onLayout: aspect.onLayout,
  } as const;

  // A phone goes on showing the last picture until the next has loaded: in a list, that of another record.
  if (capInsets) return <Image key={source} {...image} capInsets={capInsets} resizeMode="stretch" />;
  if (children) return <ImageBackground {...image}>{withTextsWrapped(children)}</ImageBackground>;
  return (
    <View style={[styles.frame, categorizeNativeStyles(style).container, subStyle(xStyle, 'container')]}>
      <Image key={source} {...image} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { width: '100%', height: '100%', justifyContent: 'center', alignItems: 'center' },
});
