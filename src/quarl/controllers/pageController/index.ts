import { changeDefaultAction } from './changeDefaultAction';
import { clearGloballyBusy } from './clearGloballyBusy';
import { fireSoftNavigation } from './fireSoftNavigation';
import { getAvailableExtendedActions } from './getAvailableExtendedActions';
import { getSelectionMode } from './getSelectionMode';
import { logout } from './logout';
import { openReadMode } from './openReadMode';
import { openView } from './openView';
import { openWriteMode } from './openWriteMode';
import { performAction } from './performAction';
import { performActionWithConfirmation } from './performActionWithConfirmation';
import { performCalculateStatistics } from './performCalculateStatistics';
import { performClientAction } from './performClientAction';
import { performClipboardCopy } from './performClipboardCopy';
import { performDefaultAction } from './performDefaultAction';
import { performMoreRecords } from './performMoreRecords';
import { performOpenImage } from './performOpenImage';
import { performOpenViewWithConfirmation } from './performOpenViewWithConfirmation';
import { performReadRecord } from './performReadRecord';
import { performRefreshList } from './performRefreshList';
import { performResetList } from './performResetList';
import { performSearch } from './performSearch';
import { performSelect } from './performSelect';
import { performShowQuarlEditor } from './performShowQuarlEditor';
import { performWrite } from './performWrite';
import { refreshDialog } from './refreshDialog';
import { saveScrollPosition } from './saveScrollPosition';
import { setGloballyBusy } from './setGloballyBusy';
import { setSelectionMode } from './setSelectionMode';
import { toggleExpandCollapse } from './toggleExpandCollapse';
import { toggleSelectionMode } from './toggleSelectionMode';
import { toggleViewMode } from './toggleViewMode';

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
