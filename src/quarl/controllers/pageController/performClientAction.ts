/*
 * Runs an action that the client carries out itself: the id is looked up in a table of functions,
 * and the one found gets the argument object. Table entries either take that object as it is or
 * pick out and narrow what their function needs. Failures end in an error report, made here for an
 * id without an entry and by reportActionFailure for whatever an entry throws.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { type ClientActionId, engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionArguments } from './ActionArguments';
import { changeDefaultAction } from './changeDefaultAction';
import { fireSoftNavigation } from './fireSoftNavigation';
import { openReadMode } from './openReadMode';
import { openWriteMode } from './openWriteMode';
import { performCalculateStatistics } from './performCalculateStatistics';
import { performClipboardCopy } from './performClipboardCopy';
import { performOpenImage } from './performOpenImage';
import { performSearch } from './performSearch';
import { performSelect } from './performSelect';
import { performShowQuarlEditor } from './performShowQuarlEditor';
import { performWrite } from './performWrite';
import { reportActionFailure } from './reportActionFailure';
import { requireStore } from './requireStore';
import { toggleExpandCollapse } from './toggleExpandCollapse';
import { toggleSelectionMode } from './toggleSelectionMode';

export async function performClientAction(args: ActionArguments): Promise<unknown> {
  const { actionId, onError } = args;
  // The table is Partial, so an id can pass the check and still find no entry; `perform` is then
  // undefined, and false when the check itself fails. The table stands further down, which works
  // because it is read only when an action runs.
  const perform = engineConstants.isClientAction(actionId) && operations[actionId];
  if (!perform) {
    const { lang } = serviceFactory;
    return onError({ title: lang.formatString(lang.dialog.errors.clientActionNotFound, actionId), type: 'SOFT' });
  }
  try {
    // Without the await, a rejected promise would leave the function past the catch below.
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

/**
 * Called from within the table's functions and not before the lookup, so whatever requireStore
 * throws still reaches the catch of performClientAction.
 */
const listOf = ({ dialogStore }: ActionArguments) => requireStore(dialogStore, ListDialogStore);
