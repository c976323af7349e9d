/*
 * Sets the busy entry to null, which setGloballyBusy takes as not busy.
 */
import { constants } from '@/core/constants';
import type { UiStore } from '@/core/stores/UiStore';

export function clearGloballyBusy(uiObjectId: string, uiStore: UiStore) {
  uiStore.setValueForUIObject(uiObjectId, constants.ui.GLOBAL_SDK_BUSY, null, false);
}
