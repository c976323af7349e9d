/*
 * Puts a toolbar and a drawing canvas on one page and keeps the mode and the looks of new marks.
 * Tools that change the mode set state, which reaches the canvas as a prop; undo, redo, clear,
 * zoom and adding a text are calls on the canvas through its ref. The options open in an overlay
 * whose form depends on the mode, and submitting them may also place a text. Saving and leaving
 * are left to `useOutcome`, which supplies that same ref.
 */
import { observer } from 'mobx-react-lite';
import { useState } from 'react';
import { Text, View } from 'react-native';
import { canvasMode, type CanvasMode } from '@/builders/images/canvas/canvasMode';
import { DrawingCanvas } from '@/builders/images/canvas/DrawingCanvas';
import { ZuText } from '@/builders/images/canvas/ZuText';
import type { ImageSrc } from '@/builders/images/ImageSrc';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { BaseDetail } from '@/components/platform/page/BaseDetail';
import { serviceFactory } from '@/core/services/serviceFactory';
import { selectedIf } from '@/device/selectedIf';
import { AnnotationOptionsPrompt, type AnnotationOptions } from './AnnotationOptionsPrompt';
import { imageAnnotatorStyles, type ImageAnnotatorStyles } from './imageAnnotatorStyles';
import { SwipeAwayOverlay } from './SwipeAwayOverlay';
import { useOutcome, type OutcomeProps } from './useOutcome';
import { ZoomButtons } from './ZoomButtons';

interface Props extends OutcomeProps {
  contextStyles?: Partial<ImageAnnotatorStyles>;
  imageSrc: ImageSrc;
}

/** A page to draw lines and put texts on a picture, and to save all of it as a new picture. */
export const ImageAnnotator = observer(function ImageAnnotator(props: Props) {
  const { canvas, isSaving, save, cancel } = useOutcome(props);
  const [mode, setMode] = useState<CanvasMode>(canvasMode.draw);
  // Holds what was last submitted. The prompt is mounted only while it shows, so each opening
  // starts from these values, the last text included.
  const [options, setOptions] = useState(firstOptions);
  const [areOptionsShown, setAreOptionsShown] = useState(false);
  const texts = serviceFactory.lang.imageAnnotations;
  const styles = imageAnnotatorStyles(props.contextStyles);
  // Decides whether the options are those of a text or of lines. In pan mode they are those of
  // lines.
  const isAboutText = mode === canvasMode.place || mode === canvasMode.move;
  const optionsTitle = isAboutText ? texts.textOptionsTitle : texts.lineOptionsTitle;

  const hideOptions = () => setAreOptionsShown(false);
  // The mode has to be `place` for the prompt to offer the text field and for the submitted text
  // to be added.
  const askForText = () => {
    setMode(canvasMode.place);
    setAreOptionsShown(true);
  };
  // Handles both forms. The looks are kept in any case; a text is added only if it was asked for
  // by `askForText`.
  const submitOptions = (chosen: AnnotationOptions) => {
    const { textToAdd, textColor, textSize, textBackgroundColor } = chosen;
    setOptions(chosen);
    hideOptions();
    // A text of spaces alone is not placed, and the mode then stays `place`, so that "Options"
    // offers the text field again.
    if (mode !== canvasMode.place || !textToAdd.trim()) return;
    // The last value is the opacity of the background, which lets the picture show through behind
    // the text.
    canvas.current?.addText(new ZuText(textToAdd, textColor, textSize, textBackgroundColor, 0.45));
    // The new text can be dragged into position at once. Leaving `place` also keeps the next
    // submit from adding it again.
    setMode(canvasMode.move);
  };
  const clear = () => {
    canvas.current?.clear();
    // Cleared texts can no longer be moved, so a text mode gives way to panning. Drawing goes on
    // as before.
    if (isAboutText) setMode(canvasMode.pan);
  };

  // Draws one toolbar button. Plain actions leave `isSelected` out and get the normal looks.
  const tool = (icon: string, name: string, onPress: () => void, isSelected?: boolean) => (
    <ThemedButton
      iconCls={icon}
      aria-label={name}
      {...selectedIf(isSelected)}
      contextStyles={isSelected ? styles.toolbarButtonSelected : styles.toolbarButton}
      onPress={onPress}
    />
  );
  // Makes a button that switches its mode on, or back to pan when it is on already: in `draw`, the
  // pen leads to `pan`; in `move`, it leads to `draw`.
  const modeTool = (icon: string, name: string, own: CanvasMode) =>
    tool(icon, name, () => setMode(mode === own ? canvasMode.pan : own), mode === own);

  // The caption in the toolbar reads the same for `place` as for `pan`. A new mode needs an entry
  // in that table as well.
  return (
    <BaseDetail
      contextStyles={styles.baseDetails}
      isScrollable={false}
      inProgress={isSaving}
      onCommit={save}
      onCancel={cancel}
    >
      <View style={styles.detailsContainer}>
        <View role="toolbar" style={styles.toolContainer}>
          {modeTool('pen', texts.tools.pen, canvasMode.draw)}
          {modeTool('vector-arrange-below', texts.tools.arrange, canvasMode.move)}
          {tool('format-text', texts.tools.addText, askForText)}
          {tool('undo', texts.tools.undo, () => canvas.current?.undo())}
          {tool('redo', texts.tools.redo, () => canvas.current?.redo())}
          {tool('delete-forever', texts.tools.clear, clear)}
          <ZoomButtons canvas={canvas} style={styles.toolbarContainerZoom} buttonStyles={styles.toolbarButton} />
          <View style={{ flex: 1 }} />
          <Text aria-live="polite" style={styles.selectedButtonText}>
            {{ draw: texts.draw, move: texts.moveText, pan: texts.pan, place: texts.pan }[mode]}
          </Text>
          {tool('settings', texts.tools.options, () => setAreOptionsShown(true))}
        </View>
        {areOptionsShown && (
          <SwipeAwayOverlay
            label={optionsTitle}
            style={styles.modalPopup}
            contentStyle={styles.modalPopupContent}
            onClose={hideOptions}
          >
            <AnnotationOptionsPrompt
              title={optionsTitle}
              mode={isAboutText ? AnnotationOptionsPrompt.MODE_TEXT : AnnotationOptionsPrompt.MODE_LINE}
              defaultValues={options}
              allowTextEntry={mode === canvasMode.place}
              onSubmit={submitOptions}
              onCancel={hideOptions}
            />
          </SwipeAwayOverlay>
        )}
        <DrawingCanvas
          ref={canvas}
          style={styles.annotatorCanvas}
          mode={mode}
          imageUri={props.imageSrc.uri}
          lineColor={options.lineColor}
          lineThickness={options.lineThickness}
        />
      </View>
    </BaseDetail>
  );
});

/**
 * Complete, so the fallback looks of the prompt, such as a blue background, do not come into play
 * here. It stands below the component, which reads it only when it renders.
 */
const firstOptions: AnnotationOptions = {
  textToAdd: '',
  textColor: 'black',
  textSize: AnnotationOptionsPrompt.TEXT_NORMAL,
  textBackgroundColor: 'white',
  lineThickness: AnnotationOptionsPrompt.LINE_NORMAL,
  lineColor: 'red',
};
