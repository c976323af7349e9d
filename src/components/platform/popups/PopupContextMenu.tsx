/*
 * Opens a menu in a window above the page, either from its trigger or through the `show` of its
 * ref handle. Opening sets `isOpen`; an effect then measures the trigger, and `getPlace` turns the
 * measured rectangle into the menu's position. `OpenMenu` draws the rows and gives them `close`
 * and the press listener through `OpenMenuContext`. Every way of closing ends in the same `close`,
 * which also tells the owner.
 */
import { observer } from 'mobx-react-lite';
import {
  Children,
  cloneElement,
  Fragment,
  isValidElement,
  type ReactElement,
  type ReactNode,
  type Ref,
  useEffect,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import {
  type LayoutRectangle,
  Pressable,
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  View,
  type ViewStyle,
} from 'react-native';
import { type EdgeInsets, useSafeAreaInsets } from 'react-native-safe-area-context';
import { ThemedButton, type ThemedButtonProps } from '@/components/platform/buttons/ThemedButton';
import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { plain } from '@/device/plain';
import { OpenMenuContext } from './OpenMenuContext';
import { placeMenu } from './placeMenu';
import { PopupWindow } from './PopupWindow';

export interface PopupContextMenuHandle {
  show(): void;
}

interface Props {
  ref?: Ref<PopupContextMenuHandle>;
  children?: ReactNode;
  /** Stands in the menu's place and opens it. Without one the menu takes no room and opens mid-screen. */
  TriggerComponent?: ReactElement;
  /** The name in words of a trigger that shows only a sign. */
  triggerLabel?: string;
  isTransparent?: boolean;
  isFullScreen?: boolean;
  /**
   * Share of both width and height, used with `isFullScreen` alone: 0.9 gives 90% each way. Left
   * out, it counts as 1.
   */
  fullScreenRatio?: number;
  contextStyles?: { container?: ViewStyle; overlay?: ViewStyle };
  style?: ViewStyle;
  /** Gets the properties of the pressed row, after the row's own press. */
  onMenuItemPress?: (item: object) => void;
  /**
   * Called on closing; after a choice it comes before the row's own handler.
   */
  onMenuHidden?: () => void;
}

/** A menu that closes by itself: on a choice, on a tap beside it, and on "back". */
export function PopupContextMenu({ ref, TriggerComponent, triggerLabel, style, onMenuHidden, ...menu }: Props) {
  const [isOpen, setIsOpen] = useState(false);
  const [anchor, setAnchor] = useState<LayoutRectangle>();
  const trigger = useRef<View>(null);
  const window = useWindowDimensions();

  // `Children.toArray` drops null, undefined and booleans, so a menu whose rows are all switched
  // off does not open as an empty box.
  const show = () => setIsOpen(Children.toArray(menu.children).length > 0);
  const close = () => {
    setIsOpen(false);
    onMenuHidden?.();
  };
  useImperativeHandle(ref, () => ({ show }));

  // The trigger can move between openings, so it is measured anew on each one and again when the
  // window changes size. Closing forgets the old rectangle, or the next opening would first appear
  // in the old place.
  useEffect(() => {
    if (isOpen) trigger.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
    else setAnchor(undefined);
  }, [isOpen, window]);

  // Full screen wins over a trigger. With a trigger, the menu stays invisible until the
  // measurement arrives, since it would otherwise flash mid-screen and then jump.
  const getPlace = (insets: EdgeInsets): ViewStyle => {
    const share = `${(menu.fullScreenRatio ?? 1) * 100}%` as const;
    if (menu.isFullScreen) return { width: share, height: share };
    if (!TriggerComponent) return { maxWidth: '85%', maxHeight: '80%' };
    return anchor ? { position: 'absolute', ...placeMenu(anchor, window, insets) } : { opacity: 0 };
  };

  // `collapsable={false}` keeps the native view on Android, where a view that only does layout may
  // be dropped and could not be measured.
  return (
    <>
      {TriggerComponent && (
        <View ref={trigger} collapsable={false} style={[style, menu.contextStyles?.container]}>
          <Trigger element={TriggerComponent} label={triggerLabel} onPress={show} />
        </View>
      )}
      {isOpen && <OpenMenu {...menu} getPlace={getPlace} onClose={close} />}
    </>
  );
}

function Trigger({ element, label, onPress }: { element: ReactElement; label?: string; onPress: () => void }) {
  // A button would keep the tap from anything wrapped around it.
  if (isValidElement<ThemedButtonProps>(element) && element.type === ThemedButton) {
    // `cloneElement` replaces the button's own `onPress`, so it is called by hand here, before the
    // menu opens.
    const pressBoth = (button: ThemedButtonProps) => {
      element.props.onPress?.(button);
      onPress();
    };
    return cloneElement(element, { onPress: pressBoth });
  }
  // The element inside takes no touches, so even a pressable one leaves the tap to this wrapper.
  return (
    <plain.Pressable role="button" aria-label={label} onPress={onPress} style={styles.trigger}>
      <plain.View style={styles.untouchable}>{element}</plain.View>
    </plain.Pressable>
  );
}

type OpenMenuProps = Pick<Props, 'children' | 'isTransparent' | 'contextStyles' | 'onMenuItemPress'> & {
  /**
   * A function, because the insets are read in `OpenMenu`.
   */
  getPlace: (insets: EdgeInsets) => ViewStyle;
  onClose: () => void;
};

/** Neither the ids nor the texts of a menu's rows need be unique. */
const keyedByPlace = (row: ReactNode, place: number) => <Fragment key={place}>{row}</Fragment>;

const OpenMenu = observer(function OpenMenu(props: OpenMenuProps) {
  const { children, isTransparent, contextStyles, getPlace, onClose, onMenuItemPress } = props;
  const insets = useSafeAreaInsets();
  const backgroundColor = rootStore.themeStore.getSanitizedTheme().menuBackgroundColor;
  // The padding keeps a centred menu clear of notch and system bars. An absolutely placed menu
  // ignores it, which is why `getPlace` needs the insets too. Taps on a heading or between rows
  // fall to the pressable around them and close the menu.
  return (
    <PopupWindow
      label={serviceFactory.lang.controls.choices}
      isTransparent={isTransparent}
      overlayStyle={contextStyles?.overlay}
      onPressOverlay={onClose}
      onRequestClose={onClose}
    >
      <View style={[styles.layer, { paddingTop: insets.top, paddingBottom: insets.bottom }]}>
        <View style={[styles.menu, { backgroundColor }, getPlace(insets)]}>
          <ScrollView keyboardShouldPersistTaps="handled">
            <Pressable role="menu" accessible={false} tabIndex={-1} style={styles.rows} onPress={onClose}>
              <OpenMenuContext value={{ close: onClose, onMenuItemPress }}>
                {Children.map(children, keyedByPlace)}
              </OpenMenuContext>
            </Pressable>
          </ScrollView>
        </View>
      </View>
    </PopupWindow>
  );
});

/**
 * `box-none` lets a tap beside the menu pass through the layer to the overlay behind it.
 */
const styles = StyleSheet.create({
  trigger: { flexGrow: 1, justifyContent: 'center' },
  untouchable: { pointerEvents: 'none' },
  layer: { flex: 1, alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
  menu: { borderRadius: 8, overflow: 'hidden', boxShadow: '0 4px 16px rgba(0,0,0,0.3)' },
  rows: { paddingVertical: 4, outlineWidth: 0 },
});
