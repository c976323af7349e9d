/*
 * Gives a calendar typed access to its date, view and confirmation flag. The values live in the UI
 * store, found by dialog id and key, so this module holds no state.
 */
import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';

/**
 * These calls run before the definition below, which works because a function declaration is
 * hoisted.
 */
const date = dialogValue<Date | string>(constants.ui.CALENDAR_SELECTED_DATE);
const view = dialogValue<string>(constants.ui.CALENDAR_SELECTED_VIEW);
const confirmation = dialogValue<boolean>(constants.ui.CALENDAR_UPDATE_MODAL);

/** What a calendar keeps in the UI store, under its dialog's id. */
export const calendarValues = {
  getDate: date.get,
  setDate: date.set,
  getView: view.get,
  setView: view.set,
  getConfirmation: confirmation.get,
  setConfirmation: confirmation.set,
  // Lowers the confirmation flag alone; the chosen date and view stay.
  resetCalendar: (store: DialogOwner, uiStore: UiValues) => confirmation.set(store, uiStore, false),
};

function dialogValue<Value>(key: string) {
  return {
    // The type is asserted, not checked at run time.
    get: (store: DialogOwner, uiStore: UiValues) =>
      uiStore.getValueForUIObject(store.dialog.id, key) as Value | undefined,
    set: (store: DialogOwner, uiStore: UiValues, value: Value) =>
      uiStore.setValueForUIObject(store.dialog.id, key, value),
  };
}
