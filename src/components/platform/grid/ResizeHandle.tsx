/*
 * Lets a mouse resize a column by the edge of its heading. A press starts the resizing in the
 * layout, each move adds its difference, and letting go ends it. The ref holds the last position
 * and doubles as the sign that a drag is on.
 */
import { useRef } from 'react';
import { type PointerEvent, StyleSheet, View } from 'react-native';
import { plain } from '@/device/plain';
import type { ColumnLayout } from './ColumnLayout';

/** The right edge of a heading, which a mouse can drag. Fingers pinch instead. */
export function ResizeHandle({ layout, name }: { layout: ColumnLayout; name: string }) {
  const lastX = useRef<number>(undefined);

  // Takes only the mouse's main button. Capturing the pointer keeps the moves coming here when it
  // leaves the 8 pixel strip.
  const start = ({ nativeEvent, currentTarget }: PointerEvent) => {
    if (nativeEvent.pointerType !== 'mouse' || nativeEvent.button !== 0) return;
    currentTarget.setPointerCapture(nativeEvent.pointerId);
    lastX.current = nativeEvent.pageX;
    layout.startResizing(name);
  };
  // Passes steps, not totals: from 200 to 206 and then 203 it sends 6 and -3.
  const move = ({ nativeEvent }: PointerEvent) => {
    if (lastX.current === undefined) return;
    layout.resizeBy(nativeEvent.pageX - lastX.current);
    lastX.current = nativeEvent.pageX;
  };
  // Also runs on a cancel, and does nothing if no drag was started here.
  const end = () => {
    if (lastX.current !== undefined) layout.endResizing();
    lastX.current = undefined;
  };

  return (
    <View style={styles.edge} onPointerDown={start} onPointerMove={move} onPointerUp={end} onPointerCancel={end}>
      <plain.View style={styles.line} />
    </View>
  );
}

const styles = StyleSheet.create({
  edge: { position: 'absolute', top: 0, right: 0, bottom: 0, width: 8, ...({ cursor: 'col-resize' } as object) },
  line: { flex: 1, alignSelf: 'flex-end', width: 1, marginVertical: 12, backgroundColor: 'rgba(255, 255, 255, 0.45)' },
});
