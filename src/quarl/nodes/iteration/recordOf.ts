import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ScopeManager } from '@/quarl/expressions/ScopeManager';

/** The record that a node belongs to: the one of its view, or that of the list row around it. */
export const recordOf = (store: DialogStore | undefined, scopeManager: ScopeManager) =>
  (store instanceof DetailsDialogStore && store.record) || scopeManager.scopedRecord;
