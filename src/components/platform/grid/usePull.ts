/*
 * Turns touches into a pull state and a request to refresh. The start of a touch is only noted;
 * when the finger has gone down far enough the handlers claim the gesture, and moves then update
 * status and distance until the limit is reached. Release ends the drag, and a change of
 * `isLoading` puts the display back to rest.
 */
import { useRef, useState } from 'react';
import type { GestureResponderEvent, GestureResponderHandlers } from 'react-native';
import type { ScrollStatus } from './PullToRefreshIndicator';

/** Less than this is an unsteady finger that means to tap or hold. */
const SLACK = 10;

export interface PullSettings {
  enabled?: boolean;
  isLoading?: boolean;
  /** Half of the way that the finger must go. */
  minPullDownDistance?: number;
  onRefresh?: () => void;
  onPullingDown?: (event: GestureResponderEvent, gesture: { dx: number; dy: number }) => void;
  onRelease?: () => void;
}

const AT_REST = { scrollStatus: 'NO_DISPLAY' as ScrollStatus, distance: 0 };

/** Follows a downward drag. One drag asks for one refresh. */
export function usePull(settings: PullSettings) {
  const { enabled = true, isLoading = false, minPullDownDistance = 54 } = settings;
  const [pull, setPull] = useState(AT_REST);
  const [isHeld, setIsHeld] = useState(false);
  // A ref, because the next move must see the start point and `hasAsked` at once, without waiting
  // for a render.
  const drag = useRef<{ x: number; y: number; hasAsked?: boolean }>(undefined);

  const [wasLoading, setWasLoading] = useState(isLoading);
  // Set while rendering, so React renders again before the old pull can be seen. The comparison
  // keeps this from looping.
  if (wasLoading !== isLoading) {
    setWasLoading(isLoading);
    setPull(AT_REST);
  }

  const downwardWayOf = ({ nativeEvent: { pageX, pageY, touches } }: GestureResponderEvent) => {
    if (!drag.current || touches.length > 1) return undefined;
    const way = { dx: pageX - drag.current.x, dy: pageY - drag.current.y };
    // Down must outweigh sideways: 30 across and 20 down is no pull, and neither is a way up.
    return way.dy > Math.abs(way.dx) ? way : undefined;
  };

  const move = (event: GestureResponderEvent) => {
    const way = downwardWayOf(event);
    if (!way || !drag.current) return;
    settings.onPullingDown?.(event, way);
    if (isLoading || drag.current.hasAsked) return;
    // With the default of 54 the finger must go 108 points.
    const isFarEnough = way.dy / 2 >= minPullDownDistance;
    const scrollStatus = isFarEnough ? 'EXCEEDED_MIN_PULL_DOWN_DISTANCE' : 'NOT_EXCEEDED_MIN_PULL_DOWN_DISTANCE';
    setPull({ scrollStatus, distance: way.dy });
    drag.current.hasAsked = isFarEnough;
    if (isFarEnough) settings.onRefresh?.();
  };

  const release = () => {
    settings.onRelease?.();
    setIsHeld(false);
    // After a request the status outlasts the finger, until `isLoading` changes or a new pull
    // replaces it.
    if (!drag.current?.hasAsked) setPull(AT_REST);
    drag.current = undefined;
  };

  const handlers: GestureResponderHandlers = {
    // A drag that began as scrolling stays scrolling, also when it reaches the top.
    onStartShouldSetResponderCapture: ({ nativeEvent: { pageX, pageY, touches } }) => {
      drag.current = enabled && touches.length <= 1 ? { x: pageX, y: pageY } : undefined;
      return false;
    },
    onMoveShouldSetResponderCapture: (event) => enabled && (downwardWayOf(event)?.dy ?? 0) >= SLACK,
    onResponderGrant: () => setIsHeld(true),
    onResponderMove: move,
    onResponderRelease: release,
    onResponderTerminate: release,
    onResponderTerminationRequest: () => false,
  };

  return { ...pull, isHeld, handlers };
}
