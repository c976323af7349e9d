/*
 * Provides repairs with their steps, and forms for findings and damage reports, for use offline.
 * One data object runs through all of it: lists read its arrays, and saved reports are pushed into
 * them. Repairs lead to steps and steps lead back to their repair, each dialog being built only
 * when its action runs, so the two functions can call each other without end. Actions that open a
 * form to write in are wrapped in fills, the others in shows.
 */
import {
  action,
  close,
  Content,
  details,
  type Details,
  download,
  field,
  fills,
  list,
  offlineLauncher,
  open,
  type Outcome,
  Refusal,
  type Row,
  rowAction,
  shows,
} from '../declare';
import { photos } from '../pictures';
import { statuses } from './codes';

/**
 * Follows the function's return value, so the arrays are described in one place.
 */
type FieldWork = ReturnType<typeof createFieldWork>;

/** What the users create lands in `findings` and `damages`, in the order of its arrival. */
export function createFieldWork() {
  // Steps point to these ids through their repair property, so a changed id must be changed there
  // too.
  const repairs: Row[] = [
    { id: 'R-1', Name: 'Pump overhaul', note: 'Seal drips', hours: 3, status: statuses.open, photo: null },
    { id: 'R-2', Name: 'Valve check', note: 'Yearly', hours: 5, status: statuses.started, photo: photos.valve },
    { id: 'R-3', Name: 'Tank cleaning', note: 'Needs a permit', hours: 8, status: statuses.open, photo: null },
  ];
  // The tank has no steps.
  const steps: Row[] = [
    { id: 'ST-1', repair: 'R-1', task: 'Drain the casing', remark: null },
    { id: 'ST-2', repair: 'R-1', task: 'Fit the new seal', remark: null },
    { id: 'ST-3', repair: 'R-2', task: 'Turn the handwheel', remark: null },
  ];
  // The casts give the empty arrays a row type; without them the compiler could not tell what they
  // will hold.
  return { repairs, steps, findings: [] as Row[], damages: [] as Row[] };
}

export const repairManual = Content.ofText('Close the valve first.\nThen drain the casing through the 1½" plug.\n');

/** Dialogs for the briefcase that generic pages show. */
export const repairLaunchers = (data: FieldWork) => [
  offlineLauncher('Repairs', () => open(repairList(data))),
  // Unlike the other forms, this one stays when it is saved, in read mode.
  offlineLauncher('Report Damage', () => open(report('Damage', 'New Damage Report', data.damages))),
];

/**
 * Shared by the picture fields of the repair and of the reports.
 */
const inline = { cell: { displayMediaInline: true } };
const repairFields = {
  // The Download Manager lists a record under this property.
  Name: field.text('Repair', { isReadOnly: true }),
  note: field.text('Note'),
  hours: field.integer('Hours'),
  status: field.code('Status', { choices: Object.values(statuses) }),
  photo: field.picture('Photo', inline),
};
const stepFields = { task: field.text('Task', { isReadOnly: true }), remark: field.text('Remark') };

/**
 * The list shows two of the repair's fields; the others appear once a repair is opened.
 */
function repairList(data: FieldWork) {
  const { Name, note } = repairFields;
  return list({
    name: 'Repairs',
    title: 'Repairs',
    offlineMode: 'EXPLICIT',
    fields: { Name, note },
    rows: () => data.repairs,
    defaultActionId: 'open',
    actions: [
      shows(rowAction('open', 'Open', (row) => open(repair(data, row)))),
      fills(rowAction('edit', 'Change', (row) => edit(repair(data, row), 'Change Repair'))),
    ],
  });
}

/**
 * Takes the whole data object because its actions reach beyond the row, to the findings and the
 * steps.
 */
function repair(data: FieldWork, row: Row): Details {
  // Builds a new form for each opening, so every finding starts unsaved. The repair's id goes into
  // the row and ties the finding to it.
  const finding = () => report('Finding', 'New Finding', data.findings, { repair: row.id }, leave);
  const actions = [
    fills(action('addFinding', 'Add Finding', () => open(finding()))),
    shows(action('showSteps', 'Show Steps', () => open(stepList(data, row)))),
    shows(action('manual', 'Manual', () => download('manual.txt', repairManual))),
  ];
  return details({
    name: 'Repair',
    title: `Repair ${row.id}`,
    fields: repairFields,
    row,
    actions,
    // A download looks for a details dialog's actions here only.
    barActions: actions,
    // Exactly 24 passes and 25 is refused. An empty value counts as 0 and passes. The change form
    // takes this check over through edit.
    check({ hours }) {
      if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
    },
  });
}

/**
 * Receives the repair's row, not just its id, so that Show Repair can lead back to the same
 * object.
 */
function stepList(data: FieldWork, repairRow: Row) {
  const step = (row: Row) => details({ name: 'Step', title: `Step ${row.id}`, fields: stepFields, row });
  return list({
    name: 'Steps',
    title: `Steps of ${repairRow.id}`,
    offlineMode: 'IMPLICIT',
    recordId: repairRow.id,
    fields: stepFields,
    // Filters anew on each call. R-1 has two steps, while R-3 has none and gives an empty list.
    rows: () => data.steps.filter((row) => row.repair === repairRow.id),
    defaultActionId: 'open',
    actions: [
      shows(rowAction('open', 'Open', (row) => open(step(row)))),
      fills(rowAction('edit', 'Change', (row) => edit(step(row), 'Change Step'))),
      shows(action('showRepair', 'Show Repair', () => open(repair(data, repairRow)))),
    ],
  });
}

/**
 * Closes the dialog and asks for a refresh as well, so that the screen behind it shows what was
 * saved.
 */
const leave = (): Outcome => ({ ...close(), refresh: true });

/**
 * Makes a writable twin of a dialog: same fields, row and check, but no actions. A Repair becomes
 * EditRepair. Cancelling closes without a refresh, since nothing has changed.
 */
const edit = ({ name, fields, row, check }: Details, title: string) =>
  open(details({ name: `Edit${name}`, title, fields, row, check, mode: 'WRITE', onSaved: leave, onCancelled: close }));

/** A form that adds one row to `reports`, however often it is written. */
function report(name: string, title: string, reports: Row[], values = {}, onSaved?: () => Outcome) {
  // Belongs to this one form: check and onSaved share it, and another call of report starts again
  // with false.
  let isSaved = false;
  return details({
    name,
    title,
    mode: 'WRITE',
    fields: {
      text: field.text(name, { isRequired: true }),
      photo: field.picture('Photo', inline),
      closeUp: field.picture('Close-up', inline),
    },
    row: { id: 'null', text: '', photo: null, closeUp: null, ...values },
    // Refuses a second save of a form that stays open, which would otherwise add the same report
    // twice.
    check() {
      if (isSaved) throw new Refusal('This has been saved already');
    },
    // The new id comes after the spread and so replaces the form's own: the first finding becomes
    // Finding-1. Without a handler the result is undefined, as for the damage report.
    onSaved(row) {
      isSaved = true;
      reports.push({ ...row, id: `${name}-${reports.length + 1}` });
      return onSaved?.();
    },
    onCancelled: close,
  });
}
