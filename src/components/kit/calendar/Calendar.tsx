/*
 * Shows appointments by day, week or month, with buttons to step, to return to today and to change
 * the view. The date and the view are state; from them and the appointments `daysShown` derives
 * the list of days, which goes to either the month grid or the hour grid. Taps in a grid come back
 * through two callbacks that update this state and tell the caller.
 */
import { useMemo, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { type KitProps, touchTarget } from '@/components/kit/contract';
import { useMirroredState } from '@/components/kit/contract/useMirroredState';
import { Glyph } from '@/components/kit/images/Glyph';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { deviceInfo } from '@/device/deviceInfo';
import { FocusPlace } from '@/device/focus/FocusPlace';
import { parseDate } from '@/device/parseDate';
import { HourGrid } from './HourGrid';
import { type Appointment, type Day, daysShown, stepFrom, type ViewName } from './layout';
import { MonthGrid } from './MonthGrid';
import { type CalendarStyles, LINE_COLOR, textOf } from './parts';

export interface CalendarProps<Item extends Appointment = Appointment> extends Omit<
  KitProps<CalendarStyles>,
  'disabled'
> {
  appointments: readonly Item[];
  /** Without it, today. */
  defaultDate?: Date | string;
  defaultView?: ViewName;
  /** A line above the days. */
  notice?: string;
  /** Until its appointments have come, a month would pass for a free one. */
  isLoading?: boolean;
  onDateChange?: (date: Date) => void;
  onViewChange?: (view: ViewName) => void;
  onEventClick?: (event: { data: Item }) => void;
}

const viewNames: ViewName[] = ['Day', 'Week', 'Month'];

export function Calendar<Item extends Appointment>(props: CalendarProps<Item>) {
  const { appointments, defaultDate, defaultView = 'Month' } = props;
  const styles = mergeStyles(defaults, props.contextStyles);
  // Memoised because `dateOf` makes a new "now" on each call when no date is given. A Date is
  // compared by identity, so an equal but newly made one is worked out again.
  const [date, setDate] = useMirroredState(useMemo(() => dateOf(defaultDate), [defaultDate]));
  // A name that is not in the list, which an untyped caller could pass, falls back to the month.
  const [view, setView] = useMirroredState(viewNames.includes(defaultView) ? defaultView : 'Month');
  const [tappedId, setTappedId] = useState<string>();
  // `??` rather than `||`, because 0 stands for Sunday and must not turn into Monday. The first
  // weekday is not a dependency: it is read again when the date, the view or the appointments
  // array changes.
  const days = useMemo(
    () => daysShown(date, view, deviceInfo.firstWeekday() ?? MONDAY, appointments),
    [date, view, appointments],
  );

  // Moving to another date or view drops the outline of the tapped appointment.
  function goTo(next: Date) {
    setTappedId(undefined);
    setDate(next);
    // The caller gets a copy, so changing it cannot alter the date held in state.
    props.onDateChange?.(new Date(next));
  }

  function show(next: ViewName) {
    setTappedId(undefined);
    setView(next);
    props.onViewChange?.(next);
  }

  const grid = {
    days,
    styles,
    tappedId,
    // The cast holds because `daysShown` puts the caller's own objects into the days, without
    // copying them.
    onTap(appointment: Appointment) {
      setTappedId(appointment.id);
      props.onEventClick?.({ data: appointment as Item });
    },
    // The date goes first, so the caller hears `onDateChange` before `onViewChange`.
    onOpenDay(day: Date) {
      goTo(day);
      show('Day');
    },
  };
  // Steps start from the date held, which a short month may have cut: 31 January leads to 28
  // February, and one step back from there gives 28 January.
  const step = (label: string, icon: string, steps: number) => (
    <Pressable role="button" aria-label={label} style={looks.button} onPress={() => goTo(stepFrom(date, view, steps))}>
      <Glyph name={icon} size={28} style={{ color: styles.text.color }} />
    </Pressable>
  );

  // The key makes day and week separate instances of the hour grid, so a change between them
  // scrolls to the morning afresh, while a step within one view keeps the scroll position.
  return (
    <View style={styles.container} testID={props.testID}>
      <View style={looks.bar}>
        <View style={looks.group}>
          {step('Previous', 'chevron-left', -1)}
          <View style={looks.heading}>
            <Text role="heading" aria-level={2} aria-live="polite" style={[styles.text, looks.title]}>
              {titleOf(date, view, days)}
            </Text>
            {/* The days below stay where they are. */}
            {props.isLoading ? (
              <Text role="status" style={[styles.text, looks.loading]}>
                Loading...
              </Text>
            ) : null}
          </View>
          {step('Next', 'chevron-right', 1)}
        </View>
        <View style={[looks.group, looks.choices]}>
          <TextButton text="Today" styles={styles} onPress={() => goTo(new Date())} />
          <View style={looks.views}>
            {viewNames.map((name) => (
              <TextButton key={name} text={name} styles={styles} isOn={name === view} onPress={() => show(name)} />
            ))}
          </View>
        </View>
      </View>
      {props.notice ? (
        <Text role="status" style={[styles.text, looks.notice]}>
          {props.notice}
        </Text>
      ) : null}
      <FocusPlace content={view} />
      {view === 'Month' ? <MonthGrid {...grid} month={date.getMonth()} /> : <HourGrid key={view} {...grid} />}
    </View>
  );
}

const MONDAY = 1;

/**
 * A missing date, and a text or Date that gives no valid time, all become the present moment.
 */
function dateOf(given?: Date | string) {
  const date = typeof given === 'string' ? parseDate(given) : given;
  return date && !Number.isNaN(date.getTime()) ? date : new Date();
}

/**
 * A week is named by its ends, with the year on the last one only, as in "15 Feb – 21 Feb 2027";
 * the order of the parts follows the user's language.
 */
function titleOf(date: Date, view: ViewName, days: Day[]) {
  if (view === 'Week') return `${textOf(days[0]!.date, 'shortDay')} – ${textOf(days.at(-1)!.date, 'date')}`;
  return textOf(date, view === 'Day' ? 'day' : 'month');
}

/**
 * Without `isOn`, as for "Today", `aria-pressed` stays undefined and the button is not announced
 * as a toggle. One that is on borrows the colours of an appointment.
 */
function TextButton(props: { text: string; styles: CalendarStyles; isOn?: boolean; onPress: () => void }) {
  const { text, styles, isOn } = props;
  return (
    <Pressable
      role="button"
      aria-pressed={isOn}
      style={[looks.button, looks.textButton, isOn && { backgroundColor: styles.appointment.backgroundColor }]}
      onPress={props.onPress}
    >
      <Text style={[styles.text, looks.buttonText, isOn && { color: styles.appointmentText.color }]}>{text}</Text>
    </Pressable>
  );
}

const defaults: CalendarStyles = {
  container: { flex: 1, alignSelf: 'stretch', minHeight: 240, backgroundColor: '#fff' },
  text: { fontSize: 13, color: '#000' },
  appointment: { backgroundColor: '#004E72' },
  appointmentText: { fontSize: 13, color: '#fff' },
};

/**
 * The two groups of the bar share a line once it holds both bases and the gap, 290 + 32 + 290 =
 * 612 inside the padding; in less room the second wraps below.
 */
const looks = StyleSheet.create({
  bar: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 32, padding: 4 },
  group: { flexGrow: 1, flexShrink: 1, flexBasis: 290, flexDirection: 'row', alignItems: 'center' },
  choices: { flexWrap: 'wrap', gap: 4, justifyContent: 'space-between', paddingHorizontal: 4 },
  views: { flexDirection: 'row', gap: 4 },
  heading: { flex: 1 },
  title: { fontSize: 17, fontWeight: 'bold', textAlign: 'center' },
  loading: { position: 'absolute', top: '100%', marginTop: -2, alignSelf: 'center', fontSize: 12, lineHeight: 13 },
  notice: { padding: 8, fontSize: 15, fontWeight: 'bold', textAlign: 'center' },
  button: { minWidth: touchTarget, minHeight: touchTarget, alignItems: 'center', justifyContent: 'center' },
  textButton: { paddingHorizontal: 10, borderWidth: 1, borderRadius: 6, borderColor: LINE_COLOR },
  buttonText: { fontSize: 15 },
});
