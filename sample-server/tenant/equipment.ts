/*
 * Offers the equipment as lists, whole, by state or by plant, and opens a machine as a form with
 * tabs. The launchers differ just in the title and the filter that they pass to one list function.
 * From a list, the row action hands the chosen row to the form, which shows its data sheet and its
 * work orders.
 */
import { action, code, details, field, form, launcher, list, open, type Row, rowAction } from '../declare';
import { plants } from './codes';
import type { PlantData } from './createPlantData';
import { hasCode } from './hasCode';
import { workOrderList } from './workOrders';

export const equipmentLaunchers = (data: PlantData) => [
  launcher('Equipment', () => open(equipmentList(data, 'Equipment', () => true))),
  launcher('Out of Service', () => open(equipmentList(data, 'Out of Service', ({ isInService }) => !isInService))),
];

/** The equipment of each plant. */
export const plantLaunchers = (data: PlantData) =>
  Object.values(plants).map((plant) =>
    launcher(plant.description, () => open(equipmentList(data, plant.description, (row) => hasCode(row.plant, plant)))),
  );

/**
 * The keys must match those of the equipment rows. The list, the data sheet and the machine cards
 * all use these fields.
 */
export const equipmentFields = {
  number: field.text('Tag', { isReadOnly: true }),
  name: field.text('Name', { isRequired: true }),
  plant: field.code('Plant', { choices: Object.values(plants) }),
  installed: field.date('Installed'),
  runningHours: field.integer('Running hours'),
  isInService: field.boolean('In service'),
};

export const equipmentList = (data: PlantData, title: string, includes: (machine: Row) => boolean) =>
  list({
    name: 'Equipment',
    title,
    fields: equipmentFields,
    // Filters anew whenever it is called, so a machine that has gone out of service is in the
    // right list the next time the rows are read.
    rows: () => data.equipment.filter(includes),
    defaultActionId: 'open',
    actions: [
      rowAction('open', 'Open', (machine) => open(machineForm(data, machine))),
      action('#search', 'Search/Sort'),
      action('#refresh', 'Refresh'),
    ],
  });

/**
 * The history finds work orders by the machine's code alone, so a changed name does not matter.
 * P-101 gets WO-1001, WO-1010 and so on, every ninth order.
 */
const machineForm = (data: PlantData, machine: Row) =>
  form({
    name: 'MachineForm',
    title: `Equipment ${machine.id}`,
    layout: 'TABS',
    children: [
      details({ name: 'Machine', title: 'Data Sheet', fields: equipmentFields, row: machine }),
      workOrderList(data, 'History', ({ equipment }) => hasCode(equipment, code(machine.id, ''))),
    ],
  });
