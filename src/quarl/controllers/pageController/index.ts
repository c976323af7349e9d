import { clearGloballyBusy } from './clearGloballyBusy';
import { performActionWithConfirmation, performOpenViewWithConfirmation } from './confirmations';
import { fireSoftNavigation } from './fireSoftNavigation';
import { getAvailableExtendedActions } from './getAvailableExtendedActions';
import { logout } from './logout';
import { openView } from './openView';
import { performAction } from './performAction';
import { performCalculateStatistics } from './performCalculateStatistics';
import { performClientAction } from './performClientAction';
import { performClipboardCopy } from './performClipboardCopy';
import { performDefaultAction } from './performDefaultAction';
import { performOpenImage } from './performOpenImage';
import { performSearch } from './performSearch';
import { performSelect } from './performSelect';
import { performShowQuarlEditor } from './performShowQuarlEditor';
import { performWrite } from './performWrite';
import { performMoreRecords, performReadRecord, performRefreshList, performResetList, refreshDialog } from './reads';
import { saveScrollPosition } from './saveScrollPosition';
import { changeDefaultAction, getSelectionMode, setSelectionMode, toggleSelectionMode } from './selectionMode';
import { setGloballyBusy } from './setGloballyBusy';
import { toggleExpandCollapse } from './toggleExpandCollapse';
import { openReadMode, openWriteMode, toggleViewMode } from './viewModes';

/** What pages do to their dialogs and to the session. */
export const pageController = {
  setGloballyBusy,
  clearGloballyBusy,
  getSelectionMode,
  setSelectionMode,
  performClientAction,
  performShowQuarlEditor,
  performOpenImage,
  performClipboardCopy,
  fireSoftNavigation,
  refreshDialog,
  toggleViewMode,
  openReadMode,
  openWriteMode,
  performActionWithConfirmation,
  performAction,
  performDefaultAction,
  performWrite,
  performCancel: openReadMode,
  performMoreRecords,
  performReadRecord,
  performRefreshList,
  performResetList,
  performSearch,
  performCalculateStatistics,
  performSelect,
  logout,
  changeDefaultAction,
  getAvailableExtendedActions,
  toggleExpandCollapse,
  toggleSelectionMode,
  performOpenViewWithConfirmation,
  openView,
  saveScrollPosition,
};
