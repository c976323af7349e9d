/*
 * Merges store operations, stored values and day arithmetic into one calendarHelper object.
 */
import { calendarOperations } from './calendarOperations';
import { calendarValues } from './calendarValues';
import { daysBetween } from './daysBetween';

export const calendarHelper = { ...calendarOperations, ...calendarValues, daysBetween };
