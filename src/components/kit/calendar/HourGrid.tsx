/*
 * Draws one or seven days as columns over a scrolling scale of 24 hours. `slotsOf` turns each
 * day's timed appointments into minutes and columns, and `placeOf` turns those into positions,
 * while all-day ones go to a separate strip above. The measured width only decides whether a week
 * gets smaller letters.
 */
import { useMemo, useRef, useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { isAllDay, type Slot, slotsOf } from './layout';
import { Chip, DayNumber, type DaysProps, LINE_COLOR, NARROW_WIDTH, textOf } from './parts';

/**
 * At 60 a minute is one unit high; the hour rows and the chips both depend on this value, so they
 * stay aligned if it changes.
 */
const HOUR_HEIGHT = 60;
/** The hours open here, or at the first appointment if that is earlier. */
const MORNING_MINUTE = 7 * 60;
const hours = [...Array(24).keys()];
const heightOf = (minutes: number) => (minutes * HOUR_HEIGHT) / 60;

/** One day or a week, with the all-day appointments above the hours. */
export function HourGrid(props: DaysProps) {
  const { days, styles, onOpenDay } = props;
  const [width, setWidth] = useState(0);
  const scroller = useRef<ScrollView>(null);
  const hasScrolled = useRef(false);
  const slots = useMemo(() => days.map(slotsOf), [days]);
  const isWeek = days.length > 1;
  // The width is 0 until the first layout, so a week starts out narrow; a single day never is.
  const chipProps = { ...props, isNarrow: isWeek && width < NARROW_WIDTH };

  // Waits for the content to have a size, since there is nothing to scroll before. The flag keeps
  // later size changes from pulling the user back.
  const scrollToMorning = () => {
    if (hasScrolled.current) return;
    hasScrolled.current = true;
    // Slots are sorted, so the first of each day is its earliest, and an empty day counts as
    // Infinity. A first start at 6:15 gives 375; one at 9:00 leaves 420.
    const minute = Math.min(MORNING_MINUTE, ...slots.map(([first]) => first?.from ?? Infinity));
    scroller.current?.scrollTo({ y: heightOf(minute), animated: false });
  };

  // The hour rows give the content its height, and the layer of chips is stretched over them, so
  // both measure from the same midnight.
  return (
    <View style={looks.grid} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      {isWeek && (
        <View style={looks.days}>
          {days.map(({ date }) => (
            <Pressable key={date.getDay()} role="button" style={looks.heading} onPress={() => onOpenDay(date)}>
              <Text style={styles.text}>{textOf(date, 'weekday')}</Text>
              <DayNumber date={date} styles={styles} />
            </Pressable>
          ))}
        </View>
      )}
      <ScrollView style={looks.allDay} contentContainerStyle={looks.days}>
        {days.map(({ date, appointments }) => (
          <View key={date.getDay()} style={looks.column}>
            {appointments.filter(isAllDay).map((one) => (
              <Chip key={one.id} {...chipProps} appointment={one} place={looks.allDayChip} lines={2} />
            ))}
          </View>
        ))}
      </ScrollView>
      <ScrollView ref={scroller} tabIndex={0} style={looks.hours} onContentSizeChange={scrollToMorning}>
        {hours.map((hour) => (
          <View key={hour} aria-hidden style={looks.hour}>
            <Text style={[styles.text, looks.hourText]}>{textOf(new Date(2001, 0, 10, hour), 'hour')}</Text>
          </View>
        ))}
        <View style={[StyleSheet.absoluteFill, looks.days]}>
          {slots.map((slotsOfDay, index) => (
            <View key={index} style={looks.column}>
              {slotsOfDay.map((slot) => (
                <Chip key={slot.appointment.id} {...chipProps} appointment={slot.appointment} place={placeOf(slot)} />
              ))}
            </View>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * The missing unit of height and the 2% of width leave gaps between neighbours. 9:30 to 10:00 in
 * column 1 of 2 gives top 570, height 29, left 50% and width 49%.
 */
const placeOf = ({ from, to, column, columns }: Slot) =>
  ({
    position: 'absolute',
    top: heightOf(from),
    height: heightOf(to - from) - 1,
    left: `${(100 * column) / columns}%`,
    width: `${98 / columns}%`,
  }) as const;

/**
 * The headings, the all-day strip and the chips share `days`, whose left padding clears the hour
 * texts and keeps the columns in line.
 */
const looks = StyleSheet.create({
  grid: { flex: 1 },
  days: { flexDirection: 'row', paddingLeft: 42 },
  heading: { flex: 1, alignItems: 'center', paddingVertical: 2 },
  column: { flex: 1, borderLeftWidth: 1, borderColor: LINE_COLOR },
  allDay: { flexGrow: 0, maxHeight: '30%' },
  allDayChip: { minHeight: 28, justifyContent: 'center', margin: 1 },
  hours: { flex: 1, borderTopWidth: 1, borderColor: LINE_COLOR },
  hour: { height: HOUR_HEIGHT, borderBottomWidth: 1, borderColor: LINE_COLOR },
  hourText: { width: 40, fontSize: 11, textAlign: 'right', paddingRight: 2 },
});
