/*
 * Lists, opens, creates, completes and deletes the work orders in the shared `data.workOrders`.
 * Lists filter that array whenever their rows are read, and the details of an order work on the
 * row object itself. Each action answers with the step that follows, such as a refresh, a close or
 * another dialog. A new order is typed into a dialog of its own, which its details replace once it
 * is saved.
 */
import {
  action,
  browse,
  close,
  code,
  Content,
  details,
  type Details,
  download,
  field,
  type Fields,
  launcher,
  list,
  open,
  refresh,
  Refusal,
  replaceWith,
  type Row,
  rowAction,
  rowsAction,
  type Values,
} from '../declare';
import { priorities, statuses } from './codes';
import type { PlantData } from './createPlantData';
import { hasCode } from './hasCode';

export const workOrderLaunchers = (data: PlantData) => {
  const listOf = (title: string, includes?: (order: Row) => boolean) =>
    launcher(title, () => open(workOrderList(data, title, includes)));
  return [
    listOf('Work Orders'),
    listOf('My Jobs', ({ technician }) => technician === 'Ann Keller'),
    listOf('Urgent Jobs', ({ priority }) => hasCode(priority, priorities.urgent)),
    listOf('Jobs in Progress', ({ status }) => hasCode(status, statuses.started)),
    listOf('Completed Jobs', ({ status }) => hasCode(status, statuses.completed)),
    launcher('New Work Order', () => open(newWorkOrder(data))),
    launcher('Next Job', () => open(workOrder(data, firstUnfinished(data.workOrders)))),
  ];
};

export function workOrderList(data: PlantData, title: string, includes: (order: Row) => boolean = () => true) {
  // Takes the notes out, so the list has the fields of the details without the long text.
  const { notes: _, ...columns } = fieldsOf(data);
  return list({
    name: 'WorkOrders',
    title,
    fields: columns,
    rows: () => data.workOrders.filter(includes),
    defaultActionId: 'open',
    actions: [
      rowAction('open', 'Open', (order) => open(workOrder(data, order))),
      rowsAction('complete', 'Complete', complete),
      action('new', 'New Work Order', () => open(newWorkOrder(data))),
      action('#search', 'Search/Sort'),
      action('#refresh', 'Refresh'),
    ],
  });
}

/**
 * "Next Job" looks only at the orders after this one and does not wrap round: from the second of
 * three it tries the third, and refuses if that is completed. For an order no longer in the array
 * `indexOf` gives -1, so the search starts at the top.
 */
const workOrder = (data: PlantData, order: Row): Details =>
  details({
    name: 'WorkOrder',
    title: `Work Order ${order.id}`,
    fields: fieldsOf(data),
    row: order,
    check,
    actions: [
      action('complete', 'Complete', ({ rows }) => complete(rows), { modes: ['READ'] }),
      action('jobCard', 'Job Card', () => download(`${order.id}.txt`, Content.ofText(`Job card ${order.id}\n`))),
      action('followUp', 'Follow-up Order', () => open(newWorkOrder(data, { equipment: order.equipment ?? null }))),
      action('next', 'Next Job', () =>
        replaceWith(workOrder(data, firstUnfinished(data.workOrders.slice(data.workOrders.indexOf(order) + 1)))),
      ),
      action('parts', 'Order Parts', () => browse(`https://example.com/suppliers?order=${order.id}`)),
      action('delete', 'Delete', () => {
        // The order is dropped by identity, and the dialog closes because the row it shows has
        // left the data.
        data.workOrders = data.workOrders.filter((other) => other !== order);
        return close();
      }),
      action('#refresh', 'Refresh'),
    ],
  });

/**
 * `known` is spread last, so it overrides the defaults. A follow-up order passes its equipment
 * this way.
 */
const newWorkOrder = (data: PlantData, known: Values = {}) =>
  details({
    name: 'NewWorkOrder',
    title: 'New Work Order',
    fields: fieldsOf(data),
    row: { id: 'new', status: statuses.open, priority: priorities.normal, ...known },
    mode: 'WRITE',
    dialog: { dialogMode: 'CREATE' },
    check,
    onCancelled: close,
    onSaved(values) {
      // One above the highest number in use: after WO-1007 comes WO-1008, and an empty list gives
      // WO-1001. Counting the orders instead could repeat an id after a deletion. Each id needs
      // three characters and then a number, or the result is NaN.
      const id = `WO-${Math.max(1000, ...data.workOrders.map((order) => Number(order.id.slice(3)))) + 1}`;
      // `id` and `number` come after the spread, so they replace the placeholder id "new".
      const order = { ...values, id, number: id };
      data.workOrders.unshift(order);
      return replaceWith(workOrder(data, order));
    },
  });

/**
 * The choices and the hourly rate come from the data, so the fields are built for each dialog. The
 * cost follows the hours: 2.5 hours at a rate of 40 make 100.
 */
const fieldsOf = ({ equipment, technicians, hourlyRate }: PlantData): Fields => ({
  number: field.text('Number', { isReadOnly: true }),
  title: field.text('Title', { isRequired: true }),
  equipment: field.code('Equipment', {
    choices: equipment.map(({ id, name }) => code(id, name as string)),
  }),
  status: field.code('Status', { choices: Object.values(statuses) }),
  priority: field.code('Priority', { choices: Object.values(priorities) }),
  technician: field.text('Technician', {
    cell: { entryMethod: 'COMBO_BOX' },
    choices: technicians.map(({ name = null }) => name),
  }),
  due: field.date('Due'),
  hours: field.decimal('Hours', { sideEffects: ({ hours }) => ({ cost: Number(hours) * hourlyRate }) }),
  cost: field.decimal('Labour cost', { isReadOnly: true }),
  notes: field.textBlock('Notes'),
});

function firstUnfinished(orders: Row[]) {
  const order = orders.find(({ status }) => !hasCode(status, statuses.completed));
  if (!order) throw new Refusal('No job is left');
  return order;
}

/**
 * Zero passes, and so do empty hours, since neither 0 nor NaN is below zero.
 */
function check({ hours }: Row) {
  if (Number(hours) < 0) throw new Refusal('Hours cannot be negative');
}

/**
 * Serves both the selection in a list and the single row of the details. It looks for a completed
 * order before changing any, so a refusal leaves them all as they were.
 */
function complete(orders: Row[]) {
  const done = orders.find(({ status }) => hasCode(status, statuses.completed));
  if (done) throw new Refusal(`${done.id} is completed already`);
  for (const order of orders) order.status = statuses.completed;
  return refresh();
}
