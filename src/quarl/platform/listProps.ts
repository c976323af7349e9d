import type { ReactNode } from 'react';
import type { PageCallbacks, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import type { SelectedRange, SelectedRecords } from '@/core/listHelper/selection';
import type { AlignedGrid } from '@/core/stores/dialogs/FormDialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ListPlace } from '@/core/stores/dialogs/ListPlace';
import type { SortValue } from '@/core/stores/dialogs/SortValue';
import type { UiStore } from '@/core/stores/UiStore';
import type { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type { Column, LargeProperty, Property, PropertyValue, Record as DataRecord, RecordDef } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

export type ClientType = 'MOBILE' | 'DESKTOP';
export type SortDirection = 'asc' | 'desc';

export interface ListAttributes {
  /** The variant to use when the orientation names none. */
  type?: string;
  portrait?: string;
  landscape?: string;
  noSearchSort?: boolean;
  initPageSize?: number;
  showVerticalScrollBar?: boolean;
  showHorizontalScrollBar?: boolean;
}

/** What the list node gives every variant. Callbacks and objects stay the same from one drawing to the next. */
export interface ListProps extends PlatformProps, ListAttributes {
  viewId?: string;
  orientation: 'PORTRAIT' | 'LANDSCAPE';
  /** The entries of the view's context menu; null when the view has no menu. */
  availableMenuItems: MenuSpec[] | null;
  /** The actions that the client performs by itself. */
  xMenu: readonly { id: string; isSelectMode?: boolean }[];
  enableMultiSelect: boolean;
  /** One observable record for the list's whole life: a row that reads its own id is the only one to draw again. */
  recordsSelectionState: Readonly<SelectedRecords>;
  isRecordSelected: (recordId: string) => boolean;
  /** A tap: opens the record, or toggles it in selection mode. */
  onChooseItem: (recordId: string, toggle?: boolean, clientType?: ClientType, modifiers?: TransitionModifiers) => void;
  /** A long press: selects the record, beside the others in selection mode. */
  onSelectItem: (recordId: string, keep?: boolean, clientType?: ClientType) => void;
  onChooseItems: (selection: SelectedRecords) => void;
  onChooseNone: () => void;
  /** Adds the records between the one selected last and the one at this position. */
  onSelectMultipleItems: (index: number) => void;
  onSelectRange: (range: SelectedRange) => void;
  /** Acts on the selected records. The entry's other members travel as the parameters of the action. */
  onMenuAction: (entry: { id?: string | null; modifiers?: TransitionModifiers }) => void;
  /** May be called at any time: during a query it is carried out afterwards, unless that query brought more rows. */
  onRequestMore: () => void;
  onRefresh: () => void;
  onSave: () => void;
  onSortColumn: (columnName: string, direction: SortDirection | null, keepOthers?: boolean) => void;
  getHeaderProps: (columnName: string) => {
    isColumnFiltered: boolean;
    sortDirection?: SortDirection;
    /** From 1; 0 for a column that does not sort. */
    sortOrder: number;
  };
  asyncDataCallback: (propertyName: string, recordId?: string) => Promise<LargeProperty>;
}

/** What every list component gets. */
export interface RecordListProps extends ListProps {
  /** A new list after each change, in which a record that has not changed is the same object. */
  records: readonly DataRecord[];
  keyExtractor: (record: DataRecord) => string;
  hasMoreRecords: boolean;
  place: ListPlace;
  /** A refresh runs that no timer has started. */
  isRefreshing: boolean;
  isRefreshTriggeredByTimer: boolean;
  /** The same observable record as `recordsSelectionState`; it holds the selected ids alone. */
  selectedRecords: Readonly<SelectedRecords>;
}

/** A list whose rows the document describes. */
export interface DefaultListProps extends RecordListProps {
  refreshInProgress: boolean;
  queryInProgress: boolean;
  doubleClickForDefaultAction: boolean;
  /** The rows can be edited in place. */
  holdsFields: boolean;
  /** The row's nodes, keyed by the record's id. */
  onRenderItem: (row: { item?: DataRecord }) => ReactNode;
}

/** A list that draws the view's columns by itself, as the compact list does. */
export interface ColumnListProps extends RecordListProps, PageCallbacks {
  dialogStore: ListDialogStore;
  uiStore: UiStore;
  columns: readonly Column[];
  fixedColumnCount?: number;
  recordDef: RecordDef;
  viewType: string;
}

export interface GridListProps extends ColumnListProps {
  /** Empty on platforms whose grid measures its own cells. */
  columnWidths: readonly { columnName: string; width: number; wordWrapEnabled: boolean }[];
  isColumnFiltered: (propertyName: string) => boolean;
  isSearchFormOpen: boolean;
  sortValues: readonly SortValue[];
  doubleClickForDefaultAction: boolean;
  isListInitialized: boolean;
  rowStyle: { verticalAlign: 'top'; alternatingBackgroundColors?: string; selectionBackgroundColor?: string };
}

/** One section of a form whose header, data and footer lists scroll together, and whose data is edited in place. */
export interface MaintainableListProps extends ListProps {
  records: readonly DataRecord[];
  hasMoreRecords: boolean;
  loadedZeroRecords: boolean;
  errorRecordIds: readonly string[];
  columns: readonly Column[];
  colIdPrefix: string;
  firstVisibleColumnIndex?: number;
  hiddenColumnIndices: number[];
  pinnedColumnIndices: number[];
  alignedGrids?: AlignedGrid;
  isDataViewStyle: boolean;
  isEditable: boolean;
  lastSection: boolean;
  spacerLines?: number;
  suppressHeading?: boolean;
  doubleClickForDefaultAction: boolean;
  selectedRecords: Readonly<SelectedRecords>;
  selectedRecordCount: number;
  lastRecordSelected?: string;
  selectedRange?: SelectedRange;
  /** This and the next look in the section that holds the selected range. */
  getProperty: (record: DataRecord, propertyName: string) => Property | undefined;
  getSelectedRecord: (recordId: string) => DataRecord | undefined;
  isLoading: () => boolean;
  /** A cell: the further members are the attributes of its property node. */
  onRenderItem: (cell: { item?: DataRecord } & Record<string, unknown>) => ReactNode;
  onPaste: (
    rows: readonly { id: string; properties: readonly { propName: string; value: PropertyValue }[] }[],
    clearsRange?: boolean,
  ) => void;
  onClearBusy: () => void;
  onClearErrors: () => void;
  onReFocus: () => void;
}
