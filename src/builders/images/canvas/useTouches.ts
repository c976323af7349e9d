/*
 * Turns the touch events of a view into one gesture at a time. The grant works out where the view
 * lies on the page and asks `begin` for a gesture; later touches go to its `move`, and release or
 * termination calls its `end`. All handlers share one ref, which is empty between gestures.
 */
import { useRef } from 'react';
import type { GestureResponderEvent, ViewProps } from 'react-native';
import type { Gesture } from './Gesture';
import type { Point } from './Mark';

/** The handlers by which a view keeps every touch for itself and tells a gesture of it, in its own coordinates. */
export function useTouches(begin: (fingers: Point[]) => Gesture | undefined): ViewProps {
  // A ref, because the handlers are made anew by each render while a gesture may go on across
  // several. `gesture` is missing where `begin` gave none, and then moves are ignored.
  const current = useRef<{ gesture?: Gesture; corner: Point }>(undefined);
  const follow = (event: GestureResponderEvent) =>
    current.current?.gesture?.move(fingersOf(event, current.current.corner));
  const end = () => {
    current.current?.gesture?.end();
    current.current = undefined;
  };
  return {
    onStartShouldSetResponder: () => true,
    // Refuses to hand the touch over when another view asks for it, such as a scroll view around
    // this one.
    onResponderTerminationRequest: () => false,
    onResponderGrant(event) {
      const { pageX, pageY, locationX, locationY } = event.nativeEvent;
      // A touch at 120 on the page and 100 in the view puts the corner at 20. It is worked out
      // once and serves the whole gesture.
      const corner = { x: pageX - locationX, y: pageY - locationY };
      current.current = { corner, gesture: begin(fingersOf(event, corner)) };
    },
    onResponderStart: follow,
    onResponderMove: follow,
    onResponderRelease: end,
    onResponderTerminate: end,
  };
}

/**
 * Takes two fingers at most. With the corner at 20, a finger at 150 on the page is at 130 in the
 * view.
 */
const fingersOf = ({ nativeEvent }: GestureResponderEvent, corner: Point) =>
  nativeEvent.touches.slice(0, 2).map(({ pageX, pageY }) => ({ x: pageX - corner.x, y: pageY - corner.y }));
