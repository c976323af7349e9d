/*
 * Lists the technicians, with a default action that opens a row in a details dialog with the same
 * fields.
 */
import { details, field, launcher, list, open, rowAction } from '../declare';
import type { PlantData } from './createPlantData';

export const technicianLaunchers = (data: PlantData) => [launcher('Technicians', () => open(technicianList(data)))];

const fields = {
  name: field.text('Name', { isRequired: true }),
  trade: field.text('Trade'),
  phone: field.phone('Phone'),
  email: field.email('E-mail'),
};

const technicianList = (data: PlantData) =>
  list({
    name: 'Technicians',
    title: 'Technicians',
    fields,
    // Passed as a function, so an array assigned to `data.technicians` later is picked up.
    rows: () => data.technicians,
    defaultActionId: 'open',
    actions: [
      rowAction('open', 'Open', (row) => open(details({ name: 'Technician', title: 'Technician', fields, row }))),
    ],
  });
