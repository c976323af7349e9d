import { useCallback, useLayoutEffect, useState } from 'react';
import { type LayoutChangeEvent, useWindowDimensions, type View } from 'react-native';

export interface ColumnWidths {
  /** By column: the least width of its cells. */
  widths: readonly number[];
  /** The properties that have a cell of that column measured. */
  measurerOf: (column: number) => { ref: (cell: View | null) => void; onLayout: (event: LayoutChangeEvent) => void };
}

const unmeasured: readonly number[] = [];

/**
 * The widest cell of each column. The cells are measured where they stand, before the first picture, so none is drawn
 * twice and none loses the focus. A cell that appears or grows later widens its column.
 */
export function useColumnWidths(rows: unknown): ColumnWidths & { isMeasured: boolean } {
  const { width: windowWidth, fontScale } = useWindowDimensions();
  const [cells] = useState(() => new Map<object, [column: number, cell: View]>());
  const [measured, setMeasured] = useState({ rows, windowWidth, fontScale, widths: unmeasured });
  if (measured.rows !== rows || measured.windowWidth !== windowWidth || measured.fontScale !== fontScale)
    setMeasured({ rows, windowWidth, fontScale, widths: unmeasured });

  const widen = useCallback((column: number, width: number) => {
    setMeasured((last) => {
      if (!(Math.floor(width) > (last.widths[column] ?? 0))) return last;
      // Sizes come rounded: the extra point keeps the widest cell from standing out by a fraction.
      return { ...last, widths: Object.assign([...last.widths], { [column]: Math.ceil(width) + 1 }) };
    });
  }, []);

  useLayoutEffect(() => {
    if (measured.widths === unmeasured) for (const [column, cell] of cells.values()) widen(column, cell.offsetWidth);
  }, [measured, cells, widen]);

  const measurerOf = useCallback<ColumnWidths['measurerOf']>(
    (column) => {
      const measurer = {
        ref(cell: View | null) {
          if (cell) cells.set(measurer, [column, cell]);
          else cells.delete(measurer);
        },
        onLayout: ({ nativeEvent }: LayoutChangeEvent) => widen(column, nativeEvent.layout.width),
      };
      return measurer;
    },
    [cells, widen],
  );

  return { widths: measured.widths, isMeasured: measured.widths !== unmeasured, measurerOf };
}
