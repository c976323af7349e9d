/*
 * Draws one row of the sort order: a drop-down for the column, then a button for the direction and
 * one for removal, each only if its handler is given. The row keeps no state. Its parent decides
 * through `isOpen` whether the menu shows, and learns of presses through the callbacks.
 */
import { Text, View } from 'react-native';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { SortTerm } from '@/quarl/platform/searchProps';
import { DropDownSelector } from './DropDownSelector';
import type { SearchSortFormStyles } from './getSearchSortFormStyles';

interface Props {
  /**
   * `name` decides which choice is marked as selected; `label` is only shown and read out.
   */
  term: SortTerm;
  choices: readonly SortTerm[];
  isOpen: boolean;
  /**
   * Called with true by a press on the drop-down, and with false by a press beside the menu or on
   * an item.
   */
  onOpenChange: (isOpen: boolean) => void;
  onChoose: (choice: SortTerm) => void;
  /** The control that adds a term has neither. */
  onReverse?: () => void;
  onRemove?: () => void;
  styles: SearchSortFormStyles;
}

/** One term of the sort order: its column, its direction, and the way to drop it. */
export function SortControl({ term, choices, isOpen, onOpenChange, onChoose, onReverse, onRemove, styles }: Props) {
  // The term's label goes into the accessible names of both buttons, as in `A, ascending`, so that
  // the buttons of different rows can be told apart. The name tells the direction in force, not
  // the one that a press would bring.
  const { searchSort, formatString } = serviceFactory.lang;
  return (
    <View style={[styles.sortControlContainer, styles.sortControlRow1]}>
      <DropDownSelector
        style={styles.dropdownContainer}
        items={choices}
        selectedItem={term}
        isMenuVisible={isOpen}
        onPressDropDown={() => onOpenChange(true)}
        onPressOverlay={() => onOpenChange(false)}
        onRenderSelectedItem={() => <Text style={styles.dropdownText}>{term.label}</Text>}
        onRenderItem={(choice) => (
          <ContextMenuItem
            text={choice.label}
            isSelected={choice.name === term.name}
            onPress={() => {
              // Closing does not depend on what was chosen: an item that changes nothing, such as
              // the placeholder, closes the menu too.
              onOpenChange(false);
              onChoose(choice);
            }}
          />
        )}
      />
      {onReverse && (
        <ThemedButton
          iconCls={term.isAscending ? 'arrow-up' : 'arrow-down'}
          aria-label={formatString(term.isAscending ? searchSort.ascending : searchSort.descending, term.label)}
          contextStyles={{ button: styles.sortIconContainer, icon: styles.sortIcon }}
          onPress={onReverse}
        />
      )}
      {onRemove && (
        <ThemedButton
          iconCls="delete"
          aria-label={formatString(searchSort.removeTerm, term.label)}
          contextStyles={{ button: styles.removeIconContainer, icon: styles.removeIcon }}
          onPress={onRemove}
        />
      )}
    </View>
  );
}
