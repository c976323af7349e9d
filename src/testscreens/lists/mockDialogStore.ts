/*
 * Builds one list dialog store that is filled with sample people. Its dialog is put together by
 * hand, with a column for each property of the person definition. A request for more records runs
 * the fetch function, which appends to that same store until the limit is reached.
 */
import { ListDialogStore, rootStore } from '@/core/zucore';
import { List, Log, QueryDialog } from '@/sdk';
import { capitalize, fetchPeople } from '@/testscreens/shared/samples';
import { MOCK_DATA_LIMIT, MOCK_PAGE_SIZE, personRecord, personRecordDef } from './people';

export { MOCK_DATA_LIMIT, MOCK_PAGE_SIZE };

/** The store's own queries would ask the dialog server, or repeat a failed page without end. */
class MockListStore extends ListDialogStore {
  override async resetList() {}

  override async refreshList() {}

  override moreRecords() {
    return fetchMockData();
  }

  override hasMoreRecords() {
    return this.records.length < MOCK_DATA_LIMIT;
  }
}

export const mockDialogStore: ListDialogStore = new MockListStore(rootStore.sessionStore);
mockDialogStore.setDialog(
  Object.assign(new QueryDialog(), {
    id: 'mockList',
    recordDef: personRecordDef,
    view: Object.assign(new List(), {
      columns: personRecordDef.propNames.map((propertyName) => ({ heading: capitalize(propertyName), propertyName })),
      fixedColumnCount: 1,
    }),
  }),
);

/** @public */
export default mockDialogStore;

/**
 * Raised before it is used, so the first page asked for is 0.
 */
let lastPage = -1;

/** Appends the next page of people, whose ids count from "1". */
export async function fetchMockData() {
  // Raised ahead of the await, so two quick calls ask for different pages. Page 0 starts at id 1
  // and page 1 at 1 * 40 + 1 = 41.
  lastPage += 1;
  const firstId = lastPage * MOCK_PAGE_SIZE + 1;
  try {
    const people = await fetchPeople(lastPage, MOCK_PAGE_SIZE);
    const records = people.map((person, index) => personRecord(String(firstId + index), person));
    // The records are read after the await, which keeps a page that arrived in the meantime.
    mockDialogStore.setRecords([...mockDialogStore.records, ...records]);
  } catch (error) {
    // The counter stays raised after a failure, so the next call goes on with the following page.
    Log.warn(error);
  }
}
