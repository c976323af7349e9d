/*
 * Builds a report row and the dialog that shows it through markup. The field keys tie the parts
 * together: the row holds values under them and the markup binds its controls to them. Approve and
 * Print both work on the row object that the caller passed in.
 */
import { action, code, Content, details, download, field, refresh, type Row } from '../../declare';
import { editScreen } from './editScreen';
import { testReportMarkup } from './testReportMarkup';

/**
 * The first entry is also the medium of a new report, so a new order here changes that default.
 */
const media = [code('W', 'Water'), code('O', 'Hydraulic oil'), code('N', 'Nitrogen')];

/**
 * Gives a new object on each call, because approving changes the row in place.
 */
export const createTestReport = (): Row => ({
  id: 'T-2041',
  number: 'T-2041',
  customer: 'Harbour Refinery',
  machine: 'Feed water pump P-101',
  day: '2027-01-18',
  start: '09:30:00',
  medium: media[0]!,
  isIsolated: true,
  isVented: false,
  pressure: 12.4,
  load: 68,
  level: 40,
  remarks: 'Slight weeping at the shaft seal.\nWithin the limit.',
  result: 'open',
  photo: null,
  signature: null,
  state: 'Draft',
});

/** A paper form of three pages, drawn in Folvo. */
export const testReport = (row: Row) =>
  details({
    name: 'TestReport',
    title: 'Test Report',
    row,
    fields: {
      number: field.text('Report', { isReadOnly: true }),
      customer: field.text('Customer', { isRequired: true }),
      machine: field.text('Machine'),
      day: field.date('Date'),
      start: field.time('Start'),
      medium: field.code('Medium', { choices: media }),
      isIsolated: field.boolean('Isolated'),
      isVented: field.boolean('Vented'),
      pressure: field.decimal('Pressure'),
      load: field.integer('Motor load'),
      level: field.integer('Oil level'),
      remarks: field.textBlock('Remarks'),
      result: field.text('Result'),
      photo: field.picture('Photo'),
      signature: field.signature('Signature'),
      state: field.text('State', { isReadOnly: true }),
    },
    actions: [
      action('approve', 'Approve', ({ edits }) => {
        // The state is assigned last and wins over one among the edits: { load: 70, state: 'Draft'
        // } leaves load 70 and state 'Approved'.
        Object.assign(row, edits, { state: 'Approved' });
        return refresh();
      }),
      action('print', 'Print', () => download(`${row.id}.txt`, Content.ofText(JSON.stringify(row, null, 2)))),
      editScreen,
    ],
    view: { folvoMarkup: testReportMarkup },
  });
