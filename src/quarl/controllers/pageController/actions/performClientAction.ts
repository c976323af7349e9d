import { serviceFactory } from '@/core/services/serviceFactory';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { performCalculateStatistics } from '@/quarl/controllers/pageController/lists/performCalculateStatistics';
import { performClipboardCopy } from '@/quarl/controllers/pageController/lists/performClipboardCopy';
import { performSearch } from '@/quarl/controllers/pageController/lists/performSearch';
import { performSelect } from '@/quarl/controllers/pageController/lists/performSelect';
import { toggleSelectionMode } from '@/quarl/controllers/pageController/lists/toggleSelectionMode';
import { openReadMode } from '@/quarl/controllers/pageController/records/openReadMode';
import { openWriteMode } from '@/quarl/controllers/pageController/records/openWriteMode';
import { performWrite } from '@/quarl/controllers/pageController/records/performWrite';
import { requireStore } from '@/quarl/controllers/pageController/requireStore';
import { toggleExpandCollapse } from '@/quarl/controllers/pageController/views/toggleExpandCollapse';
import { type ClientActionId, engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionArguments } from './ActionArguments';
import { changeDefaultAction } from './changeDefaultAction';
import { fireSoftNavigation } from './fireSoftNavigation';
import { performOpenImage } from './performOpenImage';
import { performShowQuarlEditor } from './performShowQuarlEditor';
import { reportActionFailure } from './reportActionFailure';

export async function performClientAction(args: ActionArguments): Promise<unknown> {
  const { actionId, onError } = args;
  const perform = engineConstants.isClientAction(actionId) && operations[actionId];
  if (!perform) {
    const { lang } = serviceFactory;
    return onError({ title: lang.formatString(lang.dialog.errors.clientActionNotFound, actionId), type: 'SOFT' });
  }
  try {
    return await perform(args);
  } catch (err) {
    return reportActionFailure(actionId, err, onError);
  }
}

/** "#expr" is the action node's own business, and "#notificationsAction" the page's. */
const operations: Partial<Record<ClientActionId, (args: ActionArguments) => unknown>> = {
  '#refresh': ({ dialogStore }) => dialogStore.refresh(),
  '#search': (args) => performSearch({ ...args, dialogStore: listOf(args) }),
  '#save': performWrite,
  '#cancel': openReadMode,
  '#edit': openWriteMode,
  '#toggleExpand': ({ dialogStore }) => toggleExpandCollapse(dialogStore),
  '#toggleSelectMode': ({ dialogStore, uiStore }) => toggleSelectionMode(dialogStore, uiStore),
  '#changeDefaultAction': (args) => changeDefaultAction(args.dialogStore, args.uiStore, args),
  '#close': fireSoftNavigation,
  '#home': fireSoftNavigation,
  '#copyToClipboard': ({ dialogStore, selectedArray }) =>
    performClipboardCopy(
      dialogStore,
      selectedArray?.filter((target) => typeof target === 'string'),
    ),
  '#select': performSelect,
  '#openImage': performOpenImage,
  '#calculateStatistics': (args) => performCalculateStatistics({ ...args, dialogStore: listOf(args) }),
  '#editQuarl': performShowQuarlEditor,
};

const listOf = ({ dialogStore }: ActionArguments) => requireStore(dialogStore, ListDialogStore);
