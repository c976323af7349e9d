/*
 * Builds two sample dialogs about a meter, a details form and a list; what the caller passes in
 * `more` is spread last and so replaces the defaults.
 */
import { type Details, details, field, type List, list, type Row } from '../sample-server/declare';

/** A small details dialog. A change of `name` or `reading` has side effects. */
export const meter = (more: Partial<Details> = {}) =>
  details({
    name: 'Meter',
    row: { id: 'M-1', name: 'Inlet', reading: 10, cost: 20, note: '' },
    fields: {
      name: field.text('Name', { sideEffects: () => ({}) }),
      reading: field.decimal('Reading', { sideEffects: ({ reading }) => ({ cost: Number(reading) * 2 }) }),
      cost: field.decimal('Cost'),
      note: field.text('Note', { choices: ({ name }) => [`Check ${name as string}`] }),
    },
    ...more,
  });

/**
 * `meterList(3)` holds M-0 to M-2 with the readings 0 to 2, and a count of 0 gives an empty list.
 */
export function meterList(count: number, more: Partial<List> = {}) {
  const rows: Row[] = Array.from({ length: count }, (_, index) => ({ id: `M-${index}`, reading: index }));
  return list({ name: 'Meters', fields: { reading: field.integer('Reading') }, rows: () => rows, ...more });
}
