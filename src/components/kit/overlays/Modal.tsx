/*
 * Shows a box over the screen and closes it on "back", on the cancel button or, if allowed, on a
 * tap beside it. The outer component holds whether it is open; the inner one exists only while it
 * is, and draws the window, backdrop and box. Layout events from the container and the box feed
 * the placement, whose style then positions the box.
 */
import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, View, type TextStyle, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { ButtonBase } from '@/components/kit/buttons/ButtonBase';
import type { KitProps } from '@/components/kit/contract';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { looks } from '@/components/kit/styles/looks';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { TextLabel } from '@/components/kit/text/TextLabel';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { Backdrop } from './Backdrop';
import { useBoxPlacement, type Placing } from './useBoxPlacement';

type Styles = Record<'overlay' | 'modal' | 'cancelContainer', ViewStyle> & { cancelText: TextStyle };

export interface ModalProps extends Omit<KitProps<Styles>, 'disabled'>, Placing {
  children: ReactNode;
  'aria-label'?: string;
  visible?: boolean;
  /** Leaves the screen behind the box undimmed. */
  transparent?: boolean;
  fullScreen?: boolean;
  /** A tap beside the box closes the modal. */
  overlayClose?: boolean;
  /** A button under a list of children. A single element gets none. */
  showCancel?: boolean;
  cancelButtonText?: string;
  /** The modal has closed itself. */
  onClose?: () => void;
}

/** A box in the middle of the screen, as large as its content. Content that does not fit scrolls. */
export function Modal({ visible, onClose, ...props }: ModalProps) {
  const [isOpen, setIsOpen] = useMirroredState(visible);
  // Closing unmounts the inner component, so the next opening measures and places its box afresh.
  if (!isOpen) return null;
  // The modal closes at once, even if the owner leaves `visible` at true.
  const close = () => {
    setIsOpen(false);
    onClose?.();
  };
  // `onClose` comes after the spread, so that whatever closes the box inside goes through `close`.
  return <OpenModal {...props} onClose={close} />;
}

function OpenModal(props: ModalProps) {
  const { children, transparent, fullScreen, overlayClose, showCancel, cancelButtonText, onClose, testID } = props;
  // `transparent` drops the default dimming, but not an overlay style of the caller. The backdrop
  // itself stays and still takes the taps.
  const styles = mergeStyles(transparent ? { ...defaults, overlay: {} } : defaults, props.contextStyles);
  const placement = useBoxPlacement(props);
  // Two children, as in a list, get the button even if one of them is false, since the array's
  // length counts. An empty list gets none, and a string counts unless it is empty.
  const hasCancel = showCancel && (Array.isArray(children) || typeof children === 'string') && children.length > 0;
  return (
    <ModalWindow label={props['aria-label'] ?? 'Choices'} onRequestClose={onClose}>
      <KeyboardAvoidingView behavior="padding" style={frame}>
        <SafeAreaView style={frame} testID={testID}>
          <View style={container} onLayout={placement.measureContainer}>
            <Backdrop style={styles.overlay} onPress={overlayClose ? onClose : undefined} />
            <View style={[styles.modal, fullScreen && wholeScreen, placement.style]} onLayout={placement.measureBox}>
              <ScrollView keyboardShouldPersistTaps="handled">{children}</ScrollView>
              {hasCancel && (
                <ButtonBase contextStyles={{ container: styles.cancelContainer }} onPress={onClose}>
                  <TextLabel contextStyles={{ text: styles.cancelText }}>{cancelButtonText}</TextLabel>
                </ButtonBase>
              )}
            </View>
          </View>
        </SafeAreaView>
      </KeyboardAvoidingView>
    </ModalWindow>
  );
}

const defaults: Styles = {
  overlay: looks.dimmed,
  modal: { ...looks.box, maxWidth: '100%', maxHeight: '100%' },
  cancelContainer: looks.cancelContainer,
  cancelText: looks.cancelText,
};
/**
 * Used by both outer wrappers: the chain of `flex` must not break, or the container would not fill
 * the window.
 */
const frame: ViewStyle = { flex: 1 };
/**
 * Lies inside the keyboard padding and the safe area, so the box is centred in the room that they
 * leave.
 */
const container: ViewStyle = { flex: 1, alignItems: 'center', justifyContent: 'center' };
/**
 * Applied after the modal style, so it wins over a caller's width, height and corners.
 */
const wholeScreen: ViewStyle = { width: '100%', height: '100%', borderRadius: 0 };
