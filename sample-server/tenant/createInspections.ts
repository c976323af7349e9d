/*
 * Makes 60 inspections, IN-201 to IN-260, dated backwards a day at a time from 18 December 2026.
 * Index 18 asks for day 0 of December, which Date.UTC turns into 30 November. The equipment must
 * not be empty, since a name is read from it.
 */
import type { Row } from '../declare';
import { photos } from '../pictures';
import { cycle } from './cycle';

/** None is signed yet, and every fourth still lacks its photo. */
export const createInspections = (equipment: Row[]): Row[] =>
  Array.from({ length: 60 }, (_, index) => ({
    id: `IN-${201 + index}`,
    subject: `IN-${201 + index} ${cycle(equipment, index).name as string}`,
    date: new Date(Date.UTC(2026, 11, 18 - index)).toISOString().slice(0, 10),
    finding: cycle(findings, index),
    photo: index % 4 === 3 ? null : cycle(Object.values(photos), index),
    closeUp: null,
    signature: null,
  }));

const findings = ['Oil under the casing', 'Pressure within limits', 'Handwheel is stiff'];
