/*
 * Shows a spinner until the items are there, then the menu. A press on a row passes through `pick`
 * to `choose`, which marks the item, locks the rows and, after a pause, closes the menu and
 * reports the pick. `DropDown` mounts this only while open, so each opening starts unlocked.
 */
import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  type GestureResponderEvent,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { partId } from '@/components/kit/contract/partId';
import { Modal } from '@/components/kit/overlays/Modal';
import { deviceInfo } from '@/device/deviceInfo';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { Choice, ChoiceSource } from './Choice';
import { ChoiceRow } from './ChoiceRow';
import type { ChoiceStyles } from './choiceStyles';
import { useChoices } from './useChoices';

export type DropDownStyles = ChoiceStyles &
  Record<'menu' | 'menuOverlay' | 'loadingContainer' | 'cancelContainer', ViewStyle> & { cancelText: TextStyle };

export interface DropDownMenuOptions extends ChoiceSource<Choice> {
  /** Stands above the items. */
  title?: string;
  /** Stands for no value. */
  emptyItem?: Choice;
  /**
   * Puts `emptyItem` before the others. It does not count towards `minCountForCancelButton`.
   */
  showEmptyItem?: boolean;
  /** A tap beside the menu closes it. */
  overlayClose?: boolean;
  /** A menu with more items than this gets a button to cancel. */
  minCountForCancelButton?: number;
  cancelButtonText?: string;
  testID?: string;
}

interface Props extends DropDownMenuOptions {
  id: string;
  styles: DropDownStyles;
  /**
   * Compared with each item's text, so items of the same text are all marked.
   */
  chosenText?: string;
  onMark: (item: Choice) => void;
  /** Comes after `onMark`, once the user has seen the mark. */
  onPick?: (item: Choice, event: GestureResponderEvent) => void;
  onClose: () => void;
}

export function DropDownMenu(props: Props) {
  const { styles, emptyItem = noValue, overlayClose = true, minCountForCancelButton = 15, testID } = props;
  // Never reset: the menu is about to close. It disables the rows and the tap beside the menu, but
  // not "Cancel".
  const [isPicked, setIsPicked] = useState(false);
  const close = useLatestCallback(props.onClose);
  const { items, pick } = useChoices(props, close);
  useEffect(() => {
    // The width at opening is the measure, and the height is ignored. From 400 by 800, a change to
    // 400 by 300 keeps the menu, and one to 800 by 400 closes it.
    const { width } = deviceInfo.windowSize();
    return deviceInfo.onWindowResize((window) => {
      if (window.width !== width) close();
    });
  }, [close]);

  const choose = (item: Choice, event: GestureResponderEvent) => {
    props.onMark(item);
    setIsPicked(true);
    // Never cancelled: the pick must reach the owner even if the menu goes first.
    setTimeout(() => {
      // Closing comes first, so the owner's handler may open something else without this menu
      // closing it afterwards.
      close();
      props.onPick?.(item, event);
    }, markMillis);
  };

  const { menuOverlay: overlay, cancelContainer, cancelText } = styles;
  // Only missing items mean loading. An empty array gets past this and draws a menu without item
  // rows.
  if (!items) {
    return (
      <Modal
        key="loading"
        visible
        contextStyles={{ overlay, modal: styles.loadingContainer }}
        onClose={close}
        testID={partId(testID, 'loading')}
      >
        <ActivityIndicator color="#000" />
      </Modal>
    );
  }
  // The key differs from the spinner's, so React mounts a new modal instead of turning one into
  // the other.
  return (
    <Modal
      key="menu"
      visible
      contextStyles={{ overlay, modal: styles.menu, cancelContainer, cancelText }}
      overlayClose={overlayClose && !isPicked}
      showCancel={items.length > minCountForCancelButton}
      cancelButtonText={props.cancelButtonText ?? 'Cancel'}
      onClose={close}
      testID={partId(testID, 'modal')}
    >
      {props.title ? (
        <Text role="heading" style={titleStyle}>
          {props.title}
        </Text>
      ) : null}
      <View role="menu" id={props.id}>
        {(props.showEmptyItem ? [emptyItem, ...items] : items).map((item, index) => (
          <ChoiceRow
            key={index}
            item={item}
            styles={styles}
            selected={item.text === props.chosenText}
            disabled={isPicked}
            onPress={(event) => pick(() => choose(item, event))}
          />
        ))}
      </View>
    </Modal>
  );
}

const titleStyle: TextStyle = { fontSize: 18, fontWeight: 'bold', padding: 16 };
/**
 * How long the mark stays in view before the menu closes, and so how late `onPick` comes.
 */
const markMillis = 250;
/**
 * Used when `showEmptyItem` is set without an `emptyItem`. Picking it reports this object and puts
 * its text into the field.
 */
const noValue: Choice = { data: { value: '' }, text: '(empty)' };
