import type { ReactNode } from 'react';
import type { SelectedRange, SelectedRecords } from '@/core/listHelper/ListSelection';
import type { AlignedGrid } from '@/core/stores/dialogs/FormDialogStore';
import type { Column, Record as DataRecord, Property, PropertyValue } from '@/sdk';
import type { ListProps } from './ListProps';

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
