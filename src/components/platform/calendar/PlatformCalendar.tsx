import { observer } from 'mobx-react-lite';
import { StyleSheet, Text } from 'react-native';
import { Calendar, type CalendarProps as KitProps } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';
import type { Appointment, CalendarProps } from '@/quarl/platform/viewProps';

/** Dragging, double taps and a menu of its own are not offered here. */
export function PlatformCalendar(props: CalendarProps) {
  const { appointments, defaultDate, defaultView, onDateChange, onViewChange, onEventClick, xStyle } = props;
  const shown = { appointments, defaultDate, defaultView, onDateChange, onViewChange, onEventClick };
  return (
    <>
      {props.notice ? <Notice text={props.notice} /> : null}
      <ThemedCalendar {...shown} contextStyles={xStyle} />
    </>
  );
}

const Notice = observer(function Notice({ text }: { text: string }) {
  const { calendarBackgroundColor, calendarTextColor, fonts } = rootStore.themeStore.getSanitizedTheme();
  const colors = { backgroundColor: calendarBackgroundColor, color: calendarTextColor };
  return (
    <Text role="status" style={[styles.notice, colors, { fontFamily: fonts.fontFamily }]}>
      {text}
    </Text>
  );
});

const styles = StyleSheet.create({ notice: { padding: 13, fontSize: 15, fontWeight: 'bold', textAlign: 'center' } });

const ThemedCalendar = themeComponent<KitProps<Appointment>>(Calendar, () => {
  const theme = rootStore.themeStore.getSanitizedTheme();
  const { fontFamily } = theme.fonts;
  return {
    container: { backgroundColor: theme.calendarBackgroundColor },
    text: { color: theme.calendarTextColor, fontFamily },
    appointment: { backgroundColor: theme.appointmentBackgroundColor },
    appointmentText: { color: theme.appointmentTextColor, fontFamily },
  };
});
