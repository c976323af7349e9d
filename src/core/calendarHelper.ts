import { millisecondsInDay, millisecondsInMinute } from 'date-fns/constants';
import type { UiValue, UiValueTypes } from '@/core/stores/UiValueTypes';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import { constants } from './constants';

const date = dialogValue(constants.ui.CALENDAR_SELECTED_DATE);
const view = dialogValue(constants.ui.CALENDAR_SELECTED_VIEW);
const confirmation = dialogValue(constants.ui.CALENDAR_UPDATE_MODAL);

/** What a calendar keeps in the UI store, under its dialog's id. */
const calendarValues = {
  getDate: date.get,
  setDate: date.set,
  getView: view.get,
  setView: view.set,
  getConfirmation: confirmation.get,
  setConfirmation: confirmation.set,
  resetCalendar: (store: DialogOwner, uiStore: UiValues) => confirmation.set(store, uiStore, false),
};

function dialogValue<Key extends keyof UiValueTypes>(key: Key) {
  return {
    get: (store: DialogOwner, uiStore: UiValues) => uiStore.getValueForUIObject(store.dialog.id, key),
    set: (store: DialogOwner, uiStore: UiValues, value: UiValue<Key>) =>
      uiStore.setValueForUIObject(store.dialog.id, key, value),
  };
}

/** What a calendar asks of its dialog store. */
const calendarOperations = {
  refreshCalendar: <Result>(store: { refresh(): Result }) => store.refresh(),
  setDateRange: (store: { setDateRange(range: string): void }, range: string) => store.setDateRange(range),

  // For documents and products that build on this; nothing here calls these.
  getUpdatedRecord: <Change>(store: { getUpdatedRecord(): Change }) => store.getUpdatedRecord(),
  setUpdatedRecord: <Change>(store: { setUpdatedRecord(change: Change): void }, change: Change) =>
    store.setUpdatedRecord(change),
  setDialogPropValue: <Value, Result>(
    store: { setPropertyValue(name: string, value: Value): Result },
    name: string,
    value: Value,
  ) => store.setPropertyValue(name, value),
};

/** Days by the clock on the wall, fractions kept: a day on which the clocks change still counts as one. */
export const daysBetween = (start: Date, end: Date) => (wallClock(end) - wallClock(start)) / millisecondsInDay;

const wallClock = (date: Date) => date.getTime() - date.getTimezoneOffset() * millisecondsInMinute;

export const calendarHelper = { ...calendarOperations, ...calendarValues, daysBetween };
