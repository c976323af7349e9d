/*
 * Draws documents and dialogs against the sample server, presses their actions, and checks the
 * requests sent, the texts shown and the errors reported. The early tests cover when an action is
 * offered and which press counts. Those in the middle cover which dialog and which records an
 * action is about, and how an expression runs. The last two hold, refuse or lose answers of the
 * server, to see whether a second press of the same action is sent while the page may not yet show
 * what the first has done.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { presses } from '@/device/strayPress/presses';
import { documentOf, drawDialog, drawDocument, drawNodes } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { action, details, field, form, list, refresh, reopen, type Row } from '../../../sample-server/declare';
import sample from './ActionNode.sample.json';

// "Edit" and "Ship" give way to "Save" and "Cancel" once the dialog is in write mode, while the
// others stay. The lists are compared whole and in order, so an action that shows in the wrong
// mode fails the test as much as one that is missing.
test('an action shows in the modes of its menu entry', async () => {
  await drawDocument(sample);
  expect(shownTexts()).toEqual(['Open', 'Edit', 'Ship', 'Refresh', 'Archive', 'Pin']);
  await press('Edit');
  expect(shownTexts()).toEqual(['Open', 'Save', 'Cancel', 'Refresh', 'Archive', 'Pin']);
});

// The first press is at x = 10. A second at the same x counts as half of a double press unless it
// is marked as a single click, and one at x = 90 counts as a new press. The last row shows that
// the mark alone is not enough: "Ship" right after "Cancel" is still dropped.
test.each([
  { first: 'Edit', next: 'Cancel', how: 'the second half of a double press', isTaken: false },
  { first: 'Edit', next: 'Cancel', how: 'a click of its own', isSingleClick: true, isTaken: true },
  { first: 'Edit', next: 'Cancel', how: 'a press elsewhere', x: 90, isTaken: true },
  { first: 'Cancel', next: 'Ship', how: 'a click of its own', isSingleClick: true, isTaken: false },
])('right after "$first", $how on the "$next" that has come is taken: $isTaken', async (row) => {
  const { first, next, isSingleClick = false, x = 10, isTaken } = row;
  const { server } = await drawDocument(sample);
  // "Cancel" exists only in write mode, so "Edit" has to be pressed before it can come first.
  if (first !== 'Edit') await press('Edit');
  presses.interrupt();
  presses.begin(10, 10, 'finger');
  await press(first);
  // Counted after the first press, so that only a request of the second one can make the number
  // grow.
  const earlier = server.requests('*').length;
  presses.begin(x, 10, 'finger');
  presses.isSingleClick = isSingleClick;
  await press(next);
  expect(server.requests('*').length > earlier).toBe(isTaken);
});

// The only field is read-only. The whole list of texts is compared, so neither "Edit" nor another
// action may appear beside the label and its value.
test('a view that cannot be edited offers no "Edit"', async () => {
  const fields = { part: field.text('Part', { isReadOnly: true }) };
  await drawDialog(details({ name: 'Fixed', fields, row: { id: '1', part: 'Gasket' } }));
  expect(shownTexts()).toEqual(['Part', 'Gasket']);
});

// "Ship" is in the menu of the inner dialog and is sent there. "Archive" is not found in that
// menu, so perform falls back to the root dialog store, which is the form.
test('an action goes to the dialog whose menu holds it, any other to the form', async () => {
  const { server, store, formStore } = await drawDocument(sample);
  await press('Ship');
  await press('Archive');
  expect(server.requests('POST actions/*').map(({ path }) => path)).toEqual([
    expect.stringContaining(`${store.dialog.id}/actions/ship`),
    expect.stringContaining(`${formStore.dialog.id}/actions/archive`),
  ]);
  expect(shownTexts()).toContain('Shipped');
});

// JSONata counts from 0, so $records[1] makes O-2 the row of the inner action. O-1 is ticked on
// purpose: "Ship" must take the ticked record, and "Ship this" must take its row in spite of the
// tick.
test('in a list an action is about its row, and outside a row about the selection', async () => {
  const inRow = { action: { id: 'ship', children: 'Ship this', type: 'text' } };
  const row = { ref: { name: '$scope_record', expr: '$records[1]', children: [inRow] } };
  const { server, store } = await drawDocument(documentOf('SampleList', row, { action: { id: 'ship' } }));
  act(() => (store as ListDialogStore).setRecordSelectionState('O-1', true));
  await press('Ship');
  await press('Ship this');
  expect(server.requests('POST actions/ship').map(({ body }) => body)).toMatchObject([
    { targets: ['O-1'] },
    { targets: ['O-2'] },
  ]);
});

// The record O-1 is selected, but the action is also the default one of the list and the record is
// out of sight. The request must then carry an empty list of targets, not O-1.
test('an action outside the rows is not about a record that was only opened, and has been left behind in scrolling', async () => {
  const { server, store } = await drawDocument(documentOf('SampleList', { action: { id: 'ship' } }));
  const list = store as ListDialogStore;
  list.dialog.defaultActionId = 'ship';
  act(() => list.setRecordSelectionState('O-1', true));
  list.place.showIn({ isInSight: () => false });
  await press('Ship');
  expect(server.requests('POST actions/ship').map(({ body }) => body)).toMatchObject([{ targets: [] }]);
});

test('an expression acts through its bindings', async () => {
  const { onError } = await drawDocument(sample);
  await press('Pin');
  expect(shownTexts()).toContain('Pinned');
  expect(onError).not.toHaveBeenCalled();
});

// No function $nothing is bound, so the evaluation throws inside the tap. The error must arrive
// through onError, once, with the id #expr in its title, and the action must still be drawn.
test('an expression that fails on a tap is a soft error, and the page stays', async () => {
  const { onError } = await drawNodes({ action: { expr: '$nothing()', type: 'text', children: 'Try' } });
  await press('Try');
  expect(onError.mock.calls).toMatchObject([[{ title: 'Error performing action: #expr', type: 'SOFT' }]]);
  expect(shownTexts()).toEqual(['Try']);
});

// The number in times counts the requests after two presses: 1 means that the second press sent
// nothing. In the first row the read of the record is held until after the second press, so the
// page cannot show the outcome yet and times is 1. With isRead the hold ends between the presses,
// the page catches up, and times is 2.
test.each([
  { when: 'before the page shows what it has done', times: 1 },
  { when: 'before the form that it has opened again shows that', outcome: reopen, times: 1 },
  { when: 'before a list beside the record shows that', slow: 'POST records', times: 1 },
  {
    when: 'before a list beside the record is read, though the record shows that',
    slow: 'POST records',
    hasEffect: true,
    times: 2,
  },
  { when: 'once the page shows that', isRead: true, times: 2 },
  { when: 'once the page shows that, though an older read still hangs,', isOlder: true, times: 2 },
  { when: 'after a read that failed', isRead: true, refused: 'GET record', times: 2 },
  {
    when: 'after a read that failed to show what it has done',
    isRead: true,
    refused: 'GET record',
    hasEffect: true,
    times: 1,
  },
  {
    when: 'after the form could not be opened again',
    outcome: reopen,
    isRead: true,
    refused: 'GET dialogs/*',
    hasEffect: true,
    times: 1,
  },
  { when: 'after a try without an answer that a list beside the record shows', isRead: true, isLost: true, times: 1 },
  { when: 'with a new entry, though the same again,', isEntered: true, times: 2 },
])(
  'an action that is pressed again $when is sent $times times',
  async ({ outcome = refresh, slow = 'GET record', isRead, isOlder, refused, isLost, isEntered, hasEffect, times }) => {
    const view = { quarlDocument: documentOf('Stock', { property: { name: 'item' } }, { action: { id: 'book' } }) };
    const row: Row = { id: '1' };
    const items: Row[] = [];
    // With hasEffect the record itself changes, so reading it again shows the outcome. With isLost
    // it is the list beside it that gains a row, while the record stays as it was.
    const book = () => {
      if (hasEffect) row.left = 2;
      if (isLost) items.push({ id: `${items.length}` });
      return outcome();
    };
    const actions = [action('book', 'Book', book)];
    const stock = details({
      name: 'Stock',
      fields: { item: field.text('Item'), left: field.integer('Left') },
      row,
      actions,
      view: view as never,
      mode: 'WRITE',
    });
    const used = list({ name: 'Used', fields: { item: field.text() }, rows: () => items });
    const { server, formStore, onTransition } = await drawDialog(form({ name: 'Job', children: [stock, used] }));
    // Opening the form again is left to onTransition, so the mock has to do it. It swallows the
    // failure, because one row refuses the read of the dialog and the test must go on to the
    // second press.
    if (outcome === reopen) onTransition.mockImplementation(() => Promise.resolve(formStore.refresh()).catch(() => {}));
    // The field is emptied first, so that entering the same A-1 a second time is still a change.
    const scan = () => {
      for (const text of ['', 'A-1']) fireEvent.changeText(screen.getByLabelText('Item'), text);
    };
    scan();
    // Faults are set only after the drawing, so that the reads that open the dialog get through.
    if (isLost) server.faults.lose('POST actions/*');
    if (refused) server.faults.refuse(refused, 'Locked');
    const release = server.faults.hold(slow);
    // This read starts before the press and is the one that hangs. The read that follows the
    // action can then arrive, though nothing has been released.
    if (isOlder) void formStore.firstChildStore?.refresh();
    await press('Book');
    if (isEntered) scan();
    if (isRead) release();
    await letAnswersArrive();
    await press('Book');
    // For rows without isRead this is the first release. It comes after the second press, which
    // has therefore met a page that was still waiting.
    release();
    await letAnswersArrive();
    expect(server.requests('POST actions/book')).toHaveLength(times);
  },
);

// The first press lowers left from 2 to 1, so the record shows the outcome by itself. What the
// list still has to read for its ticked row must not hold back the second press.
test('an action asks nothing about its own outcome, though a list beside the record read on for a ticked row', async () => {
  const view = { quarlDocument: documentOf('Stock', { action: { id: 'book' } }) } as never;
  const row: Row = { id: '1', left: 2 };
  const items: Row[] = [{ id: 'ticked' }];
  const book = () => {
    row.left = 1;
    // A hundred new rows go in front, so the ticked row moves from the first place to the 101st
    // and the list has to read on to find it.
    items.unshift(...Array.from({ length: 100 }, (_, index) => ({ id: `${index}` })));
    return refresh();
  };
  const fields = { left: field.integer('Left') };
  const stock = details({ name: 'Stock', fields, row, actions: [action('book', 'Book', book)], view });
  const used = list({ name: 'Used', fields: { item: field.text() }, rows: () => items });
  const { server, formStore } = await drawDialog(form({ name: 'Job', children: [stock, used] }));
  act(() => (formStore.lastChildStore as ListDialogStore).setRecordSelectionState('ticked', true));
  // With skip: 1 the first read of the list passes and the one that reads on is held. The record
  // and the list are then released one after the other.
  const releases = [server.faults.hold('GET record'), server.faults.hold('POST records', { skip: 1 })];
  await press('Book');
  for (const release of releases) {
    release();
    await letAnswersArrive();
  }
  await press('Book');
  expect(server.requests('POST actions/book')).toHaveLength(2);
});
