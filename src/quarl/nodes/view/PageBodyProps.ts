import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { NodeAttributes } from '@/quarl/engine/EngineComponent';

/** The attributes of the view node, and the store that it found. */
export interface PageBodyProps<Store = DialogStore> extends NodeAttributes {
  dialogStore: Store;
}
