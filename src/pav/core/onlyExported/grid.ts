/*
 * Lays out a grid from columns and items, and handles hovering, selecting, sorting clicks and
 * column resizing. A cell is addressed by a row and a column index, from which the grid finds its
 * item and column; the cell cores then work on the props they are given. Selecting, sorting and
 * resizing are passed to the owner through callbacks. The hovered row and the progress of a drag
 * are state, returned by handlers as the part that changed.
 */
import type { CoreContext, CoreEvent, WithEvent } from '../context';
import { replaceAtIndex, safeGet } from '../utilities';
import { selectionManager } from '../logic/list';
import { LEAST_COLUMN_WIDTH } from './properties';

interface GridColumn {
  /** The path of the column's value in an item. */
  name?: string;
  /**
   * The header's text; without it the header shows `name`.
   */
  text?: string;
  width?: number;
  isCheckboxCell?: boolean;
  isValidationTickCell?: boolean;
}

/** Row 0 is the header. A column index counts the grid's own columns, which stand before the owner's. */
type Grid = CoreContext<
  {
    columns: readonly GridColumn[];
    items: readonly object[];
    showCheckboxes: boolean;
    showValidationTicks: boolean;
    /**
     * This and the two below are also asked about the header row, with an empty object, so they
     * must cope with missing fields.
     */
    getItemError(item: object): boolean;
    getItemSuccess(item: object): boolean;
    getItemWarning(item: object): boolean;
    onColumnsChange: (columns: GridColumn[]) => void;
    onScroll: (e?: CoreEvent) => void;
  },
  { hoveredRowIndex: number }
> & { columnIndex?: number; rowIndex?: number };

/**
 * Marks the absence of a row in the state, so that leaving or scrolling can clear the hover.
 */
const NO_ROW = -1;

/**
 * The order counts: checkboxes first, then ticks. Either can be absent, so the owner's first
 * column has index 0, 1 or 2.
 */
const fixedColumnsOf = ({ props }: Grid): GridColumn[] => [
  ...(props?.showCheckboxes ? [{ isCheckboxCell: true, width: 48 }] : []),
  ...(props?.showValidationTicks ? [{ isValidationTickCell: true, width: 8 }] : []),
];
const getFixedColumnCount = (context: Grid) => fixedColumnsOf(context).length;
const getColumns = (context: Grid) => [...fixedColumnsOf(context), ...(context.props?.columns ?? [])];
/**
 * An index past the end gives an empty column, which callers can read without a check.
 */
const getColumn = (context: Grid) => getColumns(context)[context.columnIndex ?? 0] ?? {};
/**
 * Row 1 is the first item. The header looks up index -1, finds nothing and gets an empty object,
 * as does a row past the end.
 */
const getItem = ({ props, rowIndex = 0 }: Grid) => props?.items?.[rowIndex - 1] ?? {};

/**
 * The shared selection functions are spread first, so a member below with the same name would
 * replace one of them.
 */
export const pavGridCore = {
  ...selectionManager,
  getColumns,
  getColumn,
  getColumnCount: (context: Grid) => getColumns(context).length,
  getColumnWidth: (context: Grid) => getColumn(context).width ?? 0,
  getFixedColumnCount,
  getItem,
  // `||` is needed rather than `??`: a length of 0 must also count as 1. An empty grid thus has
  // two rows, the header and one more.
  getRowCount: ({ props }: Grid) => (props?.items?.length || 1) + 1,
  getIsError: (context: Grid) => !!context.props?.getItemError?.(getItem(context)),
  getIsSuccess: (context: Grid) => !!context.props?.getItemSuccess?.(getItem(context)),
  getIsWarning: (context: Grid) => !!context.props?.getItemWarning?.(getItem(context)),
  // Without the first check, a cell with no row would equal the cleared hover, -1 to -1, and look
  // hovered.
  getIsHovered: ({ state, rowIndex = NO_ROW }: Grid) => rowIndex !== NO_ROW && rowIndex === state?.hoveredRowIndex,
  handleCellMouseMove: ({ rowIndex = NO_ROW }: Grid) => ({ hoveredRowIndex: rowIndex }),
  handleMouseLeave: () => ({ hoveredRowIndex: NO_ROW }),
  // The rows move under a resting pointer, so the remembered row may no longer be the one beneath
  // it.
  handleGridScroll({ props, e }: Grid & WithEvent) {
    props?.onScroll?.(e);
    return { hoveredRowIndex: NO_ROW };
  },
  handleColumnResize({ props, column = {}, index = 0 }: Grid & { column?: GridColumn; index?: number }) {
    // The index counts the grid's own columns, but the list told to the owner leaves them out.
    // With both shown, index 2 becomes 0.
    props?.onColumnsChange?.(replaceAtIndex(index - getFixedColumnCount({ props }), () => column, props.columns ?? []));
  },
  validate<Result>(context: Grid & { validator?: (cell: { column: GridColumn; item: object }) => Result }) {
    // The grid's own columns have no value to validate, so the validator is not called for them.
    if ((context.columnIndex ?? 0) < getFixedColumnCount(context)) return false;
    // A result of null or undefined becomes `false`; other results are returned as they are.
    return context.validator?.({ column: getColumn(context), item: getItem(context) }) ?? false;
  },
};

type Cell = CoreContext<{
  column: GridColumn;
  columnIndex: number;
  isError: boolean;
  isHovered: boolean;
  isSelected: boolean;
  isSuccess: boolean;
  isWarning: boolean;
  item: object;
  rowIndex: number;
  showCheckboxes: boolean;
  getText(item: object, column: GridColumn): unknown;
  onColumnResize: (column: GridColumn, columnIndex: number) => void;
  onMouseMove: (rowIndex: number) => void;
  onSelect(item: object): void;
  onToggle(item: object): void;
}>;

export const pavGridCellCore = {
  getIsHeader: ({ props }: Cell) => props?.rowIndex === 0,
  getIsCheckbox: ({ props }: Cell) => !!props?.column?.isCheckboxCell,
  getIsValidationTick: ({ props }: Cell) => !!props?.column?.isValidationTickCell,
};

export const pavGridCellBodyContentCore = {
  getClassMap: ({ props }: Cell) => ({
    'pav-grid-cell-body-content--active': !!props?.isSelected,
    'pav-grid-cell-body-content--error': !!props?.isError,
    'pav-grid-cell-body-content--has-checkboxes': !!props?.showCheckboxes,
    'pav-grid-cell-body-content--hover': !!props?.isHovered,
    'pav-grid-cell-body-content--success': !!props?.isSuccess,
    'pav-grid-cell-body-content--warning': !!props?.isWarning,
  }),
  getText({ props = {} }: Cell) {
    const { column = {}, item = {} } = props;
    // The owner's function replaces the lookup altogether. Otherwise the name is followed as a
    // path, 'maker.name' through two levels, with an empty text where it breaks off.
    return props.getText ? props.getText(item, column) : safeGet<unknown>('', column.name, item);
  },
  handleClick: selectAndToggle,
  handleMouseMove: ({ props }: Cell) => props?.onMouseMove?.(props.rowIndex ?? NO_ROW),
  handleResizeBarDrag: resizerDownTo(LEAST_COLUMN_WIDTH),
};

export const pavGridCellCheckboxContentCore = { handleClick: selectAndToggle };

export const pavGridCellValidationTickContentCore = {
  getClassMap: ({ props }: Cell) => ({
    'pav-grid-cell-validation-tick-content--error': !!props?.isError,
    'pav-grid-cell-validation-tick-content--success': !!props?.isSuccess,
    'pav-grid-cell-validation-tick-content--warning': !!props?.isWarning,
  }),
};

/** The grid does not sort: its owner does, and says by which column and which way. */
type HeaderCell = CoreContext<{
  column: GridColumn;
  getArrowDirection: (name: string) => string;
  getIsSortBy: (name: string) => boolean;
  onSelectAll: () => void;
  onSort: (name: string) => void;
}>;

const nameOf = ({ props }: HeaderCell) => props?.column?.name ?? '';
/**
 * Asks the owner by column name, so two columns with one name would both be marked.
 */
const getIsSortColumn = (context: HeaderCell) => !!context.props?.getIsSortBy?.(nameOf(context));

export const pavGridCellHeaderCheckboxContentCore = {
  handleClick: ({ props }: HeaderCell) => props?.onSelectAll?.(),
};

export const pavGridCellHeaderContentCore = {
  getIsSortColumn,
  getClassMap: (context: HeaderCell) => ({ 'pav-grid-cell-header-content--sort-column': getIsSortColumn(context) }),
  // The direction completes the icon's name; without the callback it ends at the hyphen.
  getSortIconIconName: (context: HeaderCell) => `arrow-${context.props?.getArrowDirection?.(nameOf(context)) ?? ''}`,
  getText: (context: HeaderCell) => context.props?.column?.text ?? nameOf(context),
  handleClick: (context: HeaderCell) => context.props?.onSort?.(nameOf(context)),
  handleResizeBarDrag: resizerDownTo(-Infinity),
};

/**
 * Both callbacks get the same item, the selection first. The cores above take this function while
 * the module loads, which works because a function declaration is hoisted.
 */
function selectAndToggle({ props }: Cell) {
  props?.onSelect?.(props.item ?? {});
  props?.onToggle?.(props.item ?? {});
}

/**
 * Called while the objects above are being built, so it must stay a function declaration: a
 * `const` down here would not be initialised yet. A least width of -Infinity leaves the sum as it
 * is.
 */
function resizerDownTo(leastWidth: number) {
  return ({ props, delta = 0 }: Cell & { delta?: number }) => {
    // A column without a width counts as 0. From 60 with a delta of -20, a least width of 48 gives
    // 48.
    const width = Math.max((props?.column?.width ?? 0) + delta, leastWidth);
    // The column is copied with its new width, and the index still counts the grid's own columns,
    // as `handleColumnResize` expects.
    props?.onColumnResize?.({ ...props.column, width }, props.columnIndex ?? 0);
  };
}

type ResizeBar = CoreContext<
  { isDisabled: boolean; onDrag: (delta: number) => void },
  { isDragging: boolean; previousX: number }
> &
  WithEvent<CoreEvent & { pageX: number }>;

/**
 * A drag runs from `startDragging` through calls of `handleDrag` to `stopDragging`. Each returned
 * part has to be merged into the state before the next call.
 */
export const pavResizeBarCore = {
  getClassMap: ({ props }: ResizeBar) => ({ 'pav-resize-bar--disabled': !!props?.isDisabled }),
  startDragging: ({ e }: ResizeBar) => ({ isDragging: true, previousX: e?.pageX ?? 0 }),
  handleDrag({ props, state, e }: ResizeBar) {
    // Comes before the check, so the default is prevented even when no drag is under way.
    e?.preventDefault();
    if (!state?.isDragging || !e) return {};
    // The distance since the last report, not since the start: moving from 30 to 25 to 22 tells -5
    // and then -3. The receiver adds each to the current width.
    props?.onDrag?.(e.pageX - (state.previousX ?? e.pageX));
    // If this were not stored, the next distance would include the part already told.
    return { previousX: e.pageX };
  },
  stopDragging: () => ({ isDragging: false, previousX: -1 }),
};
