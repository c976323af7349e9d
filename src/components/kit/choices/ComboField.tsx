/*
 * Takes free text and offers items in two ways: matches beneath the field while the user types,
 * and the whole list, which the owner shows when `onOpen` is called. The text and the selection
 * belong to the owner and come back as props; only the phase of the entry is kept here. Each
 * change goes up through `onChangeText`, and the new `text` then filters the suggestions.
 */
import { useEffect, useState } from 'react';
import { View, type TextStyle, type ViewStyle } from 'react-native';
import { ButtonBase } from '@/components/kit/buttons/ButtonBase';
import { partId } from '@/components/kit/contract/partId';
import { Glyph } from '@/components/kit/images/Glyph';
import { TextField } from '@/components/kit/text/TextField';
import { tabKey } from '@/device/tabKey';
import type { AutoCompleteProps, AutoCompleteStyles } from './AutoComplete';
import type { Suggestion } from './Suggestion';
import { Suggestions } from './Suggestions';

interface Props extends AutoCompleteProps {
  text: string;
  styles: AutoCompleteStyles;
  onChangeText: (text: string) => void;
  onSelect: (item: Suggestion) => void;
  /**
   * Absent when there is no list: then there is no button, the arrow key does nothing and no
   * suggestions appear.
   */
  onOpen?: () => void;
}

/** A text field with a button for the whole list, and the items that match beneath it while the user types. */
export function ComboField(props: Props) {
  const { text, styles, disabled, inputProps, onOpen, testID } = props;
  // Suggestions show in every phase but 'idle'. A blur turns 'typing' into 'leaving', which ends
  // after 400 ms; typing again before that returns to 'typing', and the effect's clean-up drops
  // the timer.
  const [entry, setEntry] = useState<'idle' | 'typing' | 'leaving'>('idle');
  useEffect(() => {
    if (entry !== 'leaving') return undefined;
    // In a browser, a press on a suggestion takes the focus first. The suggestion must outlast the press.
    const timer = setTimeout(() => setEntry('idle'), 400);
    return () => clearTimeout(timer);
  }, [entry]);

  // What places the field among its neighbours goes to the outer view, so that the frame and the
  // suggestions beneath it share one width. The rest, such as a border, stays on the frame.
  const { flex, flexGrow, flexShrink, width, ...frame } = disabled ? styles.disabledContainer : styles.container;
  return (
    <View style={{ flex, flexGrow, flexShrink, width }}>
      <View style={[frame, fillsHeight]} testID={partId(testID, 'container')}>
        <TextField
          aria-label={props['aria-label']}
          {...inputProps}
          ref={props.ref}
          value={text}
          disabled={disabled}
          contextStyles={{ container: inputBox, disabledContainer: inputBox, input: { ...bareInput, ...styles.text } }}
          testID={partId(testID, 'text')}
          onChangeText={(typed) => {
            // A change event that repeats the current text must not bring up the suggestions, but
            // it is still passed on.
            if (typed !== text) setEntry('typing');
            props.onChangeText(typed);
          }}
          onKeyPress={({ nativeEvent }) => {
            // The key also leads to the next line, and to the next character that a composition offers.
            const { key, isComposing } = nativeEvent as typeof nativeEvent & { isComposing?: boolean };
            if (key === 'ArrowDown' && !isComposing && !inputProps?.multiline && !text.includes('\n')) onOpen?.();
          }}
          onBlur={(value) => {
            // Only typing can turn into leaving. Without the check, a blur of an idle field would
            // show suggestions for 400 ms.
            setEntry((last) => (last === 'typing' ? 'leaving' : last));
            inputProps?.onBlur?.(value);
          }}
        />
        {onOpen && (
          <ButtonBase
            aria-label="Show values"
            contextStyles={opener}
            disabled={disabled}
            onPress={onOpen}
            tabIndex={inputProps?.multiline ? undefined : tabKey.passedBy}
            testID={partId(testID, 'icon')}
          >
            <Glyph name="chevron-down" style={[styles.icon, { fontSize: 20 }]} />
          </ButtonBase>
        )}
      </View>
      {onOpen && entry !== 'idle' && (
        <Suggestions
          items={props.items}
          itemsResolver={props.itemsResolver}
          typed={text}
          styles={styles}
          onSelect={(item) => {
            // Hides the suggestions at once, also when a blur has already started the timer.
            setEntry('idle');
            props.onSelect(item);
          }}
        />
      )}
    </View>
  );
}

/**
 * Comes after the frame's own style and overrides its horizontal padding and gap, so the button
 * can reach the edge.
 */
const fillsHeight: ViewStyle = { flexGrow: 1, paddingHorizontal: 0, gap: 0 };
const inputBox: ViewStyle = { flex: 1, alignSelf: 'stretch' };
/**
 * The frame around the input draws the border, so the input must not add a second one.
 */
const bareInput: TextStyle = { flexGrow: 1, minHeight: 0, borderWidth: 0, paddingVertical: 0 };
const openerBox: ViewStyle = { alignSelf: 'stretch', width: 36 };
const opener = { container: openerBox, disabledContainer: openerBox };
