import type { DialogOwner } from '@/core/utilities/UiValues';
import { formatGridData, getColumnSizes } from './cells';
import {
  clearRange,
  clearSelectedRecords,
  getSelectedAsArray,
  getSelectedRange,
  getSelectedRecords,
  initSelectedRecords,
  isSelected,
  selectionModes,
  selectRange,
  selectRecord,
  selectRecords,
  toggleSelectedRecord,
} from './selection';

const getDialogId = (dialogStore: DialogOwner) => dialogStore.dialog.id;

export const getKeyExtractor = <Id>(record: { id: Id }) => record.id;

export type { SelectedRecords, SelectionMode } from './selection';

export const listHelper = {
  ...selectionModes,
  clearRange,
  clearSelectedRecords,
  formatGridData,
  getColumnSizes,
  getDialogId,
  getKeyExtractor,
  getSelectedAsArray,
  getSelectedRange,
  getSelectedRecords,
  initSelectedRecords,
  isSelected,
  selectRange,
  selectRecord,
  selectRecords,
  toggleSelectedRecord,
};
