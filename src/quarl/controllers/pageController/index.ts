import {
  changeDefaultAction,
  getAvailableExtendedActions,
  getSelectionMode,
  setSelectionMode,
  toggleSelectionMode,
} from './selectionMode';
import {
  fireSoftNavigation,
  performAction,
  performActionWithConfirmation,
  performClientAction,
  performDefaultAction,
  performOpenImage,
  performShowQuarlEditor,
} from './actions';
import {
  performCalculateStatistics,
  performClipboardCopy,
  performMoreRecords,
  performRefreshList,
  performResetList,
  performSearch,
  saveScrollPosition,
} from './lists';
import { beginChoice } from './lostEdits';
import { performSelect } from './menuActions';
import { openReadMode, openWriteMode, performWrite, toggleViewMode } from './editing';
import { performReadRecord, refreshDialog } from './reading';
import { clearGloballyBusy, setGloballyBusy } from './requests';
import { logout } from './session';
import { openView, performOpenViewWithConfirmation, toggleExpandCollapse } from './views';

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
  beginChoice,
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
