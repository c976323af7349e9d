import { changeDefaultAction } from './actions/changeDefaultAction';
import { fireSoftNavigation } from './actions/fireSoftNavigation';
import { getAvailableExtendedActions } from './actions/getAvailableExtendedActions';
import { performAction } from './actions/performAction';
import { performActionWithConfirmation } from './actions/performActionWithConfirmation';
import { performClientAction } from './actions/performClientAction';
import { performDefaultAction } from './actions/performDefaultAction';
import { performOpenImage } from './actions/performOpenImage';
import { performShowQuarlEditor } from './actions/performShowQuarlEditor';
import { getSelectionMode } from './lists/getSelectionMode';
import { performCalculateStatistics } from './lists/performCalculateStatistics';
import { performClipboardCopy } from './lists/performClipboardCopy';
import { performMoreRecords } from './lists/performMoreRecords';
import { performRefreshList } from './lists/performRefreshList';
import { performResetList } from './lists/performResetList';
import { performSearch } from './lists/performSearch';
import { performSelect } from './lists/performSelect';
import { saveScrollPosition } from './lists/saveScrollPosition';
import { setSelectionMode } from './lists/setSelectionMode';
import { toggleSelectionMode } from './lists/toggleSelectionMode';
import { openReadMode } from './records/openReadMode';
import { openWriteMode } from './records/openWriteMode';
import { performReadRecord } from './records/performReadRecord';
import { performWrite } from './records/performWrite';
import { refreshDialog } from './records/refreshDialog';
import { toggleViewMode } from './records/toggleViewMode';
import { clearGloballyBusy } from './requests/clearGloballyBusy';
import { setGloballyBusy } from './requests/setGloballyBusy';
import { logout } from './session/logout';
import { openView } from './views/openView';
import { performOpenViewWithConfirmation } from './views/performOpenViewWithConfirmation';
import { toggleExpandCollapse } from './views/toggleExpandCollapse';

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
