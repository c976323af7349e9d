import type { UiValues } from '@/core/utilities/UiValues';
import type { ListSelection } from './ListSelection';
import { selectRecords } from './selectRecords';

export function clearSelectedRecords(uiStore: UiValues, dialogStore: ListSelection) {
  selectRecords(uiStore, dialogStore);
  dialogStore.deselectAllRecord();
}
