/*
 * Keeps a panel of choices mounted for as long as it can be seen. The outer component stretches
 * the owner's `isOpen` into a longer-lived `isThere`; the inner one runs the slide and reports its
 * end through `onGone`, which takes the window away.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, useWindowDimensions, View } from 'react-native';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { ModalWindow } from '@/device/modalWindow/ModalWindow';
import { PANEL_DURATION } from '../../core/animation';
import { AnimatedFlag, hasNativeDriver } from '../base/motion';
import { clipped, type Styled } from '../base/styling';

interface Props extends Styled {
  children: ReactNode;
  isOpen: boolean;
  onRequestClose: () => void;
}

/** A transparent window over the whole app that slides in from below, and is there until it has slid out again. */
export function SlidingWindow(props: Props) {
  const [isThere, setIsThere] = useState(false);
  // Set while rendering, so that React renders again at once with the window in it; `!isThere`
  // keeps this from looping.
  if (props.isOpen && !isThere) setIsThere(true);
  return isThere && <ShownWindow {...props} onGone={() => setIsThere(false)} />;
}

function ShownWindow({ children, isOpen, onGone, onRequestClose, style }: Props & { onGone: () => void }) {
  const { height } = useWindowDimensions();
  // Starts at false although the window mounts open; otherwise the first slide would have no
  // distance to cover.
  const [rise] = useState(
    () => new AnimatedFlag(false, { duration: PANEL_DURATION, useNativeDriver: hasNativeDriver }),
  );
  // Just a closing run gets `onGone`, as an opening one must not end in an unmount.
  useEffect(() => rise.follow(isOpen, isOpen ? undefined : onGone), [rise, isOpen, onGone]);
  useEffect(() => layoutHold.take(), []);
  return (
    <ModalWindow label="Choices" hardwareAccelerated onRequestClose={onRequestClose}>
      <View style={[filling, clipped]}>
        <Animated.View
          pointerEvents={isOpen ? 'auto' : 'none'}
          style={[filling, style, { transform: [{ translateY: rise.between(height, 0) }] }]}
        >
          {children}
        </Animated.View>
      </View>
    </ModalWindow>
  );
}

const filling = { flex: 1 };
