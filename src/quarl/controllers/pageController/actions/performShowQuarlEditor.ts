import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { QuarlEditorStore } from '@/core/stores/QuarlEditorStore';
import { messageOf } from '@/sdk';

const { QUARL_EDITOR_PROPS, QUARL_EDITOR_VISIBLE_DIALOG_ID } = constants.ui;

export interface EditedDialog {
  dialogStore: DialogStore;
  quarlEditorStore: QuarlEditorStore;
}

/** An editor that was open before comes back with its text. */
export async function performShowQuarlEditor({ dialogStore, uiStore, onError }: Omit<DialogPageProps, 'onTransition'>) {
  const { id } = dialogStore.dialog;
  const kept = uiStore.getValueForUIObject<EditedDialog>(id, QUARL_EDITOR_PROPS);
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
