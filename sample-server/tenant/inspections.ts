import fs from 'node:fs';
import path from 'node:path';
import { Content, details, field, launcher, list, open, rowAction, type Row } from '../declare';
import type { PlantData } from './createPlantData';
import { cycle } from './cycle';

export const inspectionLaunchers = ({ inspections }: PlantData) => [
  launcher('Inspections', () => open(inspectionList(inspections))),
];

/** None is signed yet, and every fourth still lacks its photo. */
export const createInspections = (equipment: Row[]): Row[] =>
  Array.from({ length: 60 }, (_, index) => ({
    id: `IN-${201 + index}`,
    subject: `IN-${201 + index} ${String(cycle(equipment, index).name)}`,
    date: new Date(Date.UTC(2026, 11, 18 - index)).toISOString().slice(0, 10),
    finding: cycle(findings, index),
    photo: index % 4 === 3 ? null : cycle(photos, index),
    closeUp: null,
    signature: null,
  }));

const findings = ['Oil under the casing', 'Pressure within limits', 'Handwheel is stiff'];

const photos = ['pump', 'gauge', 'valve'].map(
  (name) => new Content(fs.readFileSync(path.join(__dirname, 'photos', `${name}.jpg`)), 'image/jpeg', 8_192),
);

const inline = { cell: { displayMediaInline: true } };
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
    fields: { photo: fields.photo, subject: fields.subject, finding: fields.finding, date: fields.date },
    rows: () => rows,
    defaultActionId: 'open',
    actions: [
      rowAction('open', 'Open', (row) => open(details({ name: 'Inspection', title: 'Inspection', fields, row }))),
    ],
  });
