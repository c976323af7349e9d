/*
 * Lets the user sign on an empty sheet or on a picture, and saves the result only if something was
 * drawn. The canvas stays in draw mode, and its ref comes from `useOutcome` along with the
 * functions to save and to leave. The save button first asks the canvas for lines: with some it
 * goes on to `save`, without any it shows a message and the pad stays open. The looks of the line
 * and the size of the sheet are handed on from the props.
 */
import { observer } from 'mobx-react-lite';
import { View, type ViewStyle } from 'react-native';
import { canvasMode } from '@/builders/images/canvas/canvasMode';
import { DrawingCanvas } from '@/builders/images/canvas/DrawingCanvas';
import type { ImageSrc } from '@/builders/images/ImageSrc';
import type { SignatureStyle } from '@/builders/images/SignatureProps';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import type { ThemedButtonStyles } from '@/components/platform/buttons/getThemedButtonStyles';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { buttonRow } from './buttonRow';
import { toolbarButtonStyles } from './toolbarButtonStyles';
import { useOutcome, type OutcomeProps } from './useOutcome';

/**
 * `toolbarUndoButton` styles the button that clears the canvas, not one that takes back a single
 * line.
 */
type Styles = Record<'container' | 'annotatorCanvas' | 'buttonContainer', ViewStyle> &
  Record<'cancelButton' | 'saveButton' | 'toolbarUndoButton', ThemedButtonStyles>;

/**
 * The colour, thickness, background and size come from `SignatureStyle`; the callbacks of the
 * outcome come from `OutcomeProps`.
 */
interface Props extends OutcomeProps, SignatureStyle {
  contextStyles?: Partial<Styles>;
  /** A picture to sign on, in place of the empty sheet. */
  imageSrc?: ImageSrc | null;
}

export const SignaturePad = observer(function SignaturePad(props: Props) {
  // `isSaving` drives the indicator on the save button.
  const { canvas, isSaving, save, cancel } = useOutcome(props);
  const { generic, imageAnnotations } = serviceFactory.lang;
  const styles = signaturePadStyles(props.contextStyles);

  // Stands between the button and `save`, so the check for an empty signature happens here and
  // nowhere else in this component.
  const saveIfSigned = () => {
    // A canvas that is not mounted counts as unsigned, since the missing handle gives undefined.
    if (canvas.current?.hasLines()) return save();
    // The message has a single button without an action of its own, so it leaves the pad as it
    // was.
    const { title, message } = imageAnnotations.emptySignature;
    return alert.show(title, message, [{ text: generic.continue }]);
  };

  return (
    <View style={styles.container}>
      <DrawingCanvas
        ref={canvas}
        style={styles.annotatorCanvas}
        mode={canvasMode.draw}
        imageUri={props.imageSrc?.uri}
        lineColor={props.lineColor}
        lineThickness={props.lineThickness}
        defaultBackgroundColor={props.backgroundColor}
        defaultWidth={props.width}
        defaultHeight={props.height}
      />
      <View style={styles.buttonContainer}>
        <ThemedButton buttonText={generic.cancel} contextStyles={styles.cancelButton} onPress={cancel} />
        <ThemedButton
          buttonText={generic.save}
          contextStyles={styles.saveButton}
          showIndicator={isSaving}
          onPress={saveIfSigned}
        />
        <ThemedButton
          iconCls="undo"
          aria-label={imageAnnotations.tools.clear}
          contextStyles={styles.toolbarUndoButton}
          onPress={() => canvas.current?.clear()}
        />
      </View>
    </View>
  );
});

/**
 * The grey behind the canvas is the colour of the area around the sheet; that of the sheet itself
 * is passed as `defaultBackgroundColor`. The two text buttons differ in their type and in the gap
 * to their right.
 */
const signaturePadStyles = (contextStyles?: Partial<Styles>) =>
  mergeStyles<Styles>(
    {
      container: { flex: 1 },
      annotatorCanvas: { flex: 1, left: 0, width: '100%', backgroundColor: '#cccccc' },
      buttonContainer: buttonRow.container,
      cancelButton: { buttonType: 'secondary', button: { ...buttonRow.textButton, marginRight: 10 } },
      saveButton: { buttonType: 'primary', button: { ...buttonRow.textButton, marginRight: 20 } },
      toolbarUndoButton: toolbarButtonStyles(),
    },
    contextStyles,
  );
