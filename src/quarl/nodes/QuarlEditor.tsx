/*
 * Shows the platform's editor while the UI store holds an entry for it. The root dialog's id leads
 * to the id of the edited dialog, and that id leads to the edited dialog's store and editor store.
 * Because the second entry is kept under the dialog's own id, the page's dialogs do not share
 * their text. Switching goes through `pageController`, closing removes the first entry, and the
 * remaining handlers come from `editorCommands`.
 */
import { observer } from 'mobx-react-lite';
import { constants } from '@/core/constants';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { useFocusReturn } from '@/device/focus/useFocusReturn';
import { pageController } from '@/quarl/controllers/pageController';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { editorCommands } from './editor/editorCommands';

const { QUARL_EDITOR_PROPS, QUARL_EDITOR_VISIBLE_DIALOG_ID } = constants.ui;

interface Props {
  rootDialogStore: DialogStore;
  uiStore: UiStore;
  onError: OnError;
}

/** Edits the document of one of the page's dialogs. Every page has one, so a document that names it adds nothing. */
export const QuarlEditor = observer(function QuarlEditor({ rootDialogStore, uiStore, onError }: Partial<Props>) {
  const rootId = rootDialogStore?.dialog.id;
  const editedId = rootId && uiStore?.getValueForUIObject(rootId, QUARL_EDITOR_VISIBLE_DIALOG_ID);
  const edited = editedId && uiStore?.getValueForUIObject(editedId, QUARL_EDITOR_PROPS);
  // Hooks must run in the same order at each drawing, so this one stands before the early return.
  const returnFocus = useFocusReturn(Boolean(edited));
  if (!rootDialogStore || !uiStore || !onError || !edited) return null;

  const { dialogStore, quarlEditorStore } = edited;
  // The root comes first, then its children. The same list supplies the names on offer and
  // resolves the chosen id in `turnTo`.
  const stores = [rootDialogStore, ...rootDialogStore.childDialogStores];
  // Removes just the id of the visible dialog; the entry with the editor's stores is left in
  // place.
  const hide = () => {
    uiStore.removeValueForUIObject(rootId, QUARL_EDITOR_VISIBLE_DIALOG_ID);
    returnFocus();
  };
  // An id that belongs to none of the page's dialogs is ignored.
  const turnTo = (dialogId: string) => {
    const chosen = stores.find(({ dialog }) => dialog.id === dialogId);
    if (chosen) void pageController.performShowQuarlEditor({ dialogStore: chosen, uiStore, onError });
  };

  const { lang } = serviceFactory;
  const { title, test, restore, save, close } = lang.quarl.editor;
  const Editor = engineComponentFactory.getPlatformComponent('quarlEditor');
  return (
    <Editor
      show
      title={lang.formatString(title, dialogStore.dialog.paneTitle ?? '')}
      quarl={quarlEditorStore.activeDocumentString}
      quarlDocumentName={quarlEditorStore.activeDocumentName}
      currentDialogId={editedId}
      dialogNames={stores.map(({ dialog }) => ({ id: dialog.id, name: dialog.view.persistentId }))}
      documentNames={quarlEditorStore.quarlDocumentNames.map(({ name }) => name)}
      testText={test}
      restoreText={restore}
      saveText={save}
      closeText={close}
      errorMessage={quarlEditorStore.editorError}
      onDialogIdChange={turnTo}
      {...editorCommands(edited, hide, onError)}
    />
  );
});
