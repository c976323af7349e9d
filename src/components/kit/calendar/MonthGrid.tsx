/*
 * Lays out the days of a month as rows of seven and fits as many appointments into each cell as
 * its measured height allows. The height constants here serve both the counting and the styles, so
 * the two must change together. Whatever does not fit is reached by opening the day.
 */
import { useState } from 'react';
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import type { Day } from './layout';
import { Chip, DayNumber, type DaysProps, LINE_COLOR, NARROW_WIDTH, textOf } from './parts';

const NUMBER_HEIGHT = 26;
const MORE_HEIGHT = 16;
/** With the gap below it. */
const CHIP_HEIGHT = 28;
/** Room for one appointment; a month that has less scrolls. */
const LEAST_WEEK_HEIGHT = NUMBER_HEIGHT + CHIP_HEIGHT + MORE_HEIGHT;

/** The weeks of a month, in the room that there is. A day that cannot show all its appointments says how many it hides. */
export function MonthGrid({ month, ...props }: DaysProps & { month: number }) {
  const { days, styles, onOpenDay } = props;
  // The height is a guess for the first drawing, until `onLayout` brings the real size.
  const [size, setSize] = useState({ width: 0, height: 600 });
  // Relies on the month view giving whole weeks; a remainder would make the length fractional and
  // drop the last days.
  const weeks = Array.from({ length: days.length / 7 }, (_, week) => days.slice(7 * week, 7 * week + 7));
  const room = Math.max(size.height / weeks.length, LEAST_WEEK_HEIGHT) - NUMBER_HEIGHT;
  const isNarrow = size.width < NARROW_WIDTH;

  const cell = ({ date, appointments }: Day) => {
    // The line for the hidden ones takes room only when needed. Five weeks in 600 leave 120 - 26 =
    // 94 each: three chips take 84 and fit, but of four, (94 - 16) / 28 = 2.8 is cut to two, with
    // "+2 more". The least height leaves 44, enough for one.
    const fitsAll = appointments.length * CHIP_HEIGHT <= room;
    const shown = fitsAll ? appointments : appointments.slice(0, (room - MORE_HEIGHT) / CHIP_HEIGHT);
    const hidden = appointments.length - shown.length;
    return (
      <View key={date.getTime()} style={looks.cell}>
        <Pressable role="button" aria-label={textOf(date, 'day')} style={looks.day} onPress={() => onOpenDay(date)}>
          <DayNumber date={date} styles={styles} isFaint={date.getMonth() !== month} />
        </Pressable>
        {shown.map((appointment) => (
          <Chip
            key={appointment.id}
            {...props}
            appointment={appointment}
            place={looks.chip}
            lines={isNarrow ? 2 : 1}
            isNarrow={isNarrow}
          />
        ))}
        {hidden > 0 && (
          <Text numberOfLines={1} style={[styles.text, looks.more]} onPress={() => onOpenDay(date)}>
            {`+${hidden} more`}
          </Text>
        )}
      </View>
    );
  };

  // The weekday row is hidden from screen readers, as each day's button already has the weekday in
  // its label.
  return (
    <>
      <View aria-hidden style={looks.heading}>
        {weeks[0]?.map(({ date }) => (
          <Text key={date.getDay()} style={[styles.text, looks.weekday]}>
            {textOf(date, 'weekday')}
          </Text>
        ))}
      </View>
      <ScrollView
        style={looks.frame}
        contentContainerStyle={looks.weeks}
        onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}
      >
        {weeks.map((week, index) => (
          <View key={index} style={looks.week}>
            {week.map(cell)}
          </View>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * The cell's top padding is one less than the number's height because the week's border takes that
 * one. A chip's height and bottom margin add up to `CHIP_HEIGHT`. `day` fills the cell beneath the
 * chips, so a tap on free space opens the day.
 */
const looks = StyleSheet.create({
  heading: { flexDirection: 'row', paddingVertical: 4 },
  weekday: { flex: 1, textAlign: 'center' },
  frame: { flex: 1 },
  weeks: { flexGrow: 1 },
  week: { flex: 1, minHeight: LEAST_WEEK_HEIGHT, flexDirection: 'row', borderTopWidth: 1, borderColor: LINE_COLOR },
  cell: { flex: 1, overflow: 'hidden', paddingTop: NUMBER_HEIGHT - 1, borderRightWidth: 1, borderColor: LINE_COLOR },
  day: { ...StyleSheet.absoluteFill, paddingTop: 2 },
  more: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    fontSize: 11,
    lineHeight: MORE_HEIGHT,
    textAlign: 'center',
  },
  chip: { height: CHIP_HEIGHT - 2, justifyContent: 'center', marginHorizontal: 1, marginBottom: 2 },
});
