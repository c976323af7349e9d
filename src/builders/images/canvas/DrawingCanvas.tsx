import { observer } from 'mobx-react-lite';
import { useImperativeHandle, useLayoutEffect, useMemo, useRef, useState, type Ref } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { Rect } from 'react-native-svg';
import { serviceFactory } from '@/core/services/serviceFactory';
import { browserStyle } from '@/device/browserStyle';
import { Sheet } from '@/device/sheet';
import type { SheetHandle, Size } from '@/device/sheet/types';
import type { CanvasMode } from './canvasMode';
import { Drawing } from './Drawing';
import { Gesture } from './Gesture';
import { keepOnSheet } from './keepOnSheet';
import { layOutNote } from './layOutNote';
import { Marks } from './Marks';
import { usePictureSize } from './usePictureSize';
import { useTouches } from './useTouches';
import { Viewport } from './Viewport';
import type { ZuText } from './ZuText';

export interface DrawingCanvasHandle {
  clear(): void;
  undo(): void;
  redo(): void;
  scaleUp(): void;
  scaleDown(): void;
  /** Puts the text in the middle of what shows. */
  addText(item: ZuText): void;
  hasLines(): boolean;
  /** The picture with the drawing on it, at the picture's own size, as a "data:" address. */
  saveCompositeBinaryImage(): Promise<string>;
}

interface Props {
  style?: ViewStyle;
  mode: CanvasMode;
  imageUri?: string | null;
  lineColor?: string;
  lineThickness?: number;
  /** These three make the empty sheet that stands in for a picture. */
  defaultBackgroundColor?: string;
  defaultWidth?: number;
  defaultHeight?: number;
  ref?: Ref<DrawingCanvasHandle>;
}

const ZOOM_STEP = 1.5;
/** On a picture with a longer side than this, lines grow with the picture, or nobody would see them. */
const PLAIN_SIDE = 500;

/** A picture or an empty sheet to draw and write on. */
export const DrawingCanvas = observer(function DrawingCanvas(props: Props) {
  const { mode, imageUri, lineColor = 'black', lineThickness = 2 } = props;
  const { defaultBackgroundColor = 'white', defaultWidth = 800, defaultHeight = 400 } = props;
  const sheet = useRef<SheetHandle>(null);
  const [drawing] = useState(() => new Drawing());
  const pictureSize = usePictureSize(imageUri);
  const viewport = useMemo(() => {
    const size = imageUri ? pictureSize : { width: defaultWidth, height: defaultHeight };
    return typeof size === 'object' ? new Viewport(size) : undefined;
  }, [imageUri, pictureSize, defaultWidth, defaultHeight]);

  const [area, setArea] = useState<Size>();
  useLayoutEffect(() => area && viewport?.setArea(area), [area, viewport]);
  // The first report of the layout can come after the first stroke.
  const surface = useRef<View>(null);
  useLayoutEffect(() => {
    const measured = surface.current?.getBoundingClientRect?.();
    if (measured?.width) viewport?.setArea(measured);
  }, [viewport]);

  const touches = useTouches((fingers) => {
    if (!viewport?.isLaidOut) return undefined;
    const growth = imageUri ? Math.max(1, viewport.sheet.width / PLAIN_SIDE, viewport.sheet.height / PLAIN_SIDE) : 1;
    return new Gesture(drawing, viewport, { mode, color: lineColor, thickness: lineThickness * growth }, fingers);
  });

  useImperativeHandle(props.ref, () => ({
    clear: () => drawing.clear(),
    undo: () => drawing.undo(),
    redo: () => drawing.redo(),
    scaleUp: () => viewport?.zoomBy(ZOOM_STEP),
    scaleDown: () => viewport?.zoomBy(1 / ZOOM_STEP),
    addText(item) {
      if (viewport) drawing.add(keepOnSheet(layOutNote(item, viewport.middle, viewport.sheet), viewport.sheet));
    },
    hasLines: () => drawing.hasLines,
    async saveCompositeBinaryImage() {
      if (!sheet.current) throw new Error('There is no picture to save');
      return sheet.current.toDataUri();
    },
  }));

  return (
    <View style={[styles.frame, props.style]}>
      {pictureSize === 'unreadable' && (
        <Text style={styles.message}>{serviceFactory.lang.imageAnnotations.unreadable}</Text>
      )}
      {viewport && (
        <View
          {...touches}
          ref={surface}
          testID="drawingCanvas"
          style={[StyleSheet.absoluteFill, ownTouches]}
          onLayout={({ nativeEvent: { layout } }) => setArea(layout)}
        >
          {viewport.isLaidOut && (
            <View style={styles.sheet}>
              <Sheet
                ref={sheet}
                pictureUri={imageUri}
                size={viewport.sheet}
                area={viewport.area}
                placement={viewport.placement}
              >
                {!imageUri && <Rect {...viewport.sheet} fill={defaultBackgroundColor} />}
                <Marks drawing={drawing} sheet={viewport.sheet} />
              </Sheet>
            </View>
          )}
        </View>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', justifyContent: 'center' },
  // A phone measures a touch from the corner of the view that it hits, which must be the one that listens.
  sheet: { flex: 1, pointerEvents: 'none' },
  message: { textAlign: 'center', fontSize: 16, padding: 20 },
});

/** Without this a browser scrolls, zooms or selects under the finger that draws. */
const ownTouches = browserStyle({ touchAction: 'none', userSelect: 'none' });
