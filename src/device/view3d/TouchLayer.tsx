import { useEffect, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { browserStyle } from '@/device/browserStyle';
import { followMouse } from './mouse';
import { Gestures } from './state/Gestures';
import type { ViewState } from './state/ViewState';

/** Lies over surface and marks, and takes every touch. */
export function TouchLayer({ view }: { view: ViewState }) {
  const [gestures] = useState(() => new Gestures(view));
  const layer = useRef<View>(null);
  const corner = useRef({ x: 0, y: 0 });

  useEffect(() => followMouse(layer.current, gestures), [gestures]);
  useEffect(() => () => gestures.end(), [gestures]);

  // A finger's `locationX` counts from whatever it came down on, which for a second one may be a button.
  const update = ({ nativeEvent }: GestureResponderEvent) =>
    gestures.update(
      nativeEvent.touches.map(({ pageX, pageY }) => ({ x: pageX - corner.current.x, y: pageY - corner.current.y })),
    );
  const grant = (event: GestureResponderEvent) => {
    const { pageX, pageY, locationX, locationY } = event.nativeEvent;
    corner.current = { x: pageX - locationX, y: pageY - locationY };
    update(event);
    // Keeps a native scroller around the view from taking the touch away.
    return true;
  };

  return (
    <View
      ref={layer}
      style={[StyleSheet.absoluteFill, keptFromBrowser]}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={grant}
      onResponderStart={update}
      onResponderMove={update}
      onResponderEnd={update}
      onResponderRelease={() => gestures.release()}
      onResponderTerminate={() => gestures.end()}
    />
  );
}

const keptFromBrowser = browserStyle({ touchAction: 'none', userSelect: 'none' });
