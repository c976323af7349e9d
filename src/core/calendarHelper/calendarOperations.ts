/** What a calendar asks of its dialog store. */
export const calendarOperations = {
  // The parameter type names just the method called, so any store that has refresh will do, and
  // its result, such as a promise, reaches the caller.
  refreshCalendar: <Result>(store: { refresh(): Result }) => store.refresh(),
  setDateRange: (store: { setDateRange(range: string): void }, range: string) => store.setDateRange(range),
  getUpdatedRecord: <Change>(store: { getUpdatedRecord(): Change }) => store.getUpdatedRecord(),
  setUpdatedRecord: <Change>(store: { setUpdatedRecord(change: Change): void }, change: Change) =>
    store.setUpdatedRecord(change),
  // Unlike setDateRange, this hands back the store's result.
  setDialogPropValue: <Value, Result>(
    store: { setPropertyValue(name: string, value: Value): Result },
    name: string,
    value: Value,
  ) => store.setPropertyValue(name, value),
};
