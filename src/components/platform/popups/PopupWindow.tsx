import type { ReactNode } from 'react';
import { type GestureResponderEvent, Modal, Pressable, StyleSheet, type ViewStyle } from 'react-native';

interface Props {
  isTransparent?: boolean;
  overlayStyle?: ViewStyle;
  onPressOverlay?: (event: GestureResponderEvent) => void;
  onRequestClose?: () => void;
  children: ReactNode;
}

/** A window above the page, whose overlay takes the taps that miss the content. */
export function PopupWindow({ isTransparent, overlayStyle, onPressOverlay, onRequestClose, children }: Props) {
  const backgroundColor = isTransparent ? 'transparent' : 'rgba(0,0,0,0.15)';
  return (
    <Modal transparent supportedOrientations={['portrait', 'landscape']} onRequestClose={() => onRequestClose?.()}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        testID="popup__overlay"
        style={[StyleSheet.absoluteFill, { backgroundColor, cursor: 'auto', outlineWidth: 0 }, overlayStyle]}
        onPress={onPressOverlay}
      />
      {children}
    </Modal>
  );
}
