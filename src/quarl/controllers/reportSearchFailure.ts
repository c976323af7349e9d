import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiError } from '@/core/stores/UiError';

export interface SearchArguments {
  listDialogStore: ListDialogStore;
  onError: OnError;
}

/** Closes the search form and says why. A list that the user has left has nobody to tell. */
export function reportSearchFailure(
  { listDialogStore, onError }: SearchArguments,
  err: unknown,
  type: UiError['type'],
) {
  if (listDialogStore.isReleased) return;
  const { lang } = serviceFactory;
  const title = lang.formatString(lang.dialog.errors.failedToOpenSearchDialog, listDialogStore.dialog.id);
  listDialogStore.setSearchFormOpen(false);
  onError({ title, err, type });
}
