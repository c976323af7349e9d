/*
 * Shows a form for either the looks of lines or those of a text, and hands the choices over when
 * it is committed. The given values are completed with fallbacks and copied into state on the
 * first render; each control then changes one entry of that state, and the commit passes on the
 * whole of it. Cancelling only calls `onCancel`, so the changes are lost once the form unmounts.
 * The constants for modes, sizes and thicknesses are also put on the component itself, where
 * callers read them.
 */
import { observer } from 'mobx-react-lite';
import { useState, type ReactNode } from 'react';
import { Text, View } from 'react-native';
import { DropDown } from '@/components/kit';
import { FloatingLabelTextField } from '@/components/platform/fields/FloatingLabelTextField';
import { BaseDetail, type BaseDetailContextStyles } from '@/components/platform/page/BaseDetail';
import { annotationOptionsPromptStyles } from './annotationOptionsPromptStyles';
import { buttonRow } from './buttonRow';

export interface AnnotationOptions {
  textToAdd: string;
  textSize: number;
  textColor: string;
  textBackgroundColor: string;
  lineColor: string;
  lineThickness: number;
}

interface Props {
  /** Read once, when the prompt opens. */
  defaultValues: Partial<AnnotationOptions>;
  /**
   * Only `MODE_TEXT` brings up the text form; anything else, also no mode, gives the one for
   * lines.
   */
  mode?: string;
  title?: string;
  /**
   * Counts in the text form only. Without it the text cannot be changed, yet `textToAdd` is still
   * submitted as it came in.
   */
  allowTextEntry?: boolean;
  /** Gets all six values, whichever form shows. */
  onSubmit?: (options: AnnotationOptions) => void;
  onCancel?: () => void;
}

/**
 * Declared above the component because `Object.assign` and the lists below read it while the
 * module loads. The thicknesses are also used as the height of the preview line.
 */
const constants = {
  MODE_LINE: 'LINE',
  MODE_TEXT: 'TEXT',
  TEXT_SMALL: 4,
  TEXT_NORMAL: 6,
  TEXT_LARGE: 10,
  LINE_LIGHT: 1,
  LINE_NORMAL: 2,
  LINE_SEMI_BOLD: 4,
  LINE_BOLD: 8,
  LINE_HEAVY: 12,
};

const OptionsForm = observer(function AnnotationOptionsPrompt(props: Props) {
  // The function form runs on the first render only, so later changes of `defaultValues` do not
  // overwrite what the user has chosen.
  const [options, setOptions] = useState(() => withFallbacks(props.defaultValues));
  // Merges into the latest state rather than the rendered one, so that two changes before the next
  // render are both kept.
  const change = (changed: Partial<AnnotationOptions>) => setOptions((before) => ({ ...before, ...changed }));
  const styles = annotationOptionsPromptStyles();

  const section = (caption: string, select: ReactNode, preview?: ReactNode) => (
    <>
      <View style={styles.titleHeader}>
        <Text style={styles.titleHeaderText}>{caption}</Text>
      </View>
      <View style={styles.choice}>
        {select}
        {preview}
      </View>
    </>
  );
  // Draws a drop-down for one entry of the options. A value that is not among the items is shown
  // as it is: a text size of 5 reads "5", while 6 reads "normal".
  const select = (name: keyof AnnotationOptions, title: string, items: { text: string; data: string | number }[]) => (
    <DropDown
      aria-label={title}
      title={title}
      items={items}
      showEmptyItem={false}
      text={items.find(({ data }) => data === options[name])?.text ?? String(options[name])}
      onChange={({ data }) => change({ [name]: data })}
    />
  );
  // The name is limited to the three colours, since the swatch uses the value of that entry as its
  // background.
  const colorSection = (caption: string, name: 'lineColor' | 'textColor' | 'textBackgroundColor') =>
    section(
      caption,
      select(name, caption, colors),
      <View style={[styles.swatch, { backgroundColor: options[name] }]} />,
    );

  // The preview below draws a white line in black, as it would not show on a white box. Only the
  // preview differs; the submitted colour stays white.
  const { lineColor, lineThickness } = options;
  return (
    <>
      <Text role="heading" style={styles.panelTitle}>
        {props.title}
      </Text>
      <BaseDetail contextStyles={frameStyles} onCommit={() => props.onSubmit?.(options)} onCancel={props.onCancel}>
        {props.mode === constants.MODE_TEXT ? (
          <>
            {props.allowTextEntry && (
              <FloatingLabelTextField
                placeholder="Text"
                value={options.textToAdd}
                style={{ margin: 10 }}
                autoGrow
                multiline
                onChangeText={(textToAdd) => change({ textToAdd })}
              />
            )}
            {section('Size', select('textSize', 'Size', textSizes))}
            {colorSection('Color', 'textColor')}
            {colorSection('Background Color', 'textBackgroundColor')}
          </>
        ) : (
          <>
            {colorSection('Color', 'lineColor')}
            {section(
              'Thickness',
              select('lineThickness', 'Line Thickness', thicknesses),
              <View style={styles.linePreview}>
                <View
                  testID="linePreview"
                  style={{
                    width: 125,
                    height: lineThickness,
                    backgroundColor: lineColor === 'white' ? 'black' : lineColor,
                  }}
                />
              </View>,
            )}
          </>
        )}
      </BaseDetail>
    </>
  );
});

/** The choice of colour and thickness for new lines, or of a text and its looks. */
export const AnnotationOptionsPrompt = Object.assign(OptionsForm, constants);

/**
 * Uses `||`, so an empty string or a 0 is replaced just like a missing value: a thickness of 0
 * becomes 2. It is called while rendering, when the constant is long set, and can therefore stand
 * below the component.
 */
const withFallbacks = (given: Partial<AnnotationOptions>): AnnotationOptions => ({
  textSize: given.textSize || constants.TEXT_NORMAL,
  textColor: given.textColor || 'red',
  textBackgroundColor: given.textBackgroundColor || 'blue',
  lineColor: given.lineColor || 'red',
  lineThickness: given.lineThickness || constants.LINE_NORMAL,
  textToAdd: given.textToAdd || '',
});

/**
 * Each name serves both as the caption and as the colour value that the styles get.
 */
const colors = ['red', 'white', 'blue', 'black', 'green', 'yellow', 'orange'].map((text) => ({ text, data: text }));

/**
 * The thickest, 12, just fills the preview, whose style is 12 high. A thicker one needs a higher
 * preview.
 */
const thicknesses = [
  { text: 'light', data: constants.LINE_LIGHT },
  { text: 'normal', data: constants.LINE_NORMAL },
  { text: 'semi bold', data: constants.LINE_SEMI_BOLD },
  { text: 'bold', data: constants.LINE_BOLD },
  { text: 'heavy', data: constants.LINE_HEAVY },
];

/**
 * The normal size has to stay in this list under `TEXT_NORMAL`, or the fallback would show up as a
 * bare number.
 */
const textSizes = [
  { text: 'small', data: constants.TEXT_SMALL },
  { text: 'normal', data: constants.TEXT_NORMAL },
  { text: 'large', data: constants.TEXT_LARGE },
];

// A flex of -1 is as tall as the content, and shrinks where that does not fit.
const frameStyles: BaseDetailContextStyles = {
  container: { flex: -1 },
  scrollView: { flex: -1 },
  buttonContainer: { padding: 5, justifyContent: 'flex-end' },
  primaryButton: buttonRow.textButton,
  secondaryButton: buttonRow.textButton,
};
