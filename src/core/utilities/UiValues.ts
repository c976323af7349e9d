import type { UiStore } from '@/core/stores/UiStore';

/** What the helpers need of the UI store. */
export type UiValues = Pick<UiStore, 'getValueForUIObject' | 'setValueForUIObject' | 'removeValueForUIObject'>;

/** A dialog store, as far as it names the UI object of its dialog. */
export interface DialogOwner {
  dialog: { id: string };
}
