/*
 * Offers every item in a window and narrows them by a search once the list is long. A press on a
 * row goes through `pick` to `onSelect`, while Enter in the search field selects directly if
 * exactly one item fits. Nothing here closes the window after a selection: the owner must do so in
 * `onSelect`, as `AutoComplete` does. The search text lives here and starts empty with each mount.
 */
import { useState } from 'react';
import { ActivityIndicator, FlatList, KeyboardAvoidingView, StyleSheet, Text, View } from 'react-native';
import { ButtonBase } from '@/components/kit/buttons/ButtonBase';
import { Backdrop } from '@/components/kit/overlays/Backdrop';
import { looks } from '@/components/kit/styles/looks';
import { TextField } from '@/components/kit/text/TextField';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import type { AutoCompleteStyles } from './AutoComplete';
import type { ChoiceSource } from './Choice';
import { ChoiceRow } from './ChoiceRow';
import { matching } from './matching';
import type { Suggestion } from './Suggestion';
import { useChoices } from './useChoices';

interface Props extends ChoiceSource<Suggestion> {
  id: string;
  title?: string;
  emptyItem?: Suggestion;
  selectedKey?: string;
  styles: AutoCompleteStyles;
  onSelect: (item: Suggestion) => void;
  onClose: () => void;
  testID?: string;
}

/** The whole list in a window. A long one can be searched, and draws only the rows in view. */
export function SuggestionMenu({
  id,
  title,
  emptyItem,
  selectedKey,
  styles,
  onSelect,
  onClose,
  testID,
  ...source
}: Props) {
  const [search, setSearch] = useState('');
  const { items, pick } = useChoices(source, onClose);
  // Counts all the items, not the matches. Otherwise a search that narrowed 500 items to one would
  // remove its own search field.
  const isLong = (items?.length ?? 0) > longestPlainList;
  const found = items ? matching(items, search) : [];
  // The empty item is offered only before a search, since it matches none. It also waits for the
  // items, because a single row would keep the list from showing its spinner.
  const rows = items && emptyItem && !search ? [emptyItem, ...found] : found;
  /** A scanner's text and its Enter come before the matches are drawn. Whoever scans "P-3" does not mean "P-30". */
  const pickOnly = (typed: string) => {
    const isMeant = ({ text }: Suggestion) => typed.split(/\s+/).every((word) => hasWholeCode(text, word));
    // Searches anew with the text from the event, as `found` may still belong to an earlier one. A
    // second fit is enough to know that the choice is not clear, and then nothing is selected.
    const [only, another] = matching(items ?? [], typed).filter(isMeant);
    if (only && !another) onSelect(only);
  };
  return (
    <ModalWindow label="Choices" onRequestClose={onClose}>
      <Backdrop style={looks.dimmed} onPress={onClose} />
      <KeyboardAvoidingView behavior="padding" style={own.frame}>
        <View style={[own.box, isLong && own.steadyBox, styles.list]} testID={testID}>
          {title ? (
            <Text role="heading" style={own.title}>
              {title}
            </Text>
          ) : null}
          {isLong && (
            <TextField
              aria-label="Search"
              placeholder="Search"
              autoCorrect={false}
              value={search}
              contextStyles={{ container: own.search }}
              onChangeText={setSearch}
              onSubmitEditing={(_field, _input, event) => pickOnly(event?.nativeEvent.text ?? search)}
            />
          )}
          <FlatList
            role="menu"
            id={id}
            data={rows}
            initialNumToRender={20}
            keyboardShouldPersistTaps="handled"
            keyExtractor={(item, index) => `${index} ${item.key}`}
            renderItem={({ item }) => (
              <ChoiceRow
                item={item}
                styles={styles}
                selected={item.key === selectedKey}
                onPress={() => pick(() => onSelect(item))}
              />
            )}
            ListEmptyComponent={
              items ? (
                <Text style={own.note}>{search ? 'Nothing matches' : 'No values'}</Text>
              ) : (
                <ActivityIndicator aria-label="Loading" color="#004E72" style={own.spinner} />
              )
            }
          />
          <ButtonBase contextStyles={{ container: looks.cancelContainer }} onPress={onClose}>
            <Text style={looks.cancelText}>Cancel</Text>
          </ButtonBase>
        </View>
      </KeyboardAvoidingView>
    </ModalWindow>
  );
}

/** "P-3" is no part of "P-30", "P-3A", "P-3.1" and "VP-3". A word without digits may be any part. */
function hasWholeCode(text: string, word: string) {
  // `matching` has already found the word somewhere in the text, so nothing is left to check.
  if (!/\d/.test(word)) return true;
  // A word that starts with a digit may follow a letter but not another digit: "49" fits "T49",
  // not "149". One that starts otherwise may follow neither: "T-5" does not fit "FT-5".
  const before = /^\d/.test(word) ? '\\D' : '[^a-z\\d]';
  // Escaping takes a typed "." or "+" literally. The lookahead rejects a letter or digit that
  // follows at once or after one separator, so "P-3" still fits "P-3 spare" and a closing "P-3.".
  return new RegExp(`(^|${before})${word.replace(/\W/g, '\\$&')}(?![-./_]?[a-z\\d])`, 'i').test(text);
}

/**
 * Ten items are still drawn plainly; the eleventh brings the search field and the fixed height.
 */
const longestPlainList = 10;

/**
 * The frame covers the backdrop, and `box-none` lets taps beside the box through to it, which
 * closes the window. `maxHeight` still limits the steady box: in a frame 600 high it gets 510, not
 * 620.
 */
const own = StyleSheet.create({
  frame: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  box: { ...looks.box, width: 380, maxWidth: '90%', maxHeight: '85%' },
  // A box that shrank with the matches would move the search field under the user's fingers.
  steadyBox: { height: 620 },
  title: { padding: 16, paddingBottom: 12, fontSize: 18, fontWeight: '600', color: '#1c242c' },
  search: { marginHorizontal: 16, marginVertical: 8 },
  note: { padding: 24, fontSize: 16, textAlign: 'center', color: '#5B6670' },
  spinner: { margin: 24 },
});
