/*
 * Turns calendar records into appointments and counts them by day. `valuesOf` picks the dates,
 * times and title out of a record, `appointmentOf` fills the gaps and puts the times on the dates,
 * and `getCalendarEvents` then walks through the days of each result. The counters are keyed by
 * the local midnight of a day in milliseconds. They are shared by all records, so the order of the
 * records decides the number that each appointment gets.
 */
import { addDays } from 'date-fns/addDays';
import { addSeconds } from 'date-fns/addSeconds';
import { startOfDay } from 'date-fns/startOfDay';
import { annotationHelper } from '@/core/annotationHelper';
import { calendarHelper } from '@/core/calendarHelper';
import { uiHelper } from '@/core/uiHelper';
import type { Appointment, DayCounter } from '@/quarl/platform/viewProps';
import { type Calendar, type Record as DataRecord, TimeValue } from '@/sdk';

/**
 * One appointment for each record, and how many stand on each day. Days count within `range` only: an appointment
 * may end in the year 9999.
 */
export function getCalendarEvents(records: readonly DataRecord[], view: Calendar, range?: { first: Date; last: Date }) {
  const allDayCounter: DayCounter = {};
  const appointmentCounter: DayCounter = {};

  const appointments = records.map((record) => {
    const appointment = appointmentOf(record, view);
    const { startDate, endDate, allDay, counter } = appointment;
    // A record without a start is still returned, with an empty counter.
    if (!startDate || !endDate) return appointment;
    // The walk covers the overlap of appointment and range. With a range of the 1st to the 3rd, an
    // appointment from 1990 to 9999 takes three rounds.
    const last = range && range.last < endDate ? range.last : endDate;
    for (
      let day = startOfDay(range && range.first > startDate ? range.first : startDate);
      day <= last;
      // Where summer time begins at midnight, that day begins at one.
      day = startOfDay(addDays(day, 1))
    ) {
      const key = day.getTime();
      // The appointment keeps the running count, its place among those of the day: the second one
      // on a day gets 2, while the shared counter goes on to the total.
      counter[key] = appointmentCounter[key] = (appointmentCounter[key] ?? 0) + 1;
      if (allDay) allDayCounter[key] = (allDayCounter[key] ?? 0) + 1;
    }
    return appointment;
  });
  return { allDayCounter, appointmentCounter, appointments };
}

function appointmentOf(record: DataRecord, view: Calendar): Appointment {
  const values = valuesOf(record, view);
  let { startDate, endDate, startTime, endTime } = values;
  // A lone start date ends on the same day, and a lone time serves for both ends. With just an end
  // time of 12:00, the appointment starts at 12:00 too.
  if (startDate && !endDate) {
    endDate = addSeconds(startDate, 1);
    endTime ??= startTime;
    startTime ??= endTime;
  }
  // Whole days are compared before the times are set, so 22:00 on the 1st to 00:00 on the 3rd is
  // all-day despite its times.
  const spansDays = startDate && endDate && calendarHelper.daysBetween(startDate, endDate) >= 1;
  const allDay = spansDays || (values.hasOccurDate && !startTime && !endTime);

  startDate &&= at(startDate, startTime);
  endDate &&= at(endDate, endTime);
  const isAtMidnight = endDate?.getHours() === 0 && endDate.getMinutes() === 0;
  // `at` has set the seconds to zero, so an end equal to the start would leave no duration: 13:05
  // to 13:05 ends at 13:05:01. An end at midnight moves on by a second as well.
  if (endDate && (isAtMidnight || endDate.getTime() === startDate?.getTime())) endDate = addSeconds(endDate, 1);

  const timeString = startDate && startTime && timeStringOf(startTime);
  return {
    id: record.id,
    objectId: record.id,
    style: annotationHelper.getAsStyle(
      record,
      undefined,
      annotationHelper.getBackgroundAsStyle(record) as Appointment['style'],
    ),
    title: [timeString, values.title].filter(Boolean).join(' '),
    counter: {},
    startDate,
    endDate,
    startTime,
    endTime,
    timeString,
    ...(allDay && { allDay }),
  };
}

/** An empty property counts as none. */
function valuesOf({ properties }: DataRecord, view: Calendar) {
  const values: Partial<Appointment> & { hasOccurDate?: boolean } = {};
  for (const property of properties) {
    const { name, value } = property;
    // The description is matched before the type of its value is looked at. Dates and times count
    // just as `Date` and `TimeValue`, so null falls through, and an empty occur date does not set
    // `hasOccurDate`.
    if (name === view.descriptionPropertyName) values.title = uiHelper.formatPropertyForRead(property);
    else if (value instanceof Date) {
      if (name === view.startDatePropertyName) values.startDate = value;
      else if (name === view.endDatePropertyName) values.endDate = value;
      else if (name === view.occurDatePropertyName) Object.assign(values, { startDate: value, hasOccurDate: true });
    } else if (value instanceof TimeValue) {
      if (name === view.startTimePropertyName) values.startTime = value;
      else if (name === view.endTimePropertyName) values.endTime = value;
      else if (name === view.occurTimePropertyName) values.startTime = value;
    }
  }
  return values;
}

/** A new date: the record's own stays as it is. */
function at(day: Date, time?: TimeValue) {
  const date = new Date(day);
  date.setHours(time?.hours ?? 0, time?.minutes ?? 0, 0, 0);
  return date;
}

/**
 * Twelve-hour clock, where 0 and 12 both show as 12: 00:30 gives "12:30a", 12:00 gives "12:00p"
 * and 13:05 gives "1:05p".
 */
const timeStringOf = ({ hours, minutes }: TimeValue) =>
  `${hours % 12 || 12}:${String(minutes).padStart(2, '0')}${hours < 12 ? 'a' : 'p'}`;
