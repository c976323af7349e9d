import { addDays } from 'date-fns/addDays';
import { addMonths } from 'date-fns/addMonths';
import { differenceInCalendarDays } from 'date-fns/differenceInCalendarDays';
import { lastDayOfMonth } from 'date-fns/lastDayOfMonth';
import { startOfDay } from 'date-fns/startOfDay';
import { startOfMonth } from 'date-fns/startOfMonth';
import type { TextStyle } from 'react-native';
import { clamp } from '@/device/basics';

export type ViewName = 'Day' | 'Week' | 'Month';

export interface Appointment {
  id: string;
  title: string;
  /** Without it the appointment does not show. */
  startDate?: Date;
  endDate?: Date;
  /** Without it the appointment stands with the all-day ones. */
  startTime?: unknown;
  allDay?: boolean;
  /** Its background, and the style of its title. */
  style?: TextStyle;
}

export interface Day {
  date: Date;
  /** The all-day ones first, then by their start. */
  appointments: Appointment[];
}

/** A step has the view's own length, and stays within the month that it leads to. */
export const stepFrom = (date: Date, view: ViewName, steps: number) =>
  view === 'Month' ? addMonths(date, steps) : addDays(date, view === 'Week' ? 7 * steps : steps);

/** The days that a view shows around a date, each with its appointments. `firstWeekday` is 0 for Sunday. */
export function daysShown(date: Date, view: ViewName, firstWeekday: number, appointments: readonly Appointment[]) {
  const weekStart = (day: Date) => addDays(startOfDay(day), -((day.getDay() - firstWeekday + 7) % 7));
  const first = view === 'Day' ? startOfDay(date) : weekStart(view === 'Month' ? startOfMonth(date) : date);
  const monthLength = () => differenceInCalendarDays(weekStart(lastDayOfMonth(date)), first) + 7;
  const length = view === 'Month' ? monthLength() : { Day: 1, Week: 7 }[view];
  const days = Array.from({ length }, (_, index): Day => ({ date: addDays(first, index), appointments: [] }));

  const rank = (one: Appointment) => (isAllDay(one) ? 0 : minuteOf(one.startDate!) + 1);
  for (const appointment of appointments.filter(({ startDate }) => startDate).sort((a, b) => rank(a) - rank(b))) {
    const from = differenceInCalendarDays(appointment.startDate!, first);
    const to = Math.max(from, differenceInCalendarDays(appointment.endDate ?? appointment.startDate!, first));
    for (const day of days.slice(Math.max(0, from), Math.max(0, to + 1))) day.appointments.push(appointment);
  }
  return days;
}

export const isAllDay = ({ allDay, startTime }: Appointment) => allDay || !startTime;

const DAY_MINUTES = 24 * 60;
/** What is shorter is drawn this long, so that a finger can hit it. */
const LEAST_MINUTES = 30;

/** Where an appointment stands among the hours: its minutes, and which of how many columns. */
export interface Slot {
  appointment: Appointment;
  from: number;
  to: number;
  column: number;
  columns: number;
}

/** Appointments that overlap share the width, and so do all that overlap with those. */
export function slotsOf({ date, appointments }: Day) {
  const minuteOnDay = (moment: Date) =>
    clamp(differenceInCalendarDays(moment, date) * DAY_MINUTES + minuteOf(moment), 0, DAY_MINUTES);
  const slots = appointments
    .filter((appointment) => !isAllDay(appointment))
    .map((appointment): Slot => {
      const from = Math.min(minuteOnDay(appointment.startDate!), DAY_MINUTES - LEAST_MINUTES);
      const to = Math.max(minuteOnDay(appointment.endDate ?? appointment.startDate!), from + LEAST_MINUTES);
      return { appointment, from, to, column: 0, columns: 1 };
    })
    .sort((a, b) => a.from - b.from);

  const groups: { slots: Slot[]; columnEnds: number[] }[] = [];
  for (const slot of slots) {
    if (!groups.at(-1)?.columnEnds.some((end) => end > slot.from)) groups.push({ slots: [], columnEnds: [] });
    const group = groups.at(-1)!;
    const free = group.columnEnds.findIndex((end) => end <= slot.from);
    slot.column = free < 0 ? group.columnEnds.length : free;
    group.columnEnds[slot.column] = slot.to;
    group.slots.push(slot);
  }
  for (const group of groups) for (const slot of group.slots) slot.columns = group.columnEnds.length;
  return slots;
}

const minuteOf = (date: Date) => date.getHours() * 60 + date.getMinutes();
