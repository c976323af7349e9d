/*
 * Offers screens drawn in markup as launchers. Each dialog is built when its launcher runs, and
 * the test report works on the row held in the plant data, so what is approved there stays for the
 * next opening.
 */
import { details, field, launcher, open } from '../../declare';
import type { PlantData } from '../createPlantData';
import { editScreen } from './editScreen';
import { machineCards } from './machineCards';
import { testReport } from './testReport';

/** Screens that the tenant has drawn itself. */
export const markupLaunchers = (data: PlantData) => [
  launcher('Test Report', () => open(testReport(data.testReport))),
  launcher('Machine Cards', () => open(machineCards(data))),
  launcher('Broken Form', () => open(brokenForm())),
];

/**
 * The list above may name this constant before it is set, because the call waits inside a
 * launcher's callback.
 */
const brokenForm = () =>
  details({
    name: 'GatePass',
    title: 'Gate Pass',
    fields: { visitor: field.text('Visitor'), company: field.text('Company') },
    row: { id: 'G-12', visitor: 'Ines Duarte', company: 'Northfield Pumps' },
    actions: [editScreen],
    view: { folvoMarkup: '<Form>\n  <Children>\n    <Page>\n  </Children>\n</Form>' },
  });
