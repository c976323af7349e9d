import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';

const DOUBLE_TAP_DELAY = 300;

export interface RowReports {
  onPress?: (row: { objectId: string }) => void;
  onLongPress?: (row: { objectId: string }) => void;
  /** When given, a tap is reported only once no second one has followed. */
  onDoublePress?: (row: { objectId: string }) => void;
  /** Called before every report of a tap or a long press. */
  onSelectionToggle?: (id: string) => void;
}

/**
 * Turns touches on rows into reports, through handlers that never change. Waiting taps are kept by id and for the
 * whole list, because a row may show another item, or be gone, before the wait is over.
 */
export function useRowTouches(reports: RowReports) {
  const latest = useRef(reports);
  useLayoutEffect(() => {
    latest.current = reports;
  });

  const [waiting] = useState(() => new Map<string, ReturnType<typeof setTimeout>>());
  useEffect(() => () => waiting.forEach((timer) => clearTimeout(timer)), [waiting]);

  return useMemo(() => {
    const report = (kind: 'onPress' | 'onLongPress', objectId: string) => {
      latest.current.onSelectionToggle?.(objectId);
      latest.current[kind]?.({ objectId });
    };
    const stopWaiting = (id: string) => {
      clearTimeout(waiting.get(id));
      return waiting.delete(id);
    };
    const onPress = (id: string) => {
      const { onDoublePress } = latest.current;
      if (!onDoublePress) return report('onPress', id);
      if (stopWaiting(id)) return onDoublePress({ objectId: id });
      const timer = setTimeout(() => {
        stopWaiting(id);
        report('onPress', id);
      }, DOUBLE_TAP_DELAY);
      waiting.set(id, timer);
    };
    return { onPress, onLongPress: (id: string) => report('onLongPress', id) };
  }, [waiting]);
}
