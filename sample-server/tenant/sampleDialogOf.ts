/*
 * Builds a sample dialog around a Quarl document by searching its JSON for known view ids, in a
 * fixed order in which the first match decides. `orders` makes new rows for each dialog, so
 * shipping in one leaves the next as it was. The details and the list share `fields`, while the
 * capture page has its own and writes its outcome into its own row.
 */
import type * as wire from '../../src/sdk/wire';
import { action, code, details, field, form, formOf, list, refresh, type Row, rowAction, stay } from '../declare';
import { describePosition } from './captureDialog';
import { sampleViz } from './models';
import { sampleViews } from './planning';

/**
 * A fresh form to try a Quarl document on. The document's view node says where it goes: on the form "SampleForm"
 * with both children, on the list "SampleList", on "SampleCapture", which takes values from the device, on one of
 * `sampleViews`, on "SampleViz", or else on the details "SampleDetails".
 */
export function sampleDialogOf(quarlDocument: object, title = 'Sample', renderingUrl = '') {
  // The search covers the serialized text, so an id is found at any depth, but only as a whole:
  // "SampleListing" does not count as "SampleList".
  const names = (viewId: string) => JSON.stringify(quarlDocument).includes(`"id":"${viewId}"`);
  const view = { quarlDocument: quarlDocument as wire.Json };
  if (names('SampleForm'))
    return form({ name: 'SampleForm', title, view, children: [sampleDetails(), sampleList()], actions: [archive] });
  if (names('SampleCapture')) return formOf({ ...sampleCapture(), title, view });
  for (const [name, create] of Object.entries({ ...sampleViews, SampleViz: () => sampleViz(renderingUrl) })) {
    if (!names(name)) continue;
    const child = create();
    // The child is renamed to the id that was found. Its own view settings stay, apart from
    // `quarlDocument`, which is spread last.
    return form({ name: `${name}Form`, title, children: [{ ...child, name, view: { ...child.view, ...view } }] });
  }
  const child = names('SampleList') ? sampleList() : sampleDetails();
  // Placed after the spread, `actions` replaces any that `formOf` returned under that key.
  return { ...formOf({ ...child, title, view }), actions: [archive] };
}

const PRICE = 12.5;
const archive = action('archive', 'Archive', stay);
const [open, shipped] = [code('OPEN', 'Open'), code('SHIPPED', 'Shipped')];

const fields = {
  part: field.text('Part'),
  quantity: field.integer('Quantity', { sideEffects: ({ quantity }) => ({ total: Number(quantity) * PRICE }) }),
  total: field.decimal('Total', { isReadOnly: true }),
  state: field.code('State', { choices: [open, shipped] }),
  shelf: field.text(),
};

const orders = (): [Row, Row] => [
  { id: 'O-1', part: 'Gasket', quantity: 2, total: 25, state: open, shelf: 'B-14' },
  { id: 'O-2', part: 'Valve', quantity: 4, total: 50, state: open, shelf: 'C-02' },
];

/**
 * Changes the row object itself, so the refreshed dialog must still hold that same object.
 */
function ship(row: Row) {
  row.state = shipped;
  return refresh();
}

function sampleDetails() {
  const [row] = orders();
  const actions = [action('ship', 'Ship', () => ship(row), { modes: ['READ'] })];
  return details({ name: 'SampleDetails', title: 'Order', fields, row, actions });
}

function sampleCapture() {
  return details({
    name: 'SampleCapture',
    mode: 'WRITE',
    fields: {
      GEOFIX_PROP: field.position(),
      BARCODESCAN_PROP: field.text(),
      NFCSCAN_PROP: field.text(),
      result: field.text('Result', { isReadOnly: true }),
    },
    row: { id: 'capture', result: 'Nothing is saved yet' },
    onSaved(row) {
      // The first value that is neither null nor undefined wins: bar code, then NFC tag, then
      // position. An empty text would count as a value.
      row.result = row.BARCODESCAN_PROP ?? row.NFCSCAN_PROP ?? describePosition(row.GEOFIX_PROP ?? null);
    },
  });
}

function sampleList() {
  // Made once, outside the `rows` function. Calling `orders()` in there would bring back the open
  // state at each refresh.
  const rows = orders();
  const actions = [rowAction('ship', 'Ship', ship)];
  return list({ name: 'SampleList', title: 'Orders', fields, rows: () => rows, actions, isEditable: true });
}
