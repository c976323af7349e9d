import { clearRange } from './clearRange';
import { clearSelectedRecords } from './clearSelectedRecords';
import { formatGridData } from './formatGridData';
import { getColumnSizes } from './getColumnSizes';
import { getDialogId } from './getDialogId';
import { getKeyExtractor } from './getKeyExtractor';
import { getSelectedAsArray } from './getSelectedAsArray';
import { getSelectedRange } from './getSelectedRange';
import { getSelectedRecords } from './getSelectedRecords';
import { initSelectedRecords } from './initSelectedRecords';
import { isSelected } from './isSelected';
import { selectionModes } from './ListSelection';
import { selectRange } from './selectRange';
import { selectRecord } from './selectRecord';
import { selectRecords } from './selectRecords';
import { toggleSelectedRecord } from './toggleSelectedRecord';

export type { SelectedRange, SelectedRecords, SelectionMode } from './ListSelection';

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
