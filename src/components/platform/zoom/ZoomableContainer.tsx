import { type ReactNode, useLayoutEffect, useRef, useState } from 'react';
import { type PanResponderGestureState, ScrollView, StyleSheet, View } from 'react-native';
import { ScrollArea } from '@/components/platform/box/ScrollArea';
import { CanDrawLater } from '@/components/platform/nearWindow/nearWindow';
import type { Style } from '@/quarl/platform/PlatformProps';
import type { PinchState } from './Pinch';
import { PinchZoomView } from './PinchZoomView';

/** The three scales are factors of the one at which the content just fits. */
type ZoomStyle = Style & { defaultScale?: number; minimumScale?: number; maximumScale?: number };

/** A shorter way is a click by an unsteady hand. */
const LEAST_DRAG = 8;

interface Point {
  x: number;
  y: number;
}

/**
 * Fits its content to the width of the screen; a pinch scales it and a drag moves it. The moving is done by real
 * scroll views, so that it also follows a mouse wheel, a flick and the focus.
 */
export function ZoomableContainer({ style = {}, children }: { style?: ZoomStyle; children?: ReactNode }) {
  const { defaultScale, minimumScale, maximumScale, ...frameStyle } = style;
  const [viewportWidth, setViewportWidth] = useState(0);
  const [content, setContent] = useState({ width: 0, height: 0 });
  const [place, setPlace] = useState<{ scale?: number; offset: Point }>();
  const [isDragged, setIsDragged] = useState(false);
  const fitted = content.width ? (viewportWidth / content.width) * (defaultScale || 1) : 1;
  const scale = place?.scale ?? fitted;

  const viewport = useRef<View>(null);
  const upAndDown = useRef<ScrollView>(null);
  const sideways = useRef<ScrollView>(null);
  const offset = useRef<Point>({ x: 0, y: 0 });
  const offsetAtStart = useRef<Point>(undefined);

  useLayoutEffect(() => {
    if (!place) return;
    sideways.current?.scrollTo({ x: place.offset.x, animated: false });
    upAndDown.current?.scrollTo({ y: place.offset.y, animated: false });
  }, [place]);

  /** Turning the device fits the content anew. A page that is covered has no width, and keeps its zoom. */
  const fitTo = (width: number) => {
    if (!width || width === viewportWidth) return;
    setViewportWidth(width);
    setPlace({ offset: { x: 0, y: 0 } });
  };

  const pan = ({ dx, dy }: PanResponderGestureState) => {
    const { x, y } = (offsetAtStart.current ??= { ...offset.current });
    if (Math.hypot(dx, dy) > LEAST_DRAG) setIsDragged(true);
    sideways.current?.scrollTo({ x: x - dx, animated: false });
    upAndDown.current?.scrollTo({ y: y - dy, animated: false });
  };

  const release = () => {
    offsetAtStart.current = undefined;
    setIsDragged(false);
  };

  /** What lay between the fingers when they came down stays between them. */
  const zoom = ({ scale, startScale, startDistance: { touch1, touch2 } }: PinchState) => {
    const start = (offsetAtStart.current ??= { ...offset.current });
    const corner = viewport.current?.getBoundingClientRect?.() ?? { x: 0, y: 0 };
    const along = (axis: keyof Point) => {
      const middle = (touch1[axis] + touch2[axis]) / 2 - corner[axis];
      return Math.max(0, ((start[axis] + middle) * scale) / startScale - middle);
    };
    setPlace({ scale, offset: { x: along('x'), y: along('y') } });
  };

  return (
    <View ref={viewport} style={styles.viewport} onLayout={({ nativeEvent }) => fitTo(nativeEvent.layout.width)}>
      <PinchZoomView
        contextStyles={{ container: styles.viewport }}
        scale={scale}
        minScale={fitted * (minimumScale || 0.5)}
        maxScale={maximumScale ? fitted * maximumScale : undefined}
        onPinchZoom={zoom}
        panEnabled
        onPan={pan}
        onPanRelease={release}
      >
        <ScrollArea
          ref={upAndDown}
          showsVerticalScrollIndicator={false}
          onScroll={({ nativeEvent }) => (offset.current.y = nativeEvent.contentOffset.y)}
        >
          <ScrollArea
            ref={sideways}
            horizontal
            showsHorizontalScrollIndicator={false}
            style={styles.sideways}
            onScroll={({ nativeEvent }) => (offset.current.x = nativeEvent.contentOffset.x)}
          >
            <View style={[styles.room, { width: content.width * scale, height: content.height * scale }]}>
              {viewportWidth > 0 && (
                <View style={[styles.unscaled, { width: viewportWidth, transform: [{ scale }] }]}>
                  <View
                    style={[frameStyle, styles.frame, leastWidthOf(frameStyle, viewportWidth)]}
                    onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setContent(layout)}
                  >
                    <CanDrawLater value={false}>{children}</CanDrawLater>
                  </View>
                </View>
              )}
            </View>
          </ScrollArea>
        </ScrollArea>
        {/* The content follows the mouse, so a drag would end as a click on the button that it began on. */}
        {isDragged && <View style={StyleSheet.absoluteFill} />}
      </PinchZoomView>
    </View>
  );
}

/** Content without a width of its own fills the screen. Any other is measured as it is, and enlarged if it is narrow. */
function leastWidthOf({ width = 'auto', minWidth, maxWidth }: Style, viewportWidth: number) {
  if (width !== 'auto') return undefined;
  return { minWidth: Math.max(Math.min(viewportWidth, Number(maxWidth) || Infinity), Number(minWidth) || 0) };
}

const styles = StyleSheet.create({
  viewport: { flexGrow: 1, flexShrink: 1, alignSelf: 'stretch' },
  sideways: { flexGrow: 0, flexShrink: 0 },
  // In a browser a drag would select text, and that would end it.
  room: { overflow: 'hidden', userSelect: 'none' },
  unscaled: { position: 'absolute', alignItems: 'flex-start', transformOrigin: 'left top' },
  frame: { overflow: 'visible', flexShrink: 0 },
});
