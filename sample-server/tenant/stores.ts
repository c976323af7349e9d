/*
 * Offers the warehouse dialogs over one shared `PlantData`. A launcher builds its dialog when
 * tapped, and the lists read `data.spareParts` through a function, so a change made in one dialog
 * appears in another once its rows are read again. The actions change rows in place or replace the
 * array and then answer with `refresh()`, and a broken rule is thrown as a `Refusal`.
 */
import {
  action,
  type Annotations,
  details,
  field,
  form,
  launcher,
  list,
  open,
  refresh,
  Refusal,
  type Row,
  rowAction,
  rowsAction,
} from '../declare';
import type { PlantData } from './createPlantData';
import { stockCountDocument } from './stockCountDocument';

/** The warehouse: a list of thousands, one of a single record, an empty one, and one that is edited in its rows. */
export function storesLaunchers(data: PlantData) {
  const listOf = (title: string, includes?: (part: Row) => boolean) =>
    launcher(title, () => open(partList(data, title, includes)));
  return [
    listOf('Spare Parts'),
    listOf('Out of Stock', ({ stock }) => stock === 0),
    listOf('On Order', ({ isOnOrder }) => isOnOrder === true),
    launcher('Stock Count', () => open(stockCount(data))),
    launcher('Purchasing', () => open(purchasing(data))),
  ];
}

const fields = {
  number: field.text('Part number', { isReadOnly: true }),
  name: field.text('Name', { isRequired: true }),
  stock: field.integer('In stock', {
    // A stock of 2 is drawn in red and 3 is not. Null converts to 0 and is red too, while
    // undefined becomes NaN and stays plain.
    annotate: ({ stock }): Annotations => (Number(stock) < 3 ? { FGND_COLOR: '#C62828' } : {}),
  }),
  shelf: field.text('Shelf'),
  price: field.decimal('Price'),
  isOnOrder: field.boolean('On order'),
};

/**
 * The dialog's name is its title without spaces and signs, as "Spare Parts" gives "SpareParts", so
 * a new title also changes the name.
 */
const partList = (data: PlantData, title: string, includes: (part: Row) => boolean = () => true) =>
  list({
    name: title.replace(/\W/g, ''),
    title,
    fields,
    rows: () => data.spareParts.filter(includes),
    defaultActionId: 'open',
    actions: [
      rowAction('open', 'Open', (row) => open(details({ name: 'SparePart', title: `Part ${row.id}`, fields, row }))),
      rowsAction('order', 'Order', order),
      rowsAction('scrap', 'Scrap', (parts) => {
        // Parts are compared by identity, so the action must receive the same row objects that
        // `rows` returned.
        data.spareParts = data.spareParts.filter((part) => !parts.includes(part));
        return refresh();
      }),
      action('#search', 'Search/Sort'),
      action('#calculateStatistics', 'Statistics'),
      action('#refresh', 'Refresh'),
    ],
  });

const purchasing = (data: PlantData) =>
  form({
    name: 'PurchasingForm',
    title: 'Purchasing',
    layout: 'TABS',
    children: [
      partList(data, 'Running Low', ({ stock }) => Number(stock) < 3),
      partList(data, 'Ordered', ({ isOnOrder }) => isOnOrder === true),
    ],
  });

const stockCount = (data: PlantData) =>
  list({
    name: 'StockCount',
    title: 'Stock Count',
    fields,
    // The slice is a new array of the same row objects, so changes to a row reach the shared data.
    rows: () => data.spareParts.slice(0, 120),
    isEditable: true,
    dialog: { viewMode: 'WRITE' },
    view: { quarlDocument: stockCountDocument },
    actions: [action('#refresh', 'Refresh')],
    // A stock of 500 passes and 501 is refused. The message begins with the part's id because many
    // rows are saved together.
    check({ id, stock }) {
      if (Number(stock) > SHELF_CAPACITY) throw new Refusal(`${id}: a shelf holds no more than ${SHELF_CAPACITY}`);
    },
  });

const SHELF_CAPACITY = 500;

/**
 * All or nothing: the whole selection is checked before any part is marked, so a refusal leaves
 * every row unchanged.
 */
function order(parts: Row[]) {
  const ordered = parts.find(({ isOnOrder }) => isOnOrder);
  if (ordered) throw new Refusal(`${ordered.id} is on order already`);
  for (const part of parts) part.isOnOrder = true;
  return refresh();
}
