import { useEffect, useImperativeHandle, useLayoutEffect, useRef, useState, type Ref } from 'react';
import {
  Keyboard,
  TextInput,
  View,
  type TextInputProps,
  type TextInputSubmitEditingEvent,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { focus } from '@/device/focus';
import { keyboard } from '@/device/keyboard';
import { useTextEntry, type TextEntry } from './useTextEntry';

export const PLACEHOLDER_COLOR = '#808184';

/** One object for the life of a field, so that a tab sequence can hold it and find it again. */
export interface TextFieldHandle {
  setFocus(): void;
  getInput(): TextInput | null;
}

interface Styles {
  container: ViewStyle;
  disabledContainer: ViewStyle;
  input: TextStyle;
  /** Laid over `input` while the field has the focus. */
  focusedInput: TextStyle;
}

export interface TextFieldProps
  extends KitProps<Styles>, TextEntry, Omit<TextInputProps, 'editable' | 'onBlur' | 'onSubmitEditing' | 'style'> {
  /** The input's width follows its text. */
  autoGrow?: boolean;
  /** A `value` that comes while the field has the focus follows from other entries. It is nobody's text. */
  isSuggested?: boolean;
  onBlur?: (value: string | undefined) => void;
  /** Without it, the return key dismisses the keyboard. */
  onSubmitEditing?: (field: TextFieldHandle, input: TextInput | null, event?: TextInputSubmitEditingEvent) => void;
  ref?: Ref<TextFieldHandle>;
}

export function TextField({
  value,
  subject,
  onChangeText,
  isNumeric,
  scale,
  groupSeparators,
  maxLength = keyboard.mostLetters,
  isSuggested,
  autoGrow,
  contextStyles,
  disabled,
  onBlur,
  onFocus,
  onContentSizeChange,
  onKeyPress,
  onSubmitEditing,
  ref,
  testID,
  autoCapitalize = 'none',
  returnKeyType = 'done',
  multiline,
  ...inputProps
}: TextFieldProps) {
  const typing = { value, subject, onChangeText, isNumeric, scale, groupSeparators, maxLength };
  const [text, changeText, isAllowed] = useTextEntry(typing);
  const [hasFocus, setHasFocus] = useState(false);
  const hasBreaks = useBreaks(text) && !inputProps.secureTextEntry;
  const [textWidth, setTextWidth] = useState<number>();
  const input = useRef<TextInput>(null);
  const [field] = useState<TextFieldHandle>(() => ({
    setFocus: () => input.current?.focus(),
    getInput: () => input.current,
  }));
  useImperativeHandle(ref, () => field, [field]);
  const { autoFocus } = inputProps;
  useEffect(() => {
    if (autoFocus) focus.moveTo(input.current);
  }, [autoFocus]);

  /** What the field holds and how much of it is selected, from when it takes the focus until something is typed. */
  const untouched = useRef<{ text: string; selected: number }>(undefined);
  useLayoutEffect(() => {
    const before = untouched.current;
    if (!before || before.text === text) return;
    const wasSelected = before.selected === before.text.length;
    before.text = text;
    // Whoever types next does not mean to go on in what has come by itself: 52 would become 152.
    if (!isNumeric && !(isSuggested && wasSelected)) return;
    keyboard.selectAll(input.current, text);
    // An iPhone reports only what the user selects.
    before.selected = text.length;
  }, [isNumeric, isSuggested, text]);

  const keepOut = isNumeric ? keyboard.keepingOut?.(isAllowed) : undefined;
  const measureText: TextInputProps['onContentSizeChange'] = (event) => {
    setTextWidth(event.nativeEvent.contentSize?.width ?? 0);
    onContentSizeChange?.(event);
  };

  const isMultiline = (multiline || hasBreaks) && !autoGrow;
  const styles = mergeStyles(isMultiline ? multilineDefaults : defaults, contextStyles);
  return (
    <View style={disabled ? styles.disabledContainer : styles.container} testID={partId(testID, 'container')}>
      <TextInput
        placeholderTextColor={PLACEHOLDER_COLOR}
        maxLength={isNumeric ? keyboard.mostLetters : maxLength}
        blurOnSubmit={(hasBreaks && !multiline) || undefined}
        autoComplete={inputProps.secureTextEntry ? keyboard.secretKind : undefined}
        onKeyPress={
          keepOut || onKeyPress
            ? (event) => {
                keepOut?.(event);
                onKeyPress?.(event);
              }
            : undefined
        }
        {...inputProps}
        ref={input}
        value={text}
        editable={!disabled}
        autoCapitalize={autoCapitalize}
        returnKeyType={returnKeyType}
        multiline={isMultiline}
        style={[
          styles.input,
          hasFocus && styles.focusedInput,
          autoGrow && getGrownStyle(styles.input, text, textWidth),
        ]}
        testID={partId(testID, 'input')}
        onChangeText={(typed) => {
          if (typed !== text) untouched.current = undefined;
          changeText(typed);
        }}
        onContentSizeChange={autoGrow ? measureText : onContentSizeChange}
        onSelectionChange={({ nativeEvent: { selection } }) => {
          if (untouched.current) untouched.current.selected = selection.end - selection.start;
        }}
        onFocus={(event) => {
          untouched.current = { text, selected: 0 };
          setHasFocus(true);
          onFocus?.(event);
        }}
        onBlur={() => {
          untouched.current = undefined;
          setHasFocus(false);
          onBlur?.(value);
        }}
        onSubmitEditing={(event) =>
          onSubmitEditing ? onSubmitEditing(field, input.current, event) : Keyboard.dismiss()
        }
      />
    </View>
  );
}

/**
 * A text that came with line breaks would lose them in a browser's field of one line, and its words would run together.
 * The field stays as it is when the last one is deleted: another one would take its place, without the focus.
 */
function useBreaks(text: string) {
  const [hasBreaks, setHasBreaks] = useState(false);
  if (!hasBreaks && /[\r\n]/.test(text)) setHasBreaks(true);
  return hasBreaks;
}

/** Browsers never report the width of a single line, so it is estimated until a report comes. */
function getGrownStyle(input: TextStyle, text: string, measuredWidth?: number): TextStyle {
  const fontSize = input.fontSize || 16;
  const textWidth = measuredWidth ?? Math.max(24, text.length * fontSize * 0.6);
  return { width: textWidth + 2 * fontSize, minWidth: 2 * fontSize, maxWidth: '100%', paddingRight: 8 };
}

const focusColor = '#0370A3';
const defaults: Styles = {
  container: {},
  disabledContainer: { opacity: 0.6 },
  input: {
    minHeight: 40,
    padding: 8,
    fontSize: 16,
    borderWidth: 1,
    borderRadius: 6,
    borderColor: '#B4B7BA',
    // A browser ignores the width of its own kind of outline.
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  focusedInput: { borderColor: focusColor, outlineColor: focusColor, outlineWidth: 2, outlineOffset: -2 },
};
const multilineDefaults = mergeStyles(defaults, { input: { minHeight: 96, textAlignVertical: 'top' } });
