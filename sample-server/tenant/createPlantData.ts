/*
 * Builds the rows in memory from the short lists at the end, picking values by index, so two calls
 * give equal but separate data. Work orders refer to a machine by code and to a technician by
 * name, and inspections take their names from the equipment rows, which therefore have to exist
 * first. The remaining sets come from their own factories and are passed on as they are.
 */
import { code, type Row } from '../declare';
import { plants, priorities, statuses } from './codes';
import { createSpareParts } from './createSpareParts';
import { cycle } from './cycle';
import { createInspections } from './createInspections';
import { createProjects } from './createProjects';
import { createSurvey } from './createSurvey';
import { createTestReport } from './markup/testReport';
import { createFieldWork } from './repairs';

export type PlantData = ReturnType<typeof createPlantData>;

/** The rows that several families of dialogs share. */
export function createPlantData() {
  // The address comes from the name: "Ann Keller" gives "ann.keller" before the @ sign. Only the
  // first space is replaced, so a name of three words would keep one.
  const technicians: Row[] = people.map(([name, trade], index) => ({
    id: `T-${index + 1}`,
    name,
    trade,
    phone: `+1 555 010${index}`,
    email: `${name.toLowerCase().replace(' ', '.')}@acme.example`,
  }));
  // The formulas fit a short list. The ninth machine gets 2017-09-15 and 61,200 - 8 * 4,730 =
  // 23,360 running hours, but a fourteenth would fall below zero. Index 5, the standby generator,
  // is the one out of service.
  const equipment: Row[] = machines.map(([id, name], index) => ({
    id,
    number: id,
    name,
    plant: cycle(Object.values(plants), index),
    installed: `${2009 + index}-0${(index % 9) + 1}-15`,
    runningHours: 61_200 - index * 4_730,
    isInService: index !== 5,
  }));
  // The lists differ in length, so the combinations vary, except that people and priorities both
  // have five entries: Ann Keller's orders are all urgent. Index 7 takes 1.5 + 1 = 2.5 hours and
  // costs 200. Due dates run on from 11 January 2027, a day for each order.
  const workOrders: Row[] = Array.from({ length: 120 }, (_, index) => ({
    id: `WO-${1001 + index}`,
    number: `WO-${1001 + index}`,
    title: cycle(jobs, index),
    equipment: code(...cycle(machines, index)),
    status: cycle([statuses.open, statuses.started, statuses.open, statuses.completed], index),
    priority: cycle(
      [priorities.urgent, priorities.normal, priorities.normal, priorities.low, priorities.normal],
      index,
    ),
    technician: cycle(people, index)[0],
    due: new Date(Date.UTC(2027, 0, 11 + index)).toISOString().slice(0, 10),
    hours: 1.5 + (index % 6),
    cost: (1.5 + (index % 6)) * hourlyRate,
    notes: index % 3 === 0 ? 'Isolate and lock out before starting.\nReport to the control room afterwards.' : null,
  }));
  return {
    technicians,
    equipment,
    workOrders,
    spareParts: createSpareParts(),
    inspections: createInspections(equipment),
    hourlyRate,
    survey: createSurvey(),
    testReport: createTestReport(),
    fieldWork: createFieldWork(),
    projects: createProjects(),
  };
}

/**
 * Returned with the rows too, so that other code can work out a cost at the same rate as the
 * orders here.
 */
const hourlyRate = 80;

const people = [
  ['Ann Keller', 'Mechanic'],
  ['Omar Haddad', 'Electrician'],
  ['Mei Tanaka', 'Instrument technician'],
  ['Lucas Ferreira', 'Welder'],
  ['Ingrid Solberg', 'Inspector'],
] as const;

/**
 * The order matters, because the plant follows from the index: P-101 is in the refinery, C-210 in
 * the water works, F-330 in the power station, and then it starts again.
 */
const machines: [id: string, name: string][] = [
  ['P-101', 'Feed water pump'],
  ['C-210', 'Air compressor'],
  ['F-330', 'Cooling tower fan'],
  ['P-102', 'Crude transfer pump'],
  ['M-415', 'Sludge mixer'],
  ['G-500', 'Standby generator'],
  ['B-120', 'Combustion air blower'],
  ['P-240', 'Chlorine dosing pump'],
  ['T-610', 'Steam turbine'],
];

const jobs = [
  'Replace shaft seal',
  'Change oil and filter',
  'Measure vibration',
  'Align coupling',
  'Inspect bearings',
  'Test emergency stop',
  'Calibrate pressure switch',
];
