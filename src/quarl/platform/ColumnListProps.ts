import type { PageCallbacks } from '@/core/dialogPages/DialogPageProps';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import type { Column, RecordDef } from '@/sdk';
import type { RecordListProps } from './ListProps';

/** A list that draws the view's columns by itself, as the compact list does. */
export interface ColumnListProps extends RecordListProps, PageCallbacks {
  dialogStore: ListDialogStore;
  uiStore: UiStore;
  columns: readonly Column[];
  fixedColumnCount?: number;
  recordDef: RecordDef;
  viewType: string;
}
