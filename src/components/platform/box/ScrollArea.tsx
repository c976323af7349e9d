/*
 * Wraps the platform's scroll view and connects two helpers to it. Layout, a new content size and
 * scrolling each make `nearWindow` check again, and `useKeyboardRoom` says how high an empty view
 * below the content must be. That view's own layout then calls for the focused field, as the
 * content is long enough to scroll there only from that moment.
 */
import { type Ref, useImperativeHandle, useRef } from 'react';
import { ScrollView, type ScrollViewProps, View } from 'react-native';
import { CanDrawLater, nearWindow } from '@/components/platform/nearWindow/nearWindow';
import { useKeyboardRoom } from './useKeyboardRoom';

interface Props extends ScrollViewProps {
  ref?: Ref<ScrollView | null>;
  keyboardAvoid?: boolean;
  /** The distance kept between the focused field and the keyboard. */
  extraScrollHeight?: number;
}

/** The scroll view for whatever a document draws: far parts wait, and the focused field stays above the keyboard. */
export function ScrollArea({ ref, keyboardAvoid = true, extraScrollHeight = 35, onScroll, children, ...props }: Props) {
  const scroller = useRef<ScrollView>(null);
  // A ref, as it changes with each scroll event and nothing that is drawn depends on it.
  const offset = useRef(0);
  // The keyboard's helper needs the scroll view even if the caller passes no `ref`, so this
  // component holds its own and shares it.
  useImperativeHandle(ref, () => scroller.current!);
  const keyboard = useKeyboardRoom({
    scroller,
    offset,
    extraScrollHeight,
    isWanted: keyboardAvoid && !props.horizontal,
  });

  // The order of the props matters: the caller's override those above them and are overridden by
  // those below. Its `onScroll` is taken out beforehand and called by hand.
  return (
    <ScrollView
      keyboardShouldPersistTaps={keyboardAvoid ? 'always' : undefined}
      nestedScrollEnabled
      {...props}
      ref={scroller}
      scrollEventThrottle={16}
      onLayout={nearWindow.check}
      onContentSizeChange={nearWindow.check}
      onScroll={(event) => {
        offset.current = event.nativeEvent.contentOffset.y;
        nearWindow.check();
        onScroll?.(event);
      }}
    >
      {props.horizontal ? children : <CanDrawLater value>{children}</CanDrawLater>}
      {keyboard.room > 0 && <View style={{ height: keyboard.room }} onLayout={keyboard.showFocusedField} />}
    </ScrollView>
  );
}
