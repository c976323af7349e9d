/*
 * Hands a document's calendar over to the kit's calendar, dressed in the theme's colours and font.
 */
import { Calendar, type CalendarProps as KitProps } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';
import type { Appointment, CalendarProps } from '@/quarl/platform/viewProps';

/** Dragging, double taps and a menu of its own are not offered here. */
export function PlatformCalendar(props: CalendarProps) {
  const { appointments, defaultDate, defaultView, onDateChange, onViewChange, onEventClick } = props;
  const { isLoading, notice, xStyle } = props;
  // Properties are picked by name instead of spread, so one that is not listed never reaches the
  // kit. A new one has to be added both here and above.
  const shown = { appointments, defaultDate, defaultView, onDateChange, onViewChange, onEventClick, isLoading, notice };
  return <ThemedCalendar {...shown} contextStyles={xStyle} />;
}

/**
 * The styles come as a function, so that the theme is not fixed when this module loads.
 */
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
