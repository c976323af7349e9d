/*
 * Opens one details dialog on the shared record `data.survey`, with fields of many kinds to try
 * out. The fields are built anew at each opening, because the action beside the pumps needs the
 * plant data to open the equipment list. That action shows only in read mode, and the one that
 * clears the next visit only in write mode.
 */
import { action, details, field, launcher, open } from '../declare';
import { icons } from '../pictures';
import { plants } from './codes';
import type { PlantData } from './createPlantData';
import { equipmentList } from './equipment';

/** A dialog with every kind of property. */
export const surveyLaunchers = (data: PlantData) => [
  launcher('Site Survey', () =>
    open(details({ name: 'Survey', title: 'Site Survey', fields: fieldsOf(data), row: data.survey })),
  ),
];

/**
 * The clearing action names its target after the colon, so `setToEmpty:nextVisit` must change
 * along with the field's key. It has no handler here.
 */
const fieldsOf = (data: PlantData) => ({
  name: field.text('Site', { isRequired: true }),
  plant: field.code('Plant', { choices: Object.values(plants) }),
  maker: field.text('Maker', {
    cell: { entryMethod: 'COMBO_BOX' },
    choices: ['Brandt Pumps', 'Lindqvist Flow', 'Okada Hydraulics'],
  }),
  room: field.text('Room', { cell: { entryMethod: 'TEXT_FIELD', autoFillCapable: true } }),
  visited: field.date('Visited'),
  opens: field.time('Opens at'),
  nextVisit: field.dateTime('Next visit', {
    actions: [action('setToEmpty:nextVisit', 'Clear', undefined, { modes: ['WRITE'] })],
  }),
  isManned: field.boolean('Manned'),
  pumps: field.integer('Pumps', {
    actions: [
      action('showEquipment', 'Show equipment', () => open(equipmentList(data, 'Equipment', () => true)), {
        iconUrl,
        modes: ['READ'],
      }),
    ],
  }),
  pressure: field.decimal('Pressure (bar)'),
  pipeColor: field.color('Pipe color'),
  email: field.email('E-mail'),
  phone: field.phone('Phone'),
  portal: field.url('Portal'),
  doorCode: field.password('Door code'),
  serial: field.barcode('Serial number', { cell: { displayLength: 13 } }),
  tag: field.nfc('Tag'),
  remarks: field.textBlock('Remarks'),
  plan: field.file('Floor plan'),
  fileName: field.text('File name'),
  photo: field.picture('Photo'),
  signature: field.signature('Signature'),
});

/**
 * Encoded once as the module loads. The picture travels inside the URL, so showing it takes no
 * further request.
 */
const iconUrl = `data:image/png;base64,${icons.get('Equipment.png')?.toString('base64')}`;
