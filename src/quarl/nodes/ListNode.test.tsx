/*
 * Draws lists from small documents against the sample server and checks what the user sees, what
 * is selected and what the server is asked. Most steps go through the props recorded from a
 * platform component, whose `props` are those of its latest drawing; others press the drawn
 * elements. Held or cut requests freeze a moment between an action and its result, and a stopped
 * clock decides how long a row has lain beneath the finger. `after` wraps each step, so that its
 * effects have arrived before the next check.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { ScrollView } from 'react-native';
import { listHelper } from '@/core/listHelper';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { rootStore } from '@/core/stores/rootStore';
import { BaseTheme } from '@/core/theme/BaseTheme';
import { presses } from '@/device/strayPress/presses';
import { toast } from '@/device/toast';
import { Log } from '@/sdk';
import { after } from '@test/drawing/after';
import { documentOf, drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { recordPlatformProps } from '@test/drawing/recordPlatformProps';
import { shownTexts } from '@test/drawing/shownTexts';
import { meterList } from '@test/fixtures/meterDialogs';
import { stopClock } from '@test/time/stopClock';
import {
  action,
  field,
  form,
  type List,
  list,
  refresh,
  type Row,
  rowAction,
  rowsAction,
  stay,
} from '../../../sample-server/declare';
import sample from './ListNode.sample.json';

afterEach(() => jest.restoreAllMocks());

const actions = [
  rowAction('open', 'Open', stay),
  rowsAction('read', 'Read', stay),
  action('#toggleSelectMode', 'Select'),
];

/**
 * Draws 120 meters as a grid unless `attributes` name another type, and returns the recorder of
 * the grid along with the server and the store. `more` comes last and can replace any part of the
 * declaration. The recorder has to be installed before the dialog is drawn, so it is passed on to
 * `drawDialog`.
 */
async function drawMeters(attributes: object = {}, more: Partial<List> = {}) {
  const grid = recordPlatformProps('gridTable');
  const view = { quarlDocument: documentOf('Meters', { list: { type: 'grid', ...attributes } }) as never };
  const declared = meterList(120, { actions, defaultActionId: 'open', view, ...more });
  return { grid, ...(await drawDialog(declared, grid.install)) };
}

test('the sample draws its row for each record, and an action there concerns that record', async () => {
  const { server } = await drawDocument(sample);
  expect(shownTexts()).toEqual(['Gasket', 'Open', 'Ship', 'Valve', 'Open', 'Ship']);
  // Index 1 is the button in the second row, whose record is O-2.
  await after(() => fireEvent.press(screen.getAllByText('Ship')[1]!));
  expect(server.requests('POST actions/ship')).toMatchObject([{ body: { targets: ['O-2'] } }]);
  expect(shownTexts()).toContain('Shipped');
});

test('what an action has done shows, and it can be repeated, though an older refresh of the list still hangs', async () => {
  const { server, store } = await drawDocument(sample);
  // Holds the refresh that is started next until `release` is called.
  const release = server.faults.hold('POST records');
  // `void` drops the promise, because waiting for it here would never end while the read is held.
  await after(() => void (store as ListDialogStore).refreshList());
  const ship = () => after(() => fireEvent.press(screen.getAllByText('Ship')[1]!));
  await ship();
  expect(shownTexts()).toContain('Shipped');
  await ship();
  expect(server.requests('POST actions/ship')).toHaveLength(2);
  await after(release);
});

test('an action that shows nothing can be repeated, too, though an older refresh of the list still hangs', async () => {
  const { grid, server, store } = await drawMeters({}, { actions: [rowAction('remind', 'Remind', refresh)] });
  const release = server.faults.hold('POST records');
  await after(() => void (store as ListDialogStore).refreshList());
  await after(() => grid.props.onSelectItem('M-2'));
  // The action runs on M-2, the selected record. Both runs have to reach the server, although no
  // text on the page changes in between.
  for (let time = 0; time < 2; time++) await after(() => grid.props.onMenuAction({ id: 'remind' }));
  expect(server.requests('POST actions/remind')).toHaveLength(2);
  await after(release);
});

// The presses go to rows 1, 1, 0 and 1 while the list cannot show a result. The first sends O-2,
// the second is dropped, the third sends O-1 because it is another record, and the fourth is
// dropped again. Once the read is released, O-2 can be sent a third time in all.
test('an action is repeated only once the list shows what it has done, and another one at once', async () => {
  const { server } = await drawDocument(sample);
  const release = server.faults.hold('POST records');
  const ship = (row: number) => after(() => fireEvent.press(screen.getAllByText('Ship')[row]!));
  for (const row of [1, 1, 0, 1]) await ship(row);
  const targets = () => server.requests('POST actions/ship').map(({ body }) => (body as { targets: string[] }).targets);
  expect(targets()).toEqual([['O-2'], ['O-1']]);
  await after(release);
  await ship(1);
  expect(targets()).toHaveLength(3);
});

// `times` holds the running total of requests after each press. In the first case the second press
// adds nothing and the third does: 1, 1, 2. In the second case rows 1 and 0 are both sent, the
// next press on row 1 is withheld and the last one goes through: 1, 2, 2, 3.
test.each([
  { what: 'after which the list could not be read', cut: 'POST records', rows: [1, 1, 1], times: [1, 1, 2] },
  { what: 'that got no answer, like one tried since,', cut: 'POST actions/*', rows: [1, 0, 1, 1], times: [1, 2, 2, 3] },
] as const)('an action $what is repeated only on what the user has seen', async ({ cut, rows, times }) => {
  const { server } = await drawDocument(sample);
  if (cut === 'POST actions/*') server.faults.lose(cut);
  server.faults.cut(cut);
  const sent = [];
  for (const row of rows) {
    await after(() => fireEvent.press(screen.getAllByText('Ship')[row]!));
    sent.push(server.requests('POST actions/ship').length);
  }
  expect(sent).toEqual(times);
});

// The device is upright here, so `portrait` goes before `type`, and `landscape` has no say. An
// explicit undefined overrides the "grid" that `drawMeters` sets. "constructor" is a name that
// every plain object inherits, so a careless lookup of the variant would find a function and try
// to draw it.
test.each([
  { attributes: { portrait: 'grid', landscape: 'compact', type: 'compact' }, isGrid: true },
  { attributes: { landscape: 'compact', type: 'grid' }, isGrid: true },
  { attributes: { landscape: 'grid', type: undefined }, isGrid: false },
  { attributes: { type: 'constructor' }, isGrid: false },
])('upright, $attributes is a grid: $isGrid', async ({ attributes, isGrid }) => {
  const { grid } = await drawMeters(attributes);
  expect(grid.Component.mock.calls.length > 0).toBe(isGrid);
  // Without this check a drawing that failed would also count as "not a grid".
  expect(screen.queryByText(/render failed/)).toBeNull();
});

// The page keeps its two records although the quick search and the maintainable list have no
// component here. The search is reported in the log and sends nothing to the server.
test('a list or search that this platform does not draw leaves the page whole', async () => {
  const warn = jest.spyOn(Log, 'warn').mockImplementation();
  const part = { property: { name: 'part' } };
  const { server } = await drawDocument(
    documentOf('SampleList', { quickSearch: {} }, { list: { type: 'maintainable', children: [part] } }),
  );
  expect(shownTexts()).toEqual(['Gasket', 'Valve']);
  expect(warn).toHaveBeenCalledWith('This platform draws no quick search');
  expect(server.requests('POST actions/#search')).toEqual([]);
  warn.mockRestore();
});

// Outside selection mode a tap on M-1 sends "open", and a long press leaves M-2 as the only
// selected record. In selection mode M-3 and M-4 are added and the tap on M-2 takes it out again,
// so "read" concerns M-3 and M-4. The expected array has just two requests, which shows that the
// later taps opened nothing.
test('a tap opens and a long press replaces the selection; in selection mode both only select', async () => {
  const { grid, server } = await drawMeters();
  const selected = () => Object.keys(grid.props.selectedRecords);
  await after(() => grid.props.onChooseItem('M-1'));
  await after(() => grid.props.onSelectItem('M-2'));
  expect(selected()).toEqual(['M-2']);

  await after(() => grid.props.onMenuAction({ id: '#toggleSelectMode' }));
  await after(() => grid.props.onSelectItem('M-3'));
  for (const id of ['M-4', 'M-2']) await after(() => grid.props.onChooseItem(id));
  await after(() => grid.props.onMenuAction({ id: 'read' }));
  expect(server.requests('POST actions/*')).toMatchObject([
    { body: { targets: ['M-1'] } },
    { body: { targets: ['M-3', 'M-4'] } },
  ]);
});

// The theme's font is light, which could not be read on the background of a selected row. The
// selected M-1 must therefore turn black, while M-2 keeps the colour of the theme.
test.each(['compact', 'grid'])('in a dark theme the selected rows of a %s list can be read', async (type) => {
  const view = { quarlDocument: documentOf('Meters', { list: { type } }) as never };
  const theme = new BaseTheme({ colors: { fontDefault: '#eeeeee' } });
  const { store } = await drawDialog(meterList(3, { view }), () => rootStore.themeStore.setTheme(theme));
  const layout = { width: 300, height: 300 };
  // Nothing is measured in a test, so the grid gets the sizes of its column and its scroll view
  // from these events. The measuring column is hidden, hence `includeHiddenElements`.
  if (type === 'grid') {
    const column = screen.getByTestId('measured-reading', { includeHiddenElements: true });
    await after(() => fireEvent(column, 'layout', { nativeEvent: { layout } }));
    await after(() => fireEvent(screen.UNSAFE_getAllByType(ScrollView)[0]!, 'layout', { nativeEvent: { layout } }));
  }
  await after(() => (store as ListDialogStore).setRecordSelectionState('M-1', true));
  expect(screen.getByText('1')).toHaveStyle({ color: '#000000' });
  expect(screen.getByText('2')).toHaveStyle({ color: '#eeeeee' });
});

// Reversing moves M-2 from the end to the top, and the refresh is marked as one by the timer. A
// tap right after that is dropped; 450 ms later the same tap opens the row.
test('a tap opens or ticks no row that the timer has just brought beneath the finger', async () => {
  const wait = stopClock();
  const rows = meterList(3).rows();
  const { grid, server, store } = await drawMeters({}, { rows: () => rows });
  // The declaration returns this same array at each read, so changing it in place changes what the
  // next refresh brings.
  rows.reverse();
  await after(() => {
    (store as ListDialogStore).setRefreshTriggerByTimer(true);
    return store.refresh();
  });
  presses.interrupt();
  for (const times of [0, 1]) {
    presses.begin(10, 10, 'finger');
    await after(() => grid.props.onChooseItem('M-2'));
    expect(server.requests('POST actions/open')).toHaveLength(times);
    wait(450);
  }

  await after(() => grid.props.onMenuAction({ id: '#toggleSelectMode' }));
  // Moves M-2 from the top to the end, which brings M-1 up to the first place. In selection mode
  // the early tap must not tick it.
  rows.push(rows.shift()!);
  await after(() => {
    (store as ListDialogStore).setRefreshTriggerByTimer(true);
    return store.refresh();
  });
  presses.begin(10, 10, 'finger');
  await after(() => grid.props.onChooseItem('M-1'));
  expect(grid.props.selectedRecords).toEqual({});
});

// The order of events is the reverse of the test above: the finger goes down first and the rows
// move 1 ms later. The user aimed at M-2 before it moved, so the tap counts.
test('a tap opens its row, though the timer has moved that before a second tap could follow', async () => {
  const wait = stopClock();
  const rows = meterList(3).rows();
  const { grid, server, store } = await drawMeters({}, { rows: () => rows });
  presses.interrupt();
  presses.begin(10, 10, 'finger');
  wait(1);
  rows.reverse();
  await after(() => {
    (store as ListDialogStore).setRefreshTriggerByTimer(true);
    return store.refresh();
  });
  await after(() => grid.props.onChooseItem('M-2'));
  expect(server.requests('POST actions/open')).toHaveLength(1);
});

// A new first row pushes Valve to index 1, where Pump was. In the first round neither the switch
// nor the button may leave an edit; after 450 ms both do, in the order in which they were used.
test('a switch, and a button that enters a value, leave a row alone that has just come beneath the finger', async () => {
  const wait = stopClock();
  const rows = ['Valve', 'Pump'].map((id): Row => ({ id, isDone: false, count: 0 }));
  const children = [
    { property: { name: 'isDone', isReadMode: false } },
    { action: { expr: "$setProp('count', $prop('count').value + 1)", type: 'button', children: 'More' } },
  ];
  const { store } = await drawDialog(
    list({
      name: 'Checks',
      fields: { isDone: field.boolean('Done'), count: field.integer('Count') },
      rows: () => rows,
      isEditable: true,
      view: { quarlDocument: documentOf('Checks', { list: { children } }) as never },
    }),
  );
  // Reads the switch anew each time, since its props change with the drawing.
  const isOn = () => (screen.getAllByRole('switch')[1]!.props as { value: boolean }).value;
  rows.unshift({ id: 'Fan', isDone: false, count: 0 });
  await after(() => store.refresh());
  presses.interrupt();
  // An empty list stands for the early round, in which the switch must also stay off.
  for (const entered of [[], ['isDone', 'count']]) {
    presses.begin(10, 10, 'finger');
    await after(() => fireEvent(screen.getAllByRole('switch')[1]!, 'valueChange', true));
    await after(() => fireEvent.press(screen.getAllByText('More')[1]!));
    expect([store.edits.map(({ name }) => name), isOn()]).toEqual([entered, entered.length > 0]);
    wait(450);
  }
});

// Each field opens something of its own: a pad, a calendar or a scanner. With two rows, reversing
// puts another record at index 1. The first press must open nothing and the press after 450 ms
// exactly one.
test.each([
  { opener: 'Signature', opened: 'Clear' },
  { opener: 'Due', opened: 'Pick a date' },
  { opener: 'Scan bar code', opened: 'Scanner' },
])('"$opener" opens nothing over a list whose row has just come beneath the finger', async ({ opener, opened }) => {
  const wait = stopClock();
  const fields = { sign: field.signature('Signature'), due: field.date('Due'), code: field.barcode('Code') };
  const rows = ['Valve', 'Pump'].map((id): Row => ({ id, sign: null, due: null, code: null }));
  const children = Object.keys(fields).map((name) => ({ property: { name, isReadMode: false } }));
  const view = { quarlDocument: documentOf('Checks', { list: { children } }) as never };
  const { store } = await drawDialog(list({ name: 'Checks', fields, rows: () => rows, isEditable: true, view }));
  rows.reverse();
  await after(() => store.refresh());
  presses.interrupt();
  for (const count of [0, 1]) {
    presses.begin(10, 10, 'finger');
    await after(() => fireEvent.press(screen.getAllByLabelText(opener)[1]!));
    // `queryAll` gives an empty array where `getAll` would throw, and the first round expects
    // none.
    expect(screen.queryAllByLabelText(opened)).toHaveLength(count);
    wait(450);
  }
});

// Both the tap and the long press hand over undefined here, which must become neither a request
// nor a key of the selection.
test('a row without an id, such as a total, can be neither opened nor selected', async () => {
  const { grid, server } = await drawMeters();
  for (const handle of ['onChooseItem', 'onSelectItem'] as const)
    await after(() => grid.props[handle](undefined as never));
  expect(grid.props.selectedRecords).toEqual({});
  expect(server.requests('POST actions/open')).toEqual([]);
});

// Opening M-1 makes it the record last dealt with. The long press with an empty id has to end
// that, or "read" would be sent for M-1 from the menu of another row.
test('the menu of a row without an id does not act on the record that was opened before', async () => {
  const { grid, server } = await drawMeters();
  await after(() => grid.props.onChooseItem('M-1'));
  await after(() => grid.props.onSelectItem(''));
  await after(() => grid.props.onMenuAction({ id: 'read' }));
  expect(server.requests('POST actions/read')).toEqual([]);
});

// Nothing is selected or opened beforehand, so "read" has no target. The user is told so and no
// request goes out.
test('an entry that needs a record asks the user for one, not the server', async () => {
  const tell = jest.spyOn(toast, 'show').mockImplementation();
  const { grid, server } = await drawMeters();
  await after(() => grid.props.onMenuAction({ id: 'read' }));
  expect(tell).toHaveBeenCalledWith('Choose a record first', expect.anything());
  expect(server.requests('POST actions/*')).toEqual([]);
});

// The first run selects a single index, and the next one extends from it in either direction. From
// 5 to 7 this adds 6 and 7; from 5 back to 3 it adds 3 and 4. The expected order matters, because
// `Object.keys` lists such ids in the order in which they were added.
test.each([
  { runs: [5], selected: [5] },
  { runs: [5, 7], selected: [5, 6, 7] },
  { runs: [5, 3], selected: [5, 3, 4] },
])('runs to $runs select $selected', async ({ runs, selected }) => {
  const { grid } = await drawMeters();
  for (const index of runs) await after(() => grid.props.onSelectMultipleItems(index));
  expect(Object.keys(grid.props.selectedRecords)).toEqual(selected.map((index) => `M-${index}`));
});

// The first argument of the copy call is left out of the comparison; the rest are the record ids,
// the columns and a flag. The range is kept under the root dialog, which the sections of a form
// share, so it also carries the id of the dialog it was made in.
test('a range is copied, and kept for the sections of its form', async () => {
  const performClipboardCopy = jest.fn();
  const { grid } = await drawMeters();
  serviceFactory.setClipboardService({ performClipboardCopy });
  const { dialogStore, uiStore } = grid.props;
  const range = { records: { 'M-1': true, 'M-2': true }, columns: ['reading'] };
  await after(() => grid.props.onSelectRange(range));
  expect(performClipboardCopy.mock.calls.map(([, ...rest]) => rest)).toEqual([[['M-1', 'M-2'], ['reading'], false]]);
  const kept = listHelper.getSelectedRange(uiStore, dialogStore.getRootDialogStore());
  expect(kept).toEqual({ ...range, dialogId: dialogStore.dialog.id });
});

// `toBe` compares the props object itself, so it proves that the selection caused no new drawing
// of the grid. After the next page the values are compared by identity: handlers, menus and even
// the style object have to be the same ones as before. Two pages of 20 make 40 records.
test('a selection does not draw the list, and a page changes nothing but its records', async () => {
  const { grid } = await drawMeters({ 'init-page-size': 20, style: { flex: 1 } });
  const before = grid.props;
  await after(() => before.onSelectItem('M-2'));
  expect(grid.props).toBe(before);

  await after(before.onRequestMore);
  const changed = Object.entries(grid.props).filter(([name, value]) => value !== Reflect.get(before, name));
  expect(changed.map(([name]) => name)).toEqual(['records']);
  expect(grid.props.records).toHaveLength(40);
});

// The first drawing and the timer's read make two requests, and the first pull adds a third. The
// pulls after it join that read, so the count stays at 3, even when the timer marks the refresh as
// its own in between.
test('pulling reads the rows at once, though the read for the timer hangs, and joins the read that shows, also after a tick', async () => {
  const { grid, server, store } = await drawMeters();
  // Several reads have to hang at the same time here, hence the higher number of times.
  const release = server.faults.hold('POST records', { times: 9 });
  await after(() => {
    store.setRefreshTriggerByTimer(true);
    void (store as ListDialogStore).refreshList();
  });
  const asked = [];
  for (let time = 0; time < 4; time++) {
    await after(grid.props.onRefresh);
    await after(() => store.setRefreshTriggerByTimer(true));
    asked.push(server.requests('POST records').length);
  }
  expect(asked).toEqual([3, 3, 3, 3]);
  expect(grid.props.isRefreshing).toBe(true);
  await after(release);
});

// The second request for more arrives while a read is still held. One page of 50 is added to the
// first 50; a page for each call would go beyond 100.
test.each(['onRefresh', 'onRequestMore'] as const)('asking for more during %s brings one page', async (during) => {
  const { grid, server } = await drawMeters();
  const release = server.faults.hold('POST records');
  await after(grid.props[during]);
  await after(grid.props.onRequestMore);
  await after(release);
  expect(grid.props.records).toHaveLength(100);
});

// `sortOrder` is the place of a column among the sort terms, counted from 1, with 0 for none. Two
// sorted columns give 1 and 2, and the descending reading puts M-119 first. A null direction
// removes the term, and false as the last argument drops the other terms.
test('a heading sorts through the server, beside the other terms or alone', async () => {
  const { fields } = meterList(0);
  // The field's name has a dot, while the grid knows its column with "__$__" in that place. Both
  // forms have to lead to the same field.
  const { grid } = await drawMeters({}, { fields: { ...fields, 'pipe.size': fields.reading! } });
  const orders = () => ['pipe__$__size', 'reading'].map((name) => grid.props.getHeaderProps(name).sortOrder);
  await after(() => grid.props.onSortColumn('pipe__$__size', 'asc'));
  await after(() => grid.props.onSortColumn('reading', 'desc'));
  expect([orders(), grid.props.records[0]?.id]).toEqual([[1, 2], 'M-119']);

  await after(() => grid.props.onSortColumn('pipe__$__size', null));
  expect(orders()).toEqual([0, 1]);
  await after(() => grid.props.onSortColumn('pipe__$__size', 'desc', false));
  expect(orders()).toEqual([1, 0]);
});

test('the statistics show a text for each column until they are closed', async () => {
  const statistics = recordPlatformProps('calculateStatistics');
  const show = { action: { id: '#calculateStatistics', type: 'button' } };
  const { store } = await drawDocument(documentOf('SampleList', show, { list: {} }), statistics.install);
  await press('#calculateStatistics');
  // A column without a sum still gets an empty text, so that the texts stay in line with the
  // columns.
  expect(statistics.props.rows).toEqual([{ id: 'Sum', record: ['', '6', '75.00', ''] }]);
  await after(statistics.props.onCancel);
  expect(store).toMatchObject({ calculateStatisticsFormStore: null });
});

// The list is the form's only child, which makes it the last section. The pasted value is the text
// "42", and the server's row ends up with the number 42.
test('a maintainable section saves what is pasted into it', async () => {
  const section = recordPlatformProps('maintainableList');
  const quarlDocument = documentOf('Meters', { list: { type: 'maintainable' } }) as never;
  const meters = meterList(2, { isEditable: true, view: { style: 'DATA', quarlDocument } });
  await drawDialog(form({ name: 'Sheet', children: [meters] }), section.install);
  expect(section.props).toMatchObject({ isEditable: true, lastSection: true });

  await after(section.props.onClearBusy);
  await after(() => section.props.onPaste([{ id: 'M-1', properties: [{ propName: 'reading', value: '42' }] }]));
  expect(meters.rows()[1]).toMatchObject({ reading: 42 });
});

// A row that is one accessible element hides what it contains from a screen reader. That suits
// rows that are merely read, but in write mode the fields within must stay reachable, so no row
// may be such an element.
test.each([
  { isReadMode: true, rows: 2 },
  { isReadMode: false, rows: 0 },
])(
  'with isReadMode $isReadMode, $rows rows are elements that hide their content from VoiceOver',
  async (attributes) => {
    const row = { property: { name: 'reading', isReadMode: attributes.isReadMode } };
    const quarlDocument = documentOf('Meters', { list: { children: [{ box: { children: [row] } }] } }) as never;
    await drawDialog(meterList(2, { isEditable: true, view: { quarlDocument }, dialog: { viewMode: 'WRITE' } }));
    expect(screen.queryAllByRole('row')).toHaveLength(attributes.rows);
  },
);

// Scrolling by 1800 takes the first rows out of the drawn range. The handler kept from M-0's field
// is then called late, as by an input that loses its focus, and must still write to M-0 alone.
test('a field that has been scrolled away still writes to its own record, and no other row takes it over', async () => {
  const properties = recordPlatformProps('property');
  const field = {
    when: { assert: { expr: 'false' }, elseChildren: [{ property: { name: 'reading', isReadMode: false } }] },
  };
  const children = [
    { list: { children: [{ box: { children: [field] } }] } },
    { action: { id: '#save', type: 'text', children: 'Save' } },
  ];
  const view = { quarlDocument: documentOf('Meters', ...children) as never };
  const { server } = await drawDialog(
    meterList(50, { view, isEditable: true, dialog: { viewMode: 'WRITE' } }),
    properties.install,
  );
  // The props of the very first drawing of a field, which belongs to M-0.
  const [first] = properties.Component.mock.calls[0]!;

  await after(() =>
    fireEvent.scroll(screen.UNSAFE_getAllByType(ScrollView).at(-1)!, { nativeEvent: { contentOffset: { y: 1800 } } }),
  );
  // Makes sure that the scrolling has brought other records, without which the check below would
  // prove nothing.
  expect(properties.props.record?.id).not.toBe(first.record?.id);
  await after(() => first.onValueChanged?.('reading', 77));
  await press('Save');
  expect(server.requests('PUT records')).toMatchObject([{ body: { records: [{ id: 'M-0' }] } }]);
});
