import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ListProps } from '@/quarl/platform/listProps';

/** A list's stores and the callbacks of its page. */
export interface ListPage extends DialogPageProps {
  dialogStore: ListDialogStore;
}

export interface VariantProps {
  page: ListPage;
  list: ListProps;
}
