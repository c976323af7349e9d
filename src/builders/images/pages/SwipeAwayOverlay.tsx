/*
 * Shows its children in a modal box and watches for a downward swipe on the area around and in it.
 */
import { useState, type ReactNode } from 'react';
import { KeyboardAvoidingView, PanResponder, View, type ViewStyle } from 'react-native';
import { looks } from '@/components/kit/styles/looks';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';

interface Props {
  label: string;
  style: ViewStyle;
  contentStyle: ViewStyle;
  onClose: () => void;
  children: ReactNode;
}

/**
 * The distance a finger must pass before its move counts as a swipe, so that taps still reach the
 * content.
 */
const SWIPE_START = 12;
/**
 * The distance down, at the release, that must be passed to close; exactly 100 is not enough.
 */
const SWIPE_LENGTH = 100;

/** A box over the dimmed page, clear of the keyboard, that a downward swipe or "back" closes. */
export function SwipeAwayOverlay({ label, style, contentStyle, onClose, children }: Props) {
  // The responder below is made once, so it needs a function that calls the newest `onClose`.
  const close = useLatestCallback(onClose);
  const [swipe] = useState(() =>
    PanResponder.create({
      // The move must go more down than sideways: 20 down and 5 across is taken, 20 down and 30
      // across is not.
      onMoveShouldSetPanResponder: (_, { dx, dy }) => dy > SWIPE_START && dy > Math.abs(dx),
      onPanResponderRelease: (_, { dy }) => dy > SWIPE_LENGTH && close(),
    }),
  );
  return (
    <ModalWindow label={label} onRequestClose={onClose}>
      <KeyboardAvoidingView behavior="padding" style={[{ flex: 1 }, looks.dimmed]}>
        <View {...swipe.panHandlers} style={style}>
          <View style={[looks.box, { maxHeight: '92%' }, contentStyle]}>{children}</View>
        </View>
      </KeyboardAvoidingView>
    </ModalWindow>
  );
}
