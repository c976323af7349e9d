/*
 * Listens for the keyboard and works out how much empty room a scroll view needs to lift its
 * focused field above it. The caller draws `room` as a view at the end of the content and calls
 * `showFocusedField` once that is laid out. The call made straight after setting the room may come
 * too early, while the content is still too short to scroll that far.
 */
import { type RefObject, useEffect, useState } from 'react';
import { Keyboard, type ScrollView, TextInput } from 'react-native';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

interface Area {
  scroller: RefObject<ScrollView | null>;
  offset: RefObject<number>;
  extraScrollHeight: number;
  isWanted: boolean;
}

/** The room that a scroll view needs below its content while the keyboard covers it. A browser needs none. */
export function useKeyboardRoom({ scroller, offset, extraScrollHeight, isWanted }: Area) {
  const [room, setRoom] = useState(0);

  // Gives nothing unless the keyboard has a position and the focused field lies inside this scroll
  // view, so an area without the field does not react.
  const frameWithFocus = () => {
    const frame = scroller.current?.getNativeScrollRef();
    const field = TextInput.State.currentlyFocusedInput();
    const keyboardTop = Keyboard.metrics()?.screenY;
    return frame && field && keyboardTop !== undefined && frame.contains(field)
      ? { frame, field, keyboardTop }
      : undefined;
  };

  const showFocusedField = useLatestCallback(() => {
    const found = frameWithFocus();
    if (!found) return;
    // Buttons may stand between the scroll view and the keyboard.
    const visibleBottom = Math.min(found.keyboardTop, found.frame.getBoundingClientRect().bottom);
    // With the field's bottom at 500, 35 to spare and the keyboard's top at 450, 85 are hidden,
    // and an offset of 120 becomes 205. A field that is not hidden stays where it is.
    const hidden = found.field.getBoundingClientRect().bottom + extraScrollHeight - visibleBottom;
    if (hidden > 0) scroller.current?.scrollTo({ y: offset.current + hidden });
  });

  const makeRoom = useLatestCallback(() => {
    const found = frameWithFocus();
    if (!found) return;
    // A scroll view that ends at 700 above a keyboard whose top is at 450 gets 250 + 35 = 285. One
    // that ends higher than the keyboard still gets the 35.
    setRoom(Math.max(0, found.frame.getBoundingClientRect().bottom - found.keyboardTop) + extraScrollHeight);
    showFocusedField();
  });

  useEffect(() => {
    if (!isWanted) return;
    const listeners = [
      Keyboard.addListener('keyboardDidShow', makeRoom),
      Keyboard.addListener('keyboardDidHide', () => setRoom(0)),
    ];
    return () => listeners.forEach((listener) => listener.remove());
  }, [isWanted, makeRoom]);

  return { room, showFocusedField };
}
