import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import type { ListSelection } from './ListSelection';

/** A store that is no list's has nothing selected. */
export const getSelectedRecords = (_uiStore: UiValues, dialogStore: DialogOwner & Partial<ListSelection>) =>
  dialogStore.selectedRecords ?? {};
