import { millisecondsInDay, millisecondsInMinute } from 'date-fns/constants';

/** Days by the clock on the wall, fractions kept: a day on which the clocks change still counts as one. */
export const daysBetween = (start: Date, end: Date) => (wallClock(end) - wallClock(start)) / millisecondsInDay;

const wallClock = (date: Date) => date.getTime() - date.getTimezoneOffset() * millisecondsInMinute;
