/*
 * Builds a calendar of visits around the current day. The plan holds offsets instead of dates,
 * createVisits turns them into rows of date and time texts, and the calendar view finds its start
 * and end through the property names. Opening, editing and completing all work on those same row
 * objects.
 */
import { addDays } from 'date-fns/addDays';
import { lightFormat } from 'date-fns/lightFormat';
import { close, details, field, list, open, refresh, type Row, rowAction } from '../../declare';
import { tag } from '../../tag';

/** Each by its days from today, with its times or its length in days. */
const plan: [days: number, what: string, from?: string, to?: string | number][] = [
  [0, 'Shift handover', '07:30', '08:00'],
  [0, 'Pump audit', '13:05', '14:30'],
  [0, 'Crane test', '13:30', '15:00'],
  [0, 'Call the supplier', '16:00'],
  [0, 'Safety day'],
  [1, 'Seal change', '09:00', '12:00'],
  [-9, 'Stocktaking', undefined, 2],
  [-3, 'Filter change', '10:00', '11:00'],
  [6, 'Turbine overhaul', undefined, 4],
  [45, 'Boiler inspection', '09:00', '11:00'],
  [-45, 'Tank cleaning', '08:00', '16:00'],
];

/**
 * A text as the end is a time on the same day; a number is days added to the start. With today as
 * 2026-03-10, 'Turbine overhaul' runs from 2026-03-16 to 2026-03-20 without times. 'Call the
 * supplier' has a start time but no end, so both end values are null.
 */
export const createVisits = (today = new Date()): Row[] =>
  plan.map(([days, what, from, to], index) => ({
    id: `V-${index + 1}`,
    what,
    from: lightFormat(addDays(today, days), 'yyyy-MM-dd'),
    fromTime: from ? `${from}:00` : null,
    to: to ? lightFormat(addDays(today, days + (typeof to === 'number' ? to : 0)), 'yyyy-MM-dd') : null,
    toTime: typeof to === 'string' ? `${to}:00` : null,
    isDone: false,
  }));

const fields = {
  what: field.text('Visit'),
  from: field.date('Start'),
  fromTime: field.time('Start time'),
  to: field.date('End'),
  toTime: field.time('End time'),
  isDone: field.boolean('Done'),
};

/**
 * Takes the row itself, not a copy. The edit action spreads this dialog and overrides its mode.
 */
const visit = (row: Row) => details({ name: 'Visit', title: 'Visit', fields, row });

export const visitCalendar = (visits: Row[]) =>
  list({
    name: 'Visits',
    title: 'Visits',
    fields,
    rows: () => visits,
    defaultActionId: 'open',
    // Runs per row, so a completed visit turns green once the list is refreshed.
    annotate: ({ isDone }): Record<string, string> => (isDone ? { BGND_COLOR: '#2e7d4f' } : {}),
    view: {
      type: tag('Calendar'),
      descriptionPropertyName: 'what',
      startDatePropertyName: 'from',
      startTimePropertyName: 'fromTime',
      endDatePropertyName: 'to',
      endTimePropertyName: 'toTime',
    },
    actions: [
      rowAction('open', 'Open', (row) => open(visit(row))),
      rowAction('edit', 'Edit', (row) => open({ ...visit(row), mode: 'WRITE', onSaved: close })),
      rowAction('complete', 'Complete', (row) => {
        // The new text is put together from the old one before the assignment overwrites it. The
        // refresh has to follow, or the calendar would go on showing the earlier state.
        Object.assign(row, { isDone: true, what: `${row.what as string} (done)` });
        return refresh();
      }),
    ],
  });
