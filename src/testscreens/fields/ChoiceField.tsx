/*
 * Wraps DropDownSelector so that the owner keeps only the chosen item, while the open state and
 * the closing phase live here. A press on an item reports it first and then closes the list, which
 * stays visible with its items disabled for as long as the closing wait lasts.
 */
import { useState } from 'react';
import { Text } from 'react-native';
import { PLACEHOLDER_COLOR } from '@/components/kit';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { DropDownSelector } from '@/components/platform/search/DropDownSelector';
import { usePretendedWait } from '@/testscreens/shared/usePretendedWait';

interface Props<Item> {
  labelText: string;
  placeholder?: string;
  items: readonly Item[];
  selectedItem?: Item;
  textOf: (item: Item) => string;
  minItemWidth?: number;
  /** How long the list goes on showing a choice. It takes no press meanwhile. */
  closingMillis?: number;
  onChoose: (item: Item) => void;
}

/** A `DropDownSelector` that opens and closes its own list. */
export function ChoiceField<Item>(props: Props<Item>) {
  // What is left in selector, namely labelText, items and selectedItem, goes to DropDownSelector
  // unchanged.
  const { placeholder, textOf, minItemWidth = 250, closingMillis = 0, onChoose, ...selector } = props;
  const [isOpen, setIsOpen] = useState(false);
  // While the wait runs, a press on the field sets isOpen to false rather than true, so the list
  // cannot be reopened before it has closed.
  const [isSelectionDisabled, startClosing] = usePretendedWait(closingMillis);

  function choose(item: Item) {
    onChoose(item);
    // From here on the wait alone keeps the list visible.
    setIsOpen(false);
    startClosing();
  }

  return (
    <DropDownSelector
      {...selector}
      isMenuVisible={isOpen || isSelectionDisabled}
      onPressDropDown={() => setIsOpen(!isSelectionDisabled)}
      onPressOverlay={() => setIsOpen(false)}
      onRenderSelectedItem={(item) =>
        item === undefined ? <Text style={faint}>{placeholder}</Text> : <Text>{textOf(item)}</Text>
      }
      onRenderItem={(item) => (
        <ContextMenuItem
          text={textOf(item)}
          isSelected={item === selector.selectedItem}
          isDisabled={isSelectionDisabled}
          contextStyles={{ container: { minWidth: minItemWidth } }}
          onPress={() => choose(item)}
        />
      )}
    />
  );
}

const faint = { color: PLACEHOLDER_COLOR };
