/*
 * Lists the inspections and opens one as a dialog laid out by the inspection document. Both
 * launchers lead to the same dialog, one through a row of the list and the other directly.
 */
import { details, field, launcher, list, open, rowAction, type Row } from '../declare';
import type { PlantData } from './createPlantData';
import { inspectionDocument } from './inspectionDocument';

/**
 * The dates run backwards from the first row, so index 0 is the latest inspection, IN-201. The
 * list must not be empty.
 */
export const inspectionLaunchers = ({ inspections }: PlantData) => [
  launcher('Inspections', () => open(inspectionList(inspections))),
  launcher('Last Inspection', () => open(inspection(inspections[0]!))),
];

const inline = { cell: { displayMediaInline: true } };
/**
 * The inspection document refers to these keys by name, so rename them in both places. The list
 * leaves out the close-up and the signature.
 */
const fields = {
  subject: field.text('Inspection', { isReadOnly: true }),
  date: field.date('Date'),
  finding: field.text('Finding'),
  photo: field.picture('Photo', inline),
  closeUp: field.picture('Close-up', inline),
  signature: field.signature('Signature', inline),
};

const inspectionList = (rows: Row[]) =>
  list({
    name: 'Inspections',
    title: 'Inspections',
    fields: { subject: fields.subject, photo: fields.photo, finding: fields.finding, date: fields.date },
    rows: () => rows,
    defaultActionId: 'open',
    actions: [rowAction('open', 'Open', (row) => open(inspection(row)))],
  });

const inspection = (row: Row) =>
  details({ name: 'Inspection', title: 'Inspection', fields, row, view: { quarlDocument: inspectionDocument } });
