/*
 * Keeps a fixed set of notifications and offers one launcher that opens them as a list, whose
 * columns match the keys of the rows.
 */
import { field, launcher, list, open } from '../declare';

const fields = { title: field.text('Notification'), text: field.text('Text') };

const rows = [
  { id: 'N1', title: 'Feed water pump P-101', text: 'The seal is leaking again.' },
  { id: 'N2', title: 'Spare parts', text: 'Your order has arrived at the stores.' },
];

/** What the bell in the headers opens. */
export const notificationsLauncher = launcher('Notifications', () =>
  open(list({ name: 'Notifications', title: 'Notifications', fields, rows: () => rows })),
);
