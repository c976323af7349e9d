import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { QuarlEditorStore } from '@/core/stores/QuarlEditorStore';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants, type ClientActionId } from '@/quarl/engine/engineConstants';
import { Log, messageOf, type Redirection } from '@/sdk';
import { requireStore, type ActionArguments } from './arguments';
import { openReadMode, openWriteMode, performWrite } from './editing';
import { performCalculateStatistics, performClipboardCopy, performSearch, saveScrollPosition } from './lists';
import { settleEdits } from './lostEdits';
import { performMenuAction, performSelect, reportActionFailure } from './menuActions';
import { askUser, whileBusy } from './requests';
import { changeDefaultAction, toggleSelectionMode } from './selectionMode';
import { toggleExpandCollapse } from './views';

/** On a platform that wants it, asks first if the action would leave unsaved edits behind. */
export function performActionWithConfirmation(args: ActionArguments) {
  const perform = () => void performAction(args).catch(Log.error);
  if (!engineComponentFactory.getPlatformSaveConfirmationPolicy() || !leavesEditsBehind(args)) return perform();
  askUser(args, (dismiss) => ({
    title: serviceFactory.lang.generic.saveConfirmation,
    onConfirm() {
      dismiss();
      perform();
    },
    onCancel: dismiss,
  }));
}

function leavesEditsBehind({ actionId = '', dialogStore }: ActionArguments) {
  const { noSaveRequiredActions } = dialogStore.sessionStore.rootStore.settingsStore.getSanitizedSettings();
  if (noSaveRequiredActions?.includes(actionId)) return false;
  const unsaved = dialogStore.getRootDialogStore().storesWithUnsavedChanges;
  if (unsaved.length !== 1 || unsaved[0] !== dialogStore) return unsaved.length > 0;
  const entry = dialogStore.dialog.findMenuAt(actionId);
  return entry !== undefined && !entry.isPresaveDirective;
}

/** Does nothing for a row without an id, such as a total. */
export async function performDefaultAction({ objectId, ...args }: ActionArguments & { objectId: string }) {
  if (!objectId) return undefined;
  return performAction({ ...args, actionId: args.dialogStore.dialog.defaultActionId, selectedArray: [objectId] });
}

/** Reports its failures itself, all but an invalid session, with which it fails. */
export function performAction(args: ActionArguments): Promise<unknown> {
  saveScrollPosition(args.uiStore, args.dialogStore.getRootDialogId());
  return engineConstants.isClientAction(args.actionId) ? performClientAction(args) : performMenuAction(args);
}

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
  '#refresh': performRefresh,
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

async function performRefresh({ dialogStore }: ActionArguments) {
  await dialogStore.refresh();
  await settleEdits(dialogStore);
}

const listOf = ({ dialogStore }: ActionArguments) => requireStore(dialogStore, ListDialogStore);

/** "#close" and "#home" ask no server: the page is given the action's id in place of a redirection. Does not wait. */
export async function fireSoftNavigation(args: ActionArguments) {
  const { actionId, onTransition, onError } = args;
  const detailText = serviceFactory.lang.loadingStatus.pleaseWaitOpening;
  whileBusy(args, { detailText }, () => onTransition({ dialogId: actionId } as Redirection))
    .catch((err: unknown) => reportActionFailure(actionId, err, onError))
    .catch(Log.error);
}

/** The image picker shows the chosen image while the value is set. */
export async function performOpenImage({ dialogStore, uiStore }: Pick<DialogPageProps, 'dialogStore' | 'uiStore'>) {
  uiStore.setValueForUIObject(dialogStore.getRootDialogId(), constants.ui.OPEN_IMAGE, true, false);
}

const { QUARL_EDITOR_PROPS, QUARL_EDITOR_VISIBLE_DIALOG_ID } = constants.ui;

/** An editor that was open before comes back with its text. */
export async function performShowQuarlEditor({ dialogStore, uiStore, onError }: Omit<DialogPageProps, 'onTransition'>) {
  const { id } = dialogStore.dialog;
  const kept = uiStore.getValueForUIObject(id, QUARL_EDITOR_PROPS);
  const quarlEditorStore = kept?.quarlEditorStore ?? new QuarlEditorStore(dialogStore);
  try {
    await quarlEditorStore.refreshStore();
    uiStore.asTransaction(() => {
      uiStore.setValueForUIObject(id, QUARL_EDITOR_PROPS, { dialogStore, quarlEditorStore }, false);
      uiStore.setValueForUIObject(dialogStore.getRootDialogId(), QUARL_EDITOR_VISIBLE_DIALOG_ID, id, false);
    });
  } catch (err) {
    onError({ title: messageOf(err), err, type: 'SOFT' });
  }
}
