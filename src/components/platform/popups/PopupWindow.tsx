/*
 * Lays a pressable overlay and then the content into a `ModalWindow`. The order matters: the
 * content lies on top, so the overlay gets only the taps that it lets through.
 */
import type { ReactNode } from 'react';
import { type GestureResponderEvent, Pressable, StyleSheet, type ViewStyle } from 'react-native';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';

interface Props {
  label: string;
  isTransparent?: boolean;
  overlayStyle?: ViewStyle;
  onPressOverlay?: (event: GestureResponderEvent) => void;
  onRequestClose?: () => void;
  children: ReactNode;
}

/** A window above the page, whose overlay takes the taps that miss the content. */
export function PopupWindow({ label, isTransparent, overlayStyle, onPressOverlay, onRequestClose, children }: Props) {
  // Changes the colour alone; a transparent overlay still takes taps. `overlayStyle` is applied
  // later and can replace the colour.
  const backgroundColor = isTransparent ? 'transparent' : 'rgba(0,0,0,0.15)';
  return (
    <ModalWindow label={label} onRequestClose={onRequestClose}>
      <Pressable
        accessible={false}
        tabIndex={-1}
        testID="popup__overlay"
        style={[StyleSheet.absoluteFill, { backgroundColor, cursor: 'auto', outlineWidth: 0 }, overlayStyle]}
        onPress={onPressOverlay}
      />
      {children}
    </ModalWindow>
  );
}
