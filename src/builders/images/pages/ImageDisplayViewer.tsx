/*
 * Shows a picture on a canvas that stays in pan mode, with one button to leave and two to zoom.
 * The canvas and the zoom buttons share the ref from `useOutcome`, so a press on a zoom button
 * acts on the canvas directly and needs no state here. Leaving goes through the `cancel` of that
 * hook rather than straight to `onCancel`.
 */
import { observer } from 'mobx-react-lite';
import { View, type ViewStyle } from 'react-native';
import { canvasMode } from '@/builders/images/canvas/canvasMode';
import { DrawingCanvas } from '@/builders/images/canvas/DrawingCanvas';
import type { ImageSrc } from '@/builders/images/ImageSrc';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import type { ThemedButtonStyles } from '@/components/platform/buttons/getThemedButtonStyles';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { buttonRow } from './buttonRow';
import { toolbarButtonStyles } from './toolbarButtonStyles';
import { useOutcome } from './useOutcome';
import { ZoomButtons } from './ZoomButtons';

/**
 * The first group styles plain views. The second styles themed buttons, which take an object of
 * parts such as `button` instead of a single style.
 */
type Styles = Record<'container' | 'annotatorCanvas' | 'buttonContainer' | 'zoomContainer', ViewStyle> &
  Record<'continueButton' | 'toolbarButton', ThemedButtonStyles>;

interface Props {
  /**
   * Any of the parts may be left out; the defaults at the end of the module fill in the rest.
   */
  contextStyles?: Partial<Styles>;
  imageSrc: ImageSrc;
  /** "Continue" was pressed. */
  onCancel?: () => void;
}

/** A picture as large as the page, to pan and zoom. */
export const ImageDisplayViewer = observer(function ImageDisplayViewer({ contextStyles, imageSrc, onCancel }: Props) {
  // Only `onCancel` is passed, as this page has nothing to save and does not use the rest of the
  // outcome.
  const { canvas, cancel } = useOutcome({ onCancel });
  const styles = imageDisplayViewerStyles(contextStyles);
  return (
    <View style={styles.container}>
      <DrawingCanvas ref={canvas} style={styles.annotatorCanvas} mode={canvasMode.pan} imageUri={imageSrc.uri} />
      <View style={styles.buttonContainer}>
        <ThemedButton
          buttonText={serviceFactory.lang.generic.continue}
          contextStyles={styles.continueButton}
          onPress={cancel}
        />
        <ZoomButtons canvas={canvas} style={styles.zoomContainer} buttonStyles={styles.toolbarButton} />
      </View>
    </View>
  );
});

/**
 * The defaults go first and the styles of the caller second. It is called on each render, so a
 * change of `contextStyles` is picked up.
 */
const imageDisplayViewerStyles = (contextStyles?: Partial<Styles>) =>
  mergeStyles<Styles>(
    {
      container: { flex: 1 },
      annotatorCanvas: { flex: 1, left: 0, width: '100%' },
      buttonContainer: buttonRow.container,
      continueButton: { button: buttonRow.textButton },
      zoomContainer: { marginLeft: 20, flexDirection: 'row', flexWrap: 'wrap' },
      toolbarButton: toolbarButtonStyles(),
    },
    contextStyles,
  );
