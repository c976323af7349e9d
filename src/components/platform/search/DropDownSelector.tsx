/*
 * Draws a labelled field that opens a popup list of items. It keeps no state: presses on the field
 * and beside the popup are passed to the owner, who must change `isMenuVisible` in response. The
 * owner's functions also draw the items, so they can be of any type.
 */
import { observer } from 'mobx-react-lite';
import { Fragment, type ReactNode } from 'react';
import { Pressable, Text, View, type ViewStyle } from 'react-native';
import { PopupModal } from '@/components/platform/popups/PopupModal';
import { type DropDownSelectorStyles, getDropDownSelectorStyles } from './getDropDownSelectorStyles';

interface Props<Item> {
  labelText?: string;
  selectedItem?: Item;
  items: readonly Item[];
  /**
   * The drawn row has to report the choice itself, as nothing here listens for it.
   */
  onRenderItem: (item: Item) => ReactNode;
  /**
   * Gets undefined when nothing is selected.
   */
  onRenderSelectedItem?: (item: Item | undefined, style: ViewStyle) => ReactNode;
  onPressDropDown?: () => void;
  /**
   * Also called on "back", which `PopupModal` treats like a tap beside it.
   */
  onPressOverlay?: () => void;
  isMenuVisible?: boolean;
  contextStyles?: Partial<DropDownSelectorStyles>;
  style?: ViewStyle;
}

/** A field that shows one item and offers the others in a popup. Its owner decides when the popup is open. */
export const DropDownSelector = observer(function DropDownSelector<Item>(props: Props<Item>) {
  const { labelText, isMenuVisible = false, style = {} } = props;
  const styles = getDropDownSelectorStyles(props.contextStyles, style);
  // Items are keyed by their place, since their type promises no id.
  return (
    <View style={styles.container}>
      {labelText ? (
        <View style={styles.labelContainer}>
          <Text style={styles.labelText}>{`${labelText}:`}</Text>
        </View>
      ) : null}
      <Pressable
        role="button"
        aria-expanded={isMenuVisible}
        onPress={() => props.onPressDropDown?.()}
        style={({ pressed }) => [styles.inputContainer, pressed && { opacity: 0.5 }]}
      >
        {props.onRenderSelectedItem?.(props.selectedItem, style)}
        <Text aria-hidden style={styles.inputIcon}>
          ▼
        </Text>
      </Pressable>
      {isMenuVisible && (
        <PopupModal onPressOverlay={() => props.onPressOverlay?.()}>
          <View role="menu">
            {props.items.map((item, index) => (
              <Fragment key={index}>{props.onRenderItem(item)}</Fragment>
            ))}
          </View>
        </PopupModal>
      )}
    </View>
  );
});
