/*
 * Drives a list dialog against a scripted server and checks which rows its scroller holds and
 * which edits it still sends. Most tests start from `openList`, which has the rows a, b and c
 * loaded, then start an operation and answer its request by hand, so that a test decides what
 * happens while the request is under way. The first half covers paging and refreshing, where
 * answers overlap, come late or fail. The second half covers saves, where later reads decide
 * whether an edit counts as stored.
 */
import type { QueryDialog } from '@/sdk';
import { tag, wireRecord, wireRecordDef } from '@test/fixtures/wireRecords';
import { scriptedDialog } from '@test/server/scriptedDialog';
import { settle } from '@test/time/settle';

const list = {
  type: tag('QueryDialog'),
  id: 'q1',
  view: { type: tag('List'), id: 'v1' },
  recordDef: wireRecordDef({ pieces: { format: 'int' } }),
};
/**
 * One letter stands for one row, so 'abc' gives three records and '' gives none. All hold 1 in
 * `pieces`, which lets a test tell an entered value from a stored one.
 */
const page = (ids: string, hasMore = true) => ({
  type: tag('RecordSet'),
  hasMore,
  records: ids.split('').map((id) => wireRecord(id, { pieces: 1 })),
});
const loadedIds = ({ scroller }: QueryDialog) => scroller.buffer.map(({ id }) => id).join('');

async function openList() {
  const scripted = scriptedDialog<QueryDialog>(list);
  await scripted.answered(scripted.dialog.scroller.refresh(), page('abc'));
  return scripted;
}

// Rows that are already loaded are dropped: 'cdad' after 'abc' adds only one d. A page without any
// new row ends the paging, although its answer says `hasMore`; otherwise the same page would be
// asked for again and again.
test.each([
  { next: 'cde', loaded: 'abcde', hasMore: true },
  { next: 'de', loaded: 'abcde', hasMore: true },
  { next: 'cdad', loaded: 'abcd', hasMore: true },
  { next: 'c', loaded: 'abc', hasMore: false },
  { next: '', loaded: 'abc', hasMore: false },
])('the next page "$next" leaves $loaded', async ({ next, loaded, hasMore }) => {
  // Both calls are made before the answer, yet one answer completes them and `held` is empty
  // afterwards.
  const { dialog, held, answered } = await openList();
  const { body } = await answered(
    Promise.all([dialog.scroller.pageForward(), dialog.scroller.pageForward()]),
    page(next),
  );
  expect(body).toMatchObject({ fromRecordId: 'c', fetchDirection: 'FORWARD' });
  expect([loadedIds(dialog), dialog.scroller.hasMoreForward, held]).toEqual([loaded, hasMore, []]);
});

test.each([
  ['pageForward', 200],
  ['refresh', 200],
  ['refresh', 500],
] as const)('a %s that a newer refresh overtakes ends, and its answer %d is dropped', async (operation, status) => {
  const { dialog, nextRequest, answered } = await openList();
  const older = dialog.scroller[operation]();
  const slow = await nextRequest();
  await answered(dialog.scroller.refresh(), page('xy'));
  // The older operation has to end here, before its own answer is sent. Neither late rows nor a
  // late failure may then touch 'xy'.
  await older;
  slow.answer(page('cde'), status);
  await settle();
  expect(loadedIds(dialog)).toBe('xy');
});

test('a page that is asked for during a refresh follows the refreshed records', async () => {
  const { dialog, answered } = await openList();
  const refreshing = dialog.scroller.refresh();
  const paging = dialog.scroller.pageForward();
  await answered(refreshing, page('xy'));
  // The page starts from y, the last refreshed row, and not from c, which was last when it was
  // asked for.
  expect((await answered(paging, page('yz'))).body.fromRecordId).toBe('y');
  expect(loadedIds(dialog)).toBe('xyz');
});

test('all rows without an id stand, and each once', async () => {
  const { dialog, answered } = scriptedDialog<QueryDialog>(list);
  // An empty id can't tell one row from another, so such rows must not be taken for duplicates of
  // each other.
  const total = (pieces: number) => wireRecord('', { pieces });
  const [a, b] = page('ab').records;
  const shown = () => dialog.scroller.buffer.map((record) => record.id || record.propAtName('pieces')?.value);
  await answered(dialog.scroller.refresh(), { records: [a, total(1), b, total(2), total(3)], hasMore: true });
  expect(shown()).toEqual(['a', 1, 'b', 2, 3]);
  // The page starts from b, the last row that has an id, and so repeats b, 2 and 3. Only c and 4
  // are new.
  const { body } = await answered(dialog.scroller.pageForward(), {
    records: [b, total(2), total(3), ...page('c').records, total(4)],
  });
  expect(body).toMatchObject({ fromRecordId: 'b', fetchMaxRecords: 53 });
  expect(shown()).toEqual(['a', 1, 'b', 2, 3, 'c', 4]);
});

test('a page needs no type tags', async () => {
  const { dialog, answered } = scriptedDialog<QueryDialog>(list);
  // The value comes as the text '3' and is read as a number because the list's definition says
  // `int`.
  await answered(dialog.scroller.refresh(), { records: [{ id: 'a', properties: [{ name: 'pieces', value: '3' }] }] });
  expect(dialog.scroller.recordAtId('a')?.propAtName('pieces')?.value).toBe(3);
});

test('a failed refresh leaves the records, an empty one is complete', async () => {
  const { dialog, answered } = await openList();
  await expect(answered(dialog.scroller.refresh(), { message: 'No' }, 500)).rejects.toBeDefined();
  expect([loadedIds(dialog), dialog.scroller.isCompleteAndEmpty]).toEqual(['abc', false]);
  await answered(dialog.scroller.refresh(), page('', false));
  expect(dialog.scroller.isCompleteAndEmpty).toBe(true);
});

// A refusal that names a row by `objectId` keeps only that row's edits. If it names no row that
// was sent, nobody knows what was stored, and both a and b go again.
test.each([
  { status: 200, answer: null, sentAgain: [] },
  { status: 400, answer: { message: 'No', children: [{ objectId: 'b' }] }, sentAgain: ['b'] },
  { status: 500, answer: { message: 'No', children: [{ message: 'Down' }] }, sentAgain: ['a', 'b'] },
  { status: 400, answer: { message: 'No', children: [{ objectId: 'their order' }] }, sentAgain: ['a', 'b'] },
  { status: 400, answer: { message: 'No', children: [null, { objectId: 'a' }] }, sentAgain: ['a'] },
])(
  'after a write that is answered $status the next sends $sentAgain and what was entered since',
  async ({ status, answer, sentAgain }) => {
    const { dialog, nextRequest, answered } = await openList();
    dialog.setPropertyValue('a', 'pieces', '5');
    dialog.setPropertyValue('b', 'pieces', '');
    const writing = dialog.write().catch(() => {});
    const request = await nextRequest();
    // Entered after the request has left, so no answer to it may end this edit.
    dialog.setPropertyValue('c', 'pieces', 7);
    request.answer(answer, status);
    await writing;
    // The rows come back with 1, and the edits still due must outlast that.
    await answered(dialog.scroller.refresh(), page('abc'));

    expect(request.body.records?.map(({ properties }) => properties[0]?.value)).toEqual([5, null]);
    const { body } = await answered(dialog.write(), null);
    expect(body.records?.map(({ id }) => id)).toEqual([...sentAgain, 'c']);
  },
);

// `reads` lists what b holds in successive refreshes, `undefined` where the row is missing. Before
// the return from the question, a missing row proves nothing; in the first read after it, it
// counts as saved. Once that read has shown the old value, the edit is known to be unsaved, and a
// later absence doesn't end it.
test.each([
  { story: 'has stored everything', reads: [5], unsaved: 0 },
  { story: 'has stored what was there before', entered: '1', reads: [1], unsaved: 0 },
  { story: 'has posted what was entered, and calls for a reload,', refreshNeeded: true, reads: [1], unsaved: 0 },
  { story: 'asks "Save anyway?", while a colleague takes the row off the list,', reads: [undefined], unsaved: 1 },
  { story: 'asks "Save anyway?", and the user says no', reads: [1, 1], unsaved: 1 },
  { story: 'asks "Save anyway?", and the user says yes', reads: [1, 5], unsaved: 0 },
  { story: 'asks so, after which the row has left the list', reads: [1, undefined], unsaved: 0 },
  { story: 'asks so, after which a search hides the row', reads: [1, 1, undefined], unsaved: 1 },
])(
  'a save that leads on to another form and $story leaves $unsaved edits',
  async ({ entered = '5', refreshNeeded, reads, unsaved }) => {
    const { dialog, answered } = await openList();
    dialog.setPropertyValue('b', 'pieces', entered);
    await answered(
      dialog.write(),
      { type: tag('DialogRedirection'), id: 'r', dialogId: 'question', refreshNeeded },
      303,
    );
    for (const [index, pieces] of reads.entries()) {
      // The first read happens while the question is still open, the second after the user has
      // come back from it.
      if (index === 1) dialog.noteReturn(list.id);
      // The save and the return each call for a refresh; the third read is an ordinary one.
      expect(dialog.isRefreshNeeded).toBe(index < 2);
      const records = page('ac').records;
      if (pieces) records.splice(1, 0, wireRecord('b', { pieces }));
      await answered(dialog.scroller.refresh(), { type: tag('RecordSet'), records, hasMore: false });
    }
    expect(dialog.editsOf('b')).toHaveLength(unsaved);
  },
);

// The page 'xab' has more rows after it, so c may just have moved on to the next one.
test('the last row keeps its edits when a new one pushes it off the page while "Save anyway?" is asked', async () => {
  const { dialog, answered } = await openList();
  dialog.setPropertyValue('c', 'pieces', '5');
  await answered(dialog.write(), { type: tag('DialogRedirection'), id: 'r', dialogId: 'question' }, 303);
  await answered(dialog.scroller.refresh(), page('xab'));
  expect(dialog.editsOf('c')).toHaveLength(1);
});

test('a row keeps the other edits when a colleague has entered one of the values, and "Save anyway?" is asked', async () => {
  const { dialog, answered } = await openList();
  dialog.setPropertyValue('b', 'pieces', '5');
  dialog.setPropertyValue('b', 'note', 'Leaks');
  await answered(dialog.write(), { type: tag('DialogRedirection'), id: 'r', dialogId: 'question' }, 303);
  // The 5 that was read matches the entry, which ends that edit. The record has no `note`, so the
  // other stays.
  await answered(dialog.scroller.refresh(), { records: [wireRecord('b', { pieces: 5 })] });
  expect(dialog.editsOf('b').map(({ name }) => name)).toEqual(['note']);
});
