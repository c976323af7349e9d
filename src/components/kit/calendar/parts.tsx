import { isToday } from 'date-fns/isToday';
import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, type ViewStyle } from 'react-native';
import { deviceInfo } from '@/device/deviceInfo';
import type { Appointment, Day } from './layout';

export interface CalendarStyles {
  container: ViewStyle;
  text: TextStyle;
  appointment: ViewStyle;
  appointmentText: TextStyle;
}

/** What each of the calendar's views is given. */
export interface DaysProps {
  days: Day[];
  styles: CalendarStyles;
  /** The id of the appointment that was tapped last. */
  tappedId?: string;
  onTap: (appointment: Appointment) => void;
  onOpenDay: (date: Date) => void;
}

interface ChipProps extends Pick<DaysProps, 'styles' | 'tappedId' | 'onTap'> {
  appointment: Appointment;
  place?: StyleProp<ViewStyle>;
  lines?: number;
  isNarrow?: boolean;
}

export function Chip({ appointment, styles, tappedId, onTap, place, lines, isNarrow }: ChipProps) {
  const { backgroundColor = styles.appointment.backgroundColor, ...textStyle } = appointment.style ?? {};
  const isTapped = appointment.id === tappedId;
  return (
    <Pressable
      role="button"
      aria-label={appointment.title || 'Appointment'}
      aria-pressed={isTapped}
      style={[looks.chip, styles.appointment, { backgroundColor }, place, isTapped && looks.outlined]}
      onPress={() => onTap(appointment)}
    >
      <Text numberOfLines={lines} style={[styles.appointmentText, isNarrow && looks.narrowText, textStyle]}>
        {appointment.title}
      </Text>
    </Pressable>
  );
}

/** Today's stands out. */
export function DayNumber({ date, styles, isFaint }: { date: Date; styles: CalendarStyles; isFaint?: boolean }) {
  const today = { backgroundColor: styles.appointment.backgroundColor, color: styles.appointmentText.color };
  return (
    <Text style={[styles.text, looks.dayNumber, isFaint && looks.faint, isToday(date) && today]}>{date.getDate()}</Text>
  );
}

const patterns = {
  month: { month: 'long', year: 'numeric' },
  day: { weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' },
  shortDay: { day: 'numeric', month: 'short' },
  date: { day: 'numeric', month: 'short', year: 'numeric' },
  weekday: { weekday: 'short' },
  hour: { hour: 'numeric' },
} satisfies Record<string, Intl.DateTimeFormatOptions>;
const formats: Partial<Record<keyof typeof patterns, Intl.DateTimeFormat>> = {};

/**
 * In the user's language, with the months that the grid shows. A format is costly to make, so each is kept; it must
 * not keep the time zone that a traveller has left.
 */
export function textOf(date: Date, pattern: keyof typeof patterns) {
  const options = { ...patterns[pattern], calendar: 'gregory', timeZone: 'UTC' };
  const format = (formats[pattern] ??= new Intl.DateTimeFormat(deviceInfo.preferredLanguages()[0], options));
  return format.format(Date.UTC(date.getFullYear(), date.getMonth(), date.getDate(), date.getHours()));
}

/** Below this width, seven days side by side get smaller letters. */
export const NARROW_WIDTH = 600;
export const LINE_COLOR = 'rgba(128,128,128,0.3)';

const looks = StyleSheet.create({
  chip: { overflow: 'hidden', paddingHorizontal: 2, borderRadius: 3 },
  outlined: { zIndex: 1, outlineStyle: 'solid', outlineWidth: 3, outlineOffset: -1, outlineColor: '#F2A100' },
  narrowText: { fontSize: 10, lineHeight: 13 },
  dayNumber: {
    alignSelf: 'center',
    minWidth: 22,
    lineHeight: 22,
    borderRadius: 11,
    overflow: 'hidden',
    textAlign: 'center',
  },
  faint: { opacity: 0.6 },
});
