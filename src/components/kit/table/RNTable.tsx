import { type ComponentType, Fragment, memo, type ReactNode, useMemo } from 'react';
import { View, type ViewStyle } from 'react-native';
import type { KitProps } from '@/components/kit/contract';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { type ColumnWidths, useColumnWidths } from './useColumnWidths';

interface Styles {
  container: ViewStyle;
  row: ViewStyle;
  column: ViewStyle;
}

export interface RNTableProps extends Pick<KitProps<Styles>, 'contextStyles'> {
  /** A new list has the columns measured again. A row that is no list is a row of one cell. */
  rows?: readonly ReactNode[] | null;
  columnModel?: readonly { wrap?: boolean }[];
  style?: ViewStyle;
  rowStyle?: ViewStyle;
  cellStyle?: ViewStyle;
  /** Stands around the list of drawn rows, and may hold back those that nobody sees. */
  Rows?: ComponentType<{ children: ReactNode }>;
  /** What `Rows` holds back and still counts for the widths, row by row. It is drawn once, unseen. */
  measuredAhead?: readonly ReactNode[];
}

/** Each column is as wide as its widest cell. The last one, and those marked to wrap, share what is left. */
export function RNTable({
  rows,
  columnModel,
  contextStyles,
  style,
  rowStyle,
  cellStyle,
  Rows = Fragment,
  measuredAhead,
}: RNTableProps) {
  const { isMeasured, ...columnWidths } = useColumnWidths(rows);
  const { container, ...looks } = useMemo(() => {
    const styles = mergeStyles(defaults, contextStyles);
    const count = Math.max(0, ...(rows ?? []).map((row) => cellsOf(row).length));
    const wraps = Array.from({ length: count }, (_, index) => index === count - 1 || !!columnModel?.[index]?.wrap);
    return { container: styles.container, wraps, row: [styles.row, rowStyle], cell: [styles.column, cellStyle] };
  }, [rows, columnModel, contextStyles, rowStyle, cellStyle]);

  return (
    <View style={[container, style]}>
      <Rows>
        {rows?.map((row, index) => (
          <Row key={index} cells={row} {...looks} {...columnWidths} />
        ))}
      </Rows>
      {measuredAhead && !isMeasured && (
        <View aria-hidden style={unseen}>
          {measuredAhead.map((row, index) => (
            <Row key={index} cells={row} {...looks} {...columnWidths} />
          ))}
        </View>
      )}
    </View>
  );
}

interface RowProps extends ColumnWidths {
  cells: ReactNode;
  wraps: boolean[];
  row: (ViewStyle | undefined)[];
  cell: (ViewStyle | undefined)[];
}

const Row = memo(function Row({ cells, wraps, row, cell, widths, measurerOf }: RowProps) {
  // One long text must not push the other columns off the screen.
  const maxWidth = `${Math.max(30, 60 / wraps.filter((wrap) => !wrap).length)}%` as const;
  return (
    <View style={row}>
      {cellsOf(cells).map((content, index) =>
        wraps[index] ? (
          <View key={index} style={[cell, { flex: 1 }]}>
            {content}
          </View>
        ) : (
          <View key={index} {...measurerOf(index)} style={[cell, { minWidth: widths[index], maxWidth }]}>
            {content}
          </View>
        ),
      )}
    </View>
  );
});

const cellsOf = (row: ReactNode): ReactNode[] => (Array.isArray(row) ? row : [row]);

const unseen: ViewStyle = { height: 0, overflow: 'hidden' };

const defaults: Styles = { container: {}, row: { flexDirection: 'row' }, column: { justifyContent: 'center' } };
