/*
 * Shows the chosen text in a field and mounts `DropDownMenu` while it is open. On a pick, the menu
 * first calls `onMark`, which changes the field's text, and after a pause `onClose` and then
 * `onPick`, which is the owner's `onChange`. Text and open state are held here, so a pick shows
 * even if the owner does not pass it back.
 */
import { useId } from 'react';
import type { GestureResponderEvent } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { PickerField } from '@/components/kit/pickers/PickerField';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { TextLabel } from '@/components/kit/text/TextLabel';
import type { Choice } from './Choice';
import { choiceStyles } from './choiceStyles';
import { DropDownMenu, type DropDownMenuOptions, type DropDownStyles } from './DropDownMenu';

export interface DropDownProps extends KitProps<DropDownStyles>, DropDownMenuOptions {
  /** The text of the chosen item. */
  text?: string;
  visible?: boolean;
  /**
   * Comes after the menu has been told to close, with the whole item including its `data`. Closing
   * without a pick does not call it.
   */
  onChange?: (item: Choice, event: GestureResponderEvent) => void;
  'aria-label'?: string;
}

export function DropDown({
  text = '',
  visible,
  onChange,
  contextStyles,
  disabled,
  'aria-label': label,
  ...options
}: DropDownProps) {
  // May become undefined, since a picked `Choice` need not have a text.
  const [chosenText, setChosenText] = useMirroredState<string | undefined>(text);
  const [isOpen, setIsOpen] = useMirroredState(visible);
  // Links the field to the menu for assistive technology; the field refers to it only while the
  // menu is there.
  const menuId = useId();
  const styles = mergeStyles(defaults, contextStyles);
  return (
    <>
      <PickerField
        role="combobox"
        aria-label={label}
        aria-expanded={Boolean(isOpen)}
        aria-controls={isOpen ? menuId : undefined}
        text={chosenText}
        styles={styles}
        disabled={disabled}
        onPress={() => setIsOpen(true)}
        testID={options.testID}
      >
        <TextLabel contextStyles={{ text: styles.icon }} testID={partId(options.testID, 'icon')}>
          ▼
        </TextLabel>
      </PickerField>
      {isOpen && (
        <DropDownMenu
          {...options}
          id={menuId}
          styles={styles}
          chosenText={chosenText}
          onMark={(item) => setChosenText(item.text)}
          onPick={onChange}
          onClose={() => setIsOpen(false)}
        />
      )}
    </>
  );
}

/**
 * Names every sub-style, if only as an empty object, so the menu can use each one without a check.
 */
const defaults: DropDownStyles = {
  ...choiceStyles,
  menu: { minWidth: 260, maxWidth: '90%', maxHeight: '85%' },
  menuOverlay: {},
  loadingContainer: { padding: 24 },
  cancelContainer: {},
  cancelText: {},
};
