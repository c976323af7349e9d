import { constants } from '@/core/constants';
import { listHelper } from '@/core/listHelper';
import type { ListPage } from './ListPage';

const { LIST_SAVED_SELECTIONS } = constants.ui;

/** Gives a list back the selection that it had. Call the result when the list goes out of sight. */
export function rememberPlace({ dialogStore, uiStore }: Pick<ListPage, 'dialogStore' | 'uiStore'>) {
  const { id } = dialogStore.dialog;
  listHelper.initSelectedRecords(uiStore, dialogStore);
  // A store that has shown its list before has kept the selection by itself, and knows better.
  if (!dialogStore.isListInitialized) {
    const saved = uiStore.getValueForUIObject(id, LIST_SAVED_SELECTIONS) ?? {};
    for (const [recordId, isSelected] of Object.entries(saved))
      dialogStore.setRecordSelectionState(recordId, isSelected);
  }
  return () => {
    if (dialogStore.isReleased) return uiStore.clearValuesForUIObject(id);
    uiStore.setValueForUIObject(
      id,
      LIST_SAVED_SELECTIONS,
      dialogStore.selectedRecordsStore.getSelectedRecords(),
      false,
    );
    // Shown again with its first page alone, the list would lose the selected rows of the later ones.
    dialogStore.overrideInitialPageSize = dialogStore.rowsToReload;
  };
}
