/*
 * Shows two buttons that make the canvas larger or smaller through its handle, and keeps no scale
 * of its own.
 */
import type { RefObject } from 'react';
import { View, type ViewStyle } from 'react-native';
import type { DrawingCanvasHandle } from '@/builders/images/canvas/DrawingCanvas';
import type { ThemedButtonStyles } from '@/components/platform/buttons/getThemedButtonStyles';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';

interface Props {
  /**
   * The handle is read at each press, not while rendering, so that a canvas mounted later is
   * found. Without one, a press does nothing.
   */
  canvas: RefObject<DrawingCanvasHandle | null>;
  style: ViewStyle;
  buttonStyles: ThemedButtonStyles;
}

export function ZoomButtons({ canvas, style, buttonStyles }: Props) {
  return (
    <View style={style}>
      <ThemedButton iconCls="magnify-plus" contextStyles={buttonStyles} onPress={() => canvas.current?.scaleUp()} />
      <ThemedButton iconCls="magnify-minus" contextStyles={buttonStyles} onPress={() => canvas.current?.scaleDown()} />
    </View>
  );
}
