/*
 * Makes one survey row with many sorts of value: text, numbers, a boolean, dates, a time, a code
 * and a colour. The tag, plan, file name, photo and signature start as null.
 */
import type { Row } from '../declare';
import { plants } from './codes';

export const createSurvey = (): Row => ({
  id: 'S-1',
  name: 'Pump house 7',
  remarks: 'Entrance on the north side.\nAsk the porter for the key.',
  doorCode: 'gate-4711',
  pumps: 12,
  pressure: 4.25,
  isManned: false,
  visited: '2024-04-03',
  opens: '06:30:00',
  nextVisit: '2024-10-03T23:45:00',
  plant: plants.north,
  maker: 'Brandt Pumps',
  room: 'Cellar',
  pipeColor: '#2196f3',
  email: 'porter@works.example',
  phone: '+49 30 1234-56',
  portal: 'pump7:8080/status',
  serial: '4006381333931',
  tag: null,
  plan: null,
  fileName: null,
  photo: null,
  signature: null,
});
