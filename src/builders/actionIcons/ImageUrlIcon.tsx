/*
 * Draws a pressable picture loaded from an address, or a glyph when the address is absent or
 * empty. A failed load is shown to the user first and then passed on to the caller's `onError`.
 * The press handlers sit on the outer element, so the whole target reacts and not just the
 * picture.
 */
import { Image, Pressable, View, type ImageErrorEvent, type ImageStyle, type ViewStyle } from 'react-native';
import { touchTarget, type PressProps } from '@/components/kit/contract';
import { Glyph } from '@/components/kit/images/Glyph';
import { serviceFactory } from '@/core/services/serviceFactory';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

interface Props extends PressProps {
  imageUrl?: string;
  width?: number;
  height?: number;
  style?: ViewStyle;
  /**
   * `container` comes last in its style list and so wins over `style` and the minimum size;
   * `image` wins over `width` and `height` in the same way.
   */
  contextStyles?: { container?: ViewStyle; image?: ImageStyle };
  onError?: (text: string) => void;
  'aria-label'?: string;
}

/** A picture from an address that can be pressed. Without an address a plain sign shows where to press. */
export function ImageUrlIcon(props: Props) {
  const { imageUrl, width = 25, height = 25, style, contextStyles, onPress, onLongPress } = props;
  // The browser's image loads again, and so fails again, with each new handler.
  const reportFailure = useLatestCallback(({ nativeEvent }: ImageErrorEvent) => {
    const text = String(nativeEvent.error);
    serviceFactory.notify.showError(text);
    props.onError?.(text);
  });
  return (
    <Pressable role="button" aria-label={props['aria-label']} onPress={onPress} onLongPress={onLongPress}>
      <View style={[target, style, contextStyles?.container]}>
        {imageUrl ? (
          <Image
            source={{ uri: imageUrl }}
            resizeMode="stretch"
            style={[{ width, height }, contextStyles?.image]}
            onError={reportFailure}
          />
        ) : (
          <Glyph name="dots-horizontal-circle" size={width} />
        )}
      </View>
    </Pressable>
  );
}

/**
 * A picture smaller than the touch target stays centred in it, and a larger one makes it grow.
 */
const target: ViewStyle = {
  minWidth: touchTarget,
  minHeight: touchTarget,
  alignItems: 'center',
  justifyContent: 'center',
};
