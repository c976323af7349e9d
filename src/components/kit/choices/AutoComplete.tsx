import { type Ref, useId } from 'react';
import type { ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { useNextSubject } from '@/components/kit/contract/useNextSubject';
import { Glyph } from '@/components/kit/images/Glyph';
import { PickerField } from '@/components/kit/pickers/PickerField';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import type { TextFieldHandle, TextFieldProps } from '@/components/kit/text/TextField';
import { whenTyped } from '@/components/kit/text/whenTyped';
import type { ChoiceSource } from './Choice';
import { choiceStyles, type ChoiceStyles } from './choiceStyles';
import { ComboField } from './ComboField';
import type { Suggestion } from './Suggestion';
import { SuggestionMenu } from './SuggestionMenu';

export type AutoCompleteStyles = ChoiceStyles & { list: ViewStyle };

export interface AutoCompleteProps extends KitProps<AutoCompleteStyles>, ChoiceSource<Suggestion> {
  /** What the field shows. */
  text?: string;
  /** Whose value it is, such as a record's id. The list closes when another one comes. */
  subject?: string;
  /** The key of the item that is marked in the list. */
  selectedKey?: string;
  /** Stands first in the list and empties the field. */
  emptyItem?: Suggestion;
  /** Whether the list is open. */
  visible?: boolean;
  onSelect?: (item: Suggestion) => void;
  /** Makes the field a combo box, which takes typed text besides its list. */
  onChangeText?: (text: string) => void;
  /** Of a combo box: further properties of its text field, and the handle to it. */
  inputProps?: Omit<TextFieldProps, 'value' | 'onChangeText' | 'contextStyles' | 'ref'>;
  ref?: Ref<TextFieldHandle>;
  /** Names the field, and heads its list. */
  'aria-label'?: string;
}

/** A field whose value is picked from a list. Without `items` and `itemsResolver` it has no list and does not open. */
export function AutoComplete(props: AutoCompleteProps) {
  const { items, itemsResolver, emptyItem, subject, disabled, onChangeText, testID, 'aria-label': label } = props;
  const [text, setText] = useMirroredState(props.text ?? '', subject);
  const [selectedKey, setSelectedKey] = useMirroredState(props.selectedKey, subject);
  const [isOpen, setIsOpen] = useMirroredState(props.visible);
  useNextSubject(subject, () => setIsOpen(false));
  const styles = mergeStyles(defaults, props.contextStyles);
  const menuId = useId();
  const hasList = Boolean(items ?? itemsResolver);

  const open = () => setIsOpen(true);
  const select = (item: Suggestion) => {
    setText(item === emptyItem ? '' : item.text);
    setSelectedKey(item.key);
    setIsOpen(false);
    props.onSelect?.(item);
  };
  // A picked item's text would replace the item.
  const type = whenTyped(text, (typed) => {
    setText(typed);
    setSelectedKey(undefined);
    onChangeText?.(typed);
  });

  return (
    <>
      {onChangeText ? (
        <ComboField
          {...props}
          text={text}
          styles={styles}
          onChangeText={type}
          onSelect={select}
          onOpen={hasList ? open : undefined}
        />
      ) : (
        <PickerField
          role="combobox"
          aria-label={label}
          aria-expanded={Boolean(isOpen)}
          aria-controls={isOpen ? menuId : undefined}
          text={text}
          styles={disabled ? styles : { ...styles, disabledContainer: styles.container }}
          disabled={disabled || !hasList}
          onPress={open}
          testID={testID}
        >
          {hasList && <Glyph name="chevron-down" style={[styles.icon, mark]} testID={partId(testID, 'icon')} />}
        </PickerField>
      )}
      {isOpen && hasList && !disabled && (
        <SuggestionMenu
          id={menuId}
          items={items}
          itemsResolver={itemsResolver}
          emptyItem={emptyItem}
          title={label}
          selectedKey={selectedKey}
          styles={styles}
          onSelect={select}
          onClose={() => setIsOpen(false)}
          testID={partId(testID, 'modal')}
        />
      )}
    </>
  );
}

const mark = { fontSize: 20 };
const defaults: AutoCompleteStyles = { ...choiceStyles, icon: {}, list: {} };
