/*
 * Draws one record as an absolutely placed row: locked cells, with the select box and selection
 * mark, then the scrolling cells. The layout says which columns are locked, the viewport says
 * which scrolling ones are worth drawing now, and both kinds of cell are built by one helper.
 * Presses go through BaseListRow, which also tells the row whether it is pressed, so that the
 * locked part can take the same color as the rest.
 */
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { BaseListRow } from '@/components/platform/lists/BaseListRow';
import { browserStyle } from '@/device/browserStyle';
import type { Record } from '@/sdk';
import type { ColumnLayout, SizedColumn } from './ColumnLayout';
import { DataTableCell } from './DataTableCell';
import { ROW_HEIGHT } from './gridSizes';
import { LockedCells } from './LockedCells';
import { MultiSelectBox } from './MultiSelectBox';
import { tableLooks, zuTableGridStructure } from './tableLooks';
import type { TableRenderers } from './tableRenderers';
import type { TableViewport } from './TableViewport';

export interface SharedRowProps extends Pick<TableRenderers, 'renderTableCell'> {
  layout: ColumnLayout;
  viewport: TableViewport;
  /**
   * A record that is absent here counts as not selected, as does a missing map.
   */
  recordsSelectionState?: Readonly<{ [recordId: string]: boolean | undefined }>;
  /** Adds a column that shows which rows are selected. */
  multiSelectMode?: boolean;
  onPress?: (recordId: string) => void;
  onLongPress?: (recordId: string) => void;
}

interface Props extends SharedRowProps {
  record: Record;
  /**
   * Sets both the row's top, as a multiple of ROW_HEIGHT, and its stripe, so it must be the index
   * in the whole list and not among the drawn rows.
   */
  rowIndex: number;
  showLoadingPlaceholder: boolean;
}

/** Reads its own selection, so that selecting a record draws this row alone. */
export const DataTableRow = observer(function DataTableRow(props: Props) {
  const { record, rowIndex, layout, multiSelectMode, showLoadingPlaceholder, renderTableCell } = props;
  const { styles, rowColors, pressedColor } = tableLooks.get();
  const isRowSelected = props.recordsSelectionState?.[record.id] === true;
  // The colors repeat down the list: with two of them, row 5 takes index 1.
  const color = rowColors[rowIndex % rowColors.length];

  const cellsOf = (columns: SizedColumn[]) =>
    columns.map(({ column, width }) => (
      <DataTableCell
        key={column.propertyName}
        {...{ record, column, width, isRowSelected, showLoadingPlaceholder, renderTableCell }}
      />
    ));
  const lockedCells = cellsOf(layout.lockedColumns);
  // While the table is new or scrolls fast, this can leave out columns beyond the right edge; the
  // locked cells are drawn regardless.
  const scrollingCells = cellsOf(props.viewport.columnsToDraw());
  // Read here and not in the function below, because an observer tracks only what is read during
  // its own render, and that function is handed to BaseListRow to call.
  const { isPinned } = layout;

  return (
    <BaseListRow
      id={record.id}
      selected={isRowSelected}
      disabled={showLoadingPlaceholder}
      underlayColor={color}
      tapUnderlayColor={pressedColor}
      style={placed}
      top={rowIndex * ROW_HEIGHT}
      onPress={props.onPress}
      onLongPress={props.onLongPress}
    >
      {({ pressed }) => (
        <>
          {(lockedCells.length > 0 || multiSelectMode || isRowSelected) && (
            <LockedCells
              isPinned={isPinned}
              hasSeparator={lockedCells.length > 0}
              color={pressed ? pressedColor : color}
            >
              {multiSelectMode && (
                <MultiSelectBox
                  rowIndex={rowIndex}
                  isSelected={isRowSelected}
                  onPress={() => showLoadingPlaceholder || props.onPress?.(record.id)}
                />
              )}
              {lockedCells}
              {isRowSelected && <View style={styles.selectionMark} />}
            </LockedCells>
          )}
          {scrollingCells}
        </>
      )}
    </BaseListRow>
  );
});

// `contain` tells a browser that a row which comes or goes changes nothing around it.
const placed = [
  zuTableGridStructure().zuDataTableRow,
  { position: 'absolute', left: 0, right: 0, ...browserStyle({ contain: 'strict' }) } as const,
];
