/*
 * Edits properties on drawn pages and checks what reaches the store and the sample server. A typed
 * value goes into the store at once, and its side effects follow as a request after 500 ms of
 * rest, whose answer may change other properties. The tests move a controlled clock over that
 * limit, and hold or refuse requests to bring edits, side effects and saves into awkward orders.
 * Others cover the change to the next record, rows of a list and the props that the platform's
 * control receives.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { PropertyProps } from '@/quarl/platform/elementProps';
import { documents } from '@test/device/documents';
import { documentOf, drawDialog, drawDocument, drawNodes } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { shownTexts } from '@test/drawing/shownTexts';
import { controlClock } from '@test/time/controlClock';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { details, field, list, type Values } from '../../../sample-server/declare';
import { photos } from '../../../sample-server/pictures';
import type { SampleServer } from '../../../sample-server/SampleServer';
import { PropertyNode } from './PropertyNode';
import sample from './PropertyNode.sample.json';

const pass = controlClock();
const SIDE_EFFECTS = 'POST */sideEffects';
/**
 * Finds the field by the text that it shows, so a chain of edits has to name the result of the one
 * before.
 */
const type = (shown: string, text: string) => fireEvent.changeText(screen.getByDisplayValue(shown), text);
/**
 * The first child of each node is the platform's control, so these are the props after
 * PropertyNode has resolved them.
 */
const propsOfControls = () =>
  screen.UNSAFE_getAllByType(PropertyNode).map(({ children }) => children[0].props as PropertyProps);

afterEach(() => jest.restoreAllMocks());

async function editSample() {
  const drawn = await drawDocument(sample);
  await press('Edit');
  return drawn;
}

test('an edit is saved', async () => {
  const { server } = await drawDocument(sample);
  expect(shownTexts()).toEqual(['Part', 'Gasket', 'Quantity', '2', 'Total', '25.00', 'Edit']);
  await press('Edit');
  type('Gasket', 'Flange');
  await pass(500);
  await press('Save');
  expect(shownTexts()).toEqual(['Part', 'Flange', 'Quantity', '2', 'Total', '25.00', 'Edit']);
  // The part is a property without side effects, so even 500 ms of rest send nothing.
  expect(server.requests(SIDE_EFFECTS)).toEqual([]);
});

test('side effects go out 500 ms after the last edit, with the last value', async () => {
  const { server } = await editSample();
  type('2', '3');
  await pass(400);
  type('3', '30');
  // This is 899 ms after the first edit but 499 ms after the second. The second edit must have
  // started the wait again.
  await pass(499);
  expect(server.requests(SIDE_EFFECTS)).toEqual([]);
  await pass(1);
  expect(server.requests(SIDE_EFFECTS)).toMatchObject([{ body: { propertyValue: 30 } }]);
  // Two pieces cost 25.00, so 30 pieces at 12.50 come to 375.00.
  expect(shownTexts()).toContain('375.00');
});

test('the beginning of a number has no side effects, nor has the number that it replaced', async () => {
  const { server } = await editSample();
  type('2', '3');
  // A lone minus sign is no number yet. It must also cancel the waiting 3, which is no longer in
  // the field.
  type('3', '-');
  await pass(500);
  type('-', '-4');
  await pass(500);
  expect(server.requests(SIDE_EFFECTS)).toMatchObject([{ body: { propertyValue: -4 } }]);
});

// A minus sign or an empty field leaves nothing to calculate with, so the text ends after the
// colon instead of showing a wrong number.
test.each([
  ['7', 'Twice: 14'],
  ['-', 'Twice: '],
  ['', 'Twice: '],
])('an expression calculates with the typed number "%s"', async (typed, shown) => {
  const twice = { text: { children: { ref: { expr: "'Twice: ' & $prop('quantity').value * 2" } } } };
  await drawNodes({ property: { name: 'quantity' } }, twice, { action: { id: '#edit' } });
  await press('Edit');
  type('2', typed);
  expect(screen.getByText(shown)).toBeTruthy();
});

test('side effects outlive their field', async () => {
  const { server } = await editSample();
  type('2', '3');
  // The wait must not belong to the field: leaving the page within 500 ms would otherwise lose the
  // effects of the last edit.
  screen.unmount();
  await pass(500);
  expect(server.requests(SIDE_EFFECTS)).toHaveLength(1);
});

test.each(['Cancel', 'closing'])('waiting side effects are dropped by %s', async (end) => {
  const { server, formStore, onError } = await editSample();
  type('2', '3');
  // Both ways end the edit itself, so there is nothing left for the side effects to follow from,
  // and nothing to report.
  await (end === 'closing' ? act(() => formStore.destroy()) : press(end));
  await pass(500);
  expect(server.requests(SIDE_EFFECTS)).toEqual([]);
  expect(onError).not.toHaveBeenCalled();
});

/** An order whose price follows from its quantity, and is saved with it. */
async function editOrder() {
  // The price is ten times the quantity: 2 gives 20, 3 gives 30. A saved pair that breaks this
  // shows that the save did not wait for the side effects.
  const price = ({ quantity }: Values) => ({ price: Number(quantity) * 10 });
  const fields = {
    quantity: field.integer('Quantity', { sideEffects: price }),
    price: field.integer('Price'),
  };
  const row = { id: '1', quantity: 2, price: 20 };
  // The sample server saves into this row, so the tests read the stored values from it.
  return { row, ...(await drawDialog(details({ name: 'Order', fields, row, mode: 'WRITE' }))) };
}

test.each([
  { story: 'at once', happen: async () => {}, saved: { quantity: 3, price: 30 }, reported: 0 },
  {
    story: 'while side effects are on their way',
    happen: async () => {
      await pass(500);
      // The request for 3 has gone out when 4 is typed. The save must not store the price of 30
      // that belongs to the old quantity.
      type('3', '4');
    },
    saved: { quantity: 4, price: 40 },
    reported: 0,
  },
  {
    story: 'after side effects that have failed',
    happen: async (server: SampleServer) => {
      // One refusal is used up by the first request. "Save" asks again and gets the price of 30,
      // and the user has heard of one error.
      server.faults.refuse(SIDE_EFFECTS, 'No prices');
      await pass(500);
    },
    saved: { quantity: 3, price: 30 },
    reported: 1,
  },
  {
    story: 'although they fail twice',
    happen: async (server: SampleServer) => {
      // The second attempt is refused too. The quantity is stored all the same, with the old price
      // of 20, so a failing calculation does not block the save.
      for (let count = 0; count < 2; count++) server.faults.refuse(SIDE_EFFECTS, 'No prices');
    },
    saved: { quantity: 3, price: 20 },
    reported: 1,
  },
])('"Save" $story stores what belongs together', async ({ happen, saved, reported }) => {
  const { server, row, onError } = await editOrder();
  type('2', '3');
  await happen(server);
  await press('Save');
  await letAnswersArrive();
  expect(row).toMatchObject(saved);
  expect(onError).toHaveBeenCalledTimes(reported);
});

test('what is typed during a save has its side effects afterwards, with the last value', async () => {
  const { server, row } = await editOrder();
  const release = server.faults.hold('PUT record');
  await press('Save');
  for (const [shown, text] of [
    ['2', '168'],
    ['168', '86'],
  ] as const) {
    type(shown, text);
    // The usual 500 ms pass after each edit, yet nothing may go out while the record is still
    // being written.
    await pass(500);
  }
  expect(server.requests(SIDE_EFFECTS)).toEqual([]);
  release();
  // The first round brings the answer to the save, and the second leaves time for the side effects
  // that follow it.
  await letAnswersArrive();
  await letAnswersArrive();
  expect(server.requests(SIDE_EFFECTS)).toMatchObject([{ body: { propertyValue: 86 } }]);
  await press('Save');
  await letAnswersArrive();
  // The second save stores 86 with its price of 860. The 168 in between was never sent.
  expect(row).toMatchObject({ quantity: 86, price: 860 });
});

test('a slow server works out one value after the other', async () => {
  const { server } = await editOrder();
  const release = server.faults.hold(SIDE_EFFECTS);
  for (const [shown, text] of [
    ['2', '168'],
    ['168', '86'],
  ] as const) {
    type(shown, text);
    await pass(500);
  }
  // The request for 168 is still held, so the one for 86 has to wait for it. Sent side by side,
  // the answers could arrive in the wrong order and leave the price of 168.
  expect(server.requests(SIDE_EFFECTS)).toHaveLength(1);
  release();
  await letAnswersArrive();
  await letAnswersArrive();
  expect(shownTexts()).toEqual(expect.arrayContaining(['86', '860']));
});

test('failed side effects are reported, and the edit stays', async () => {
  const { server, onError } = await editSample();
  server.faults.refuse(SIDE_EFFECTS, 'No prices');
  type('2', '3');
  await pass(500);
  expect(onError.mock.calls).toMatchObject([[{ title: 'Error processing property change' }]]);
  expect(screen.getByDisplayValue('3')).toBeTruthy();
});

describe('the next record', () => {
  const fields = {
    note: field.text('Note'),
    due: field.date('Due'),
    photo: field.picture('Photo'),
    isOpen: field.boolean('Open'),
    unit: field.text('Unit', { choices: ['bar', 'psi'], cell: { entryMethod: 'COMBO_BOX' } }),
    serial: field.barcode('Serial number'),
    paint: field.color('Paint'),
  };
  // Both records have these values in common, so a control cannot notice the change of record by a
  // changed value.
  const same = { photo: photos.pump, isOpen: true, unit: 'bar' };
  const rowOf = (id: string, note: string, day: string) => ({ id, note, due: `2024-04-0${day}`, ...same });

  async function editFirst() {
    const meter = details({ name: 'Meter', fields, row: rowOf('M-1', 'Dry', '3'), mode: 'WRITE' });
    const { store } = await drawDialog(meter);
    // The server gives out the second record from here on, while the page shows the first until it
    // reads again.
    meter.row = rowOf('M-2', 'Leaks', '4');
    return store as DetailsDialogStore;
  }

  test('is given nothing that was entered before it is drawn, and shows its own', async () => {
    const store = await editFirst();
    // Within one act the page is not drawn between the steps. The store already has the second
    // record when the old controls, still showing "Dry" and "bar", report their edits.
    await act(async () => {
      await store.readRecord();
      type('Dry', 'Dry!');
      type('bar', 'bars');
      fireEvent(screen.getByLabelText('Open'), 'valueChange', false);
    });
    expect(store.hasUnsavedChanges).toBe(false);
    expect(screen.getByLabelText('Open')).toHaveProp('value', true);
    expect(screen.getByLabelText('Unit')).toHaveDisplayValue('bar');
    // Once the new record is drawn, its controls work again, and the edit is the one entry in the
    // store.
    type('Leaks', 'Leaks!');
    expect(store.edits).toMatchObject([{ name: 'note', value: 'Leaks!' }]);
  });

  test('is not given the file that was being picked for the former', async () => {
    const plan = details({ name: 'Plan', fields: { plan: field.file('Plan') }, row: { id: 'P-1' }, mode: 'WRITE' });
    const { store } = await drawDialog(plan);
    let choose = () => {};
    // The picker stays open until choose is called, which happens after the next record has been
    // read. The file must then be dropped.
    documents.pick.mockReturnValueOnce(
      new Promise((resolve) => (choose = () => resolve([{ name: 'a.pdf', readBase64: async () => 'QQ==' } as never]))),
    );
    fireEvent.press(screen.getByRole('button', { name: /Choose a file/i }));
    plan.row = { id: 'P-2' };
    await act(() => (store as DetailsDialogStore).readRecord());
    choose();
    await letAnswersArrive();
    expect(store.hasUnsavedChanges).toBe(false);
  });

  // Each way lists the presses that open something, in order, and shown is a text or label found
  // only while it is open.
  test.each([
    { opened: 'the picker of a date', way: ['Due: 4/3/24'], shown: 'Pick a date' },
    { opened: 'a list of values', way: ['Show values'], shown: 'psi' },
    { opened: 'the question about a picture', way: ['Photo', 'Delete Image'], shown: 'Delete' },
    { opened: 'the scanner', way: ['Scan bar code'], shown: 'Camera' },
    { opened: 'the palette', way: ['Pick a color: Paint'], shown: 'Green' },
  ])('closes $opened that was opened for the former', async ({ way, shown }) => {
    const store = await editFirst();
    for (const label of way) {
      // Some of these controls are buttons and others plain text, so the button is tried first.
      fireEvent.press(screen.queryByRole('button', { name: label }) ?? screen.getByText(label));
      await letAnswersArrive();
    }
    const find = () => screen.queryByText(shown) ?? screen.queryByLabelText(shown);
    expect(find()).toBeTruthy();
    await act(() => store.readRecord());
    expect(find()).toBeNull();
  });
});

test('an edit in a list row goes to that row, without side effects', async () => {
  const cell = { property: { name: 'quantity', isReadMode: false } };
  // Index 1 is the second record of the list, O-2, whose quantity is 4.
  const row = { ref: { name: '$scope_record', expr: '$records[1]', children: [cell] } };
  const { server, store } = await drawDocument(documentOf('SampleList', row));
  type('4', '5');
  // Calls the control's handler directly, with a name other than its own, to store a file in the
  // same row.
  act(() => propsOfControls()[0]?.onValueChanged?.('shelf', 'QQ==', 'image/png'));
  await pass(500);
  const valueOf = (name: string) => (store as ListDialogStore).getProperty({ id: 'O-2' }, name)?.value;
  expect(Number(valueOf('quantity'))).toBe(5);
  expect(valueOf('shelf')).toMatchObject({ contentType: 'image/png' });
  expect(server.requests(SIDE_EFFECTS)).toEqual([]);
});

test('a row without an id, such as a total, cannot be edited', async () => {
  const cells = [
    { property: { name: 'hours', isReadMode: false } },
    { action: { expr: "$setProp('hours', 8)", type: 'text', children: 'All day' } },
  ];
  const rows = [0, 1].map((at) => ({ ref: { name: '$scope_record', expr: `$records[${at}]`, children: cells } }));
  const times = list({
    name: 'Times',
    fields: { hours: field.decimal('Hours') },
    rows: () => [
      { id: 'T-1', hours: 1 },
      { id: '', hours: 2 },
    ],
    view: { quarlDocument: documentOf('Times', ...rows) as never },
  });
  const { store } = await drawDialog(times);
  // The cell asks for editing in both rows, but the second one has no id to store an edit under,
  // so its control is switched to reading.
  expect(propsOfControls().map(({ isReadMode }) => isReadMode)).toEqual([false, true]);
  for (const button of screen.getAllByText('All day')) fireEvent.press(button);
  // The buttons of both rows were pressed, and the buffer holds an entry for the first row alone.
  // An expression cannot get round the rule for rows without an id.
  expect([...(store as ListDialogStore).propBuffer.keys()]).toHaveLength(1);
});

test('a gauge without its property becomes a bar chart that says so', async () => {
  // No property of that name exists, so the control receives a substitute that carries the error
  // text in place of the gauge.
  await drawNodes({ property: { name: 'level', xStyle: { gaugeChartProp: {} } } });
  expect(propsOfControls()).toMatchObject([
    {
      property: { value: 99, errorMessage: 'Binding error. Property not found for binding: level' },
      xStyle: { barChartProp: { barColor: 'deeppink' } },
    },
  ]);
});

test('in a PUM build the first writable property takes the focus', async () => {
  jest.spyOn(BuildGlobals, 'isPUM').mockReturnValue(true);
  const fields = { tag: field.text('Tag', { isReadOnly: true }), part: field.text('Part'), note: field.text('Note') };
  await drawDialog(details({ name: 'Part', fields, row: { id: '1' }, mode: 'WRITE' }));
  // The first control, the read-only tag, is left out. Both others are told the same name, "part",
  // so each can compare it with its own, and the last one is marked as such.
  expect(propsOfControls().slice(1)).toMatchObject([
    { focusPropertyName: 'part', isLastProperty: false },
    { focusPropertyName: 'part', isLastProperty: true },
  ]);
});
