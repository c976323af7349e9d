/*
 * Measures the plot area and places grid lines, labels and titles by that size. The value steps
 * and the category names become marks with a place from 0 to 1, which are assigned to the two
 * directions and thinned out to fit. Labels and titles lie outside the measured area, below it and
 * in the left margin.
 */
import { useState } from 'react';
import { StyleSheet, Text, View, type TextStyle, type ViewStyle } from 'react-native';
import type { BarChartProps } from './BarChartProps';
import { chartText, faintLine } from './chartLooks';
import type { BarLayout } from './layOutBars';

interface Props extends BarChartProps, BarLayout {
  margins: { left: number };
}

/** The grid lines behind the bars, and the labels and titles of both axes around them. */
export function BarAxes(props: Props) {
  const { categories, horizontal, reverse, margins, contextStyles } = props;
  const { xAxis = true, yAxis = true, xAxisTitle = 'X', yAxisTitle = 'Y' } = props;
  const { gridLines = true, horizontalGridLines = true, verticalGridLines = true } = props;
  // Both are 0 until the first layout; `thinOut` then returns no marks, so no labels are drawn.
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });

  // Places count from the top left corner.
  const growsFromCorner = Boolean(horizontal) !== Boolean(reverse);
  // Values run from the corner if the bars grow rightwards or downwards. In an upright chart that
  // is not reversed, a step at 0.25 lies at 0.75 from the top.
  const steps = props.steps.map(({ label, place }) => ({ label, place: growsFromCorner ? place : 1 - place }));
  // Each name stands in the middle of its equal share: with four categories the first is at 0.125.
  const names = categories.map(({ name }, index) => ({ label: name, place: (index + 0.5) / categories.length }));
  const [across, down] = horizontal ? [steps, names] : [names, steps];
  // Allows one label per 40 of width: at 300, twelve marks have room for 7.5, so every second one
  // stays.
  const xMarks = thinOut(across, width / 40);
  const yMarks = thinOut(down, height / lineHeight);
  // Lines cross the value axis, so lying bars follow the switch for vertical lines; `gridLines`
  // turns off either kind.
  const hasLines = gridLines && (horizontal ? verticalGridLines : horizontalGridLines);
  // `axisText` comes last so that a caller's style cannot change the position, line height or
  // alignment on which the sums below rely.
  const xStyle = [chartText, contextStyles?.xAxisTextStyle, axisText];
  const yStyle = [chartText, contextStyles?.yAxisTextStyle, axisText];
  const xRoom = width / xMarks.length;
  // The left margin also holds the upright title, one line wide, and a gap of 6. A margin of 60
  // leaves 34 for the labels.
  const yRoom = margins.left - lineHeight - 6;

  return (
    <View style={StyleSheet.absoluteFill} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {hasLines &&
        steps.map(({ place }) => (
          <View
            key={place}
            style={[
              line,
              horizontal ? { left: place * width, width: 1, height } : { top: place * height, height: 1, width },
            ]}
          />
        ))}
      {xAxis && (
        <>
          {xMarks.map(({ label, place }) => (
            <Text
              key={place}
              numberOfLines={1}
              style={[xStyle, { top: height + 4, left: place * width - xRoom / 2, width: xRoom }]}
            >
              {label}
            </Text>
          ))}
          <Text style={[xStyle, { top: height + lineHeight + 6, width }]}>{xAxisTitle}</Text>
        </>
      )}
      {yAxis && (
        <>
          {yMarks.map(({ label, place }) => (
            <Text
              key={place}
              numberOfLines={1}
              style={[
                yStyle,
                { top: place * height - lineHeight / 2, left: -yRoom - 6, width: yRoom, textAlign: 'right' },
              ]}
            >
              {label}
            </Text>
          ))}
          <Text
            style={[
              yStyle,
              upright,
              { top: (height - lineHeight) / 2, left: (lineHeight - height) / 2 - margins.left, width: height },
            ]}
          >
            {yAxisTitle}
          </Text>
        </>
      )}
    </View>
  );
}

/** Every second, third ... mark, when there is no room for all. */
const thinOut = <Mark,>(marks: Mark[], room: number) =>
  room ? marks.filter((_, index) => index % Math.ceil(marks.length / room) === 0) : [];

const lineHeight = 20;
const line: ViewStyle = { position: 'absolute', backgroundColor: faintLine };
const axisText: TextStyle = { position: 'absolute', lineHeight, textAlign: 'center' };
/**
 * The turn is about the centre, so the title's box is as wide as the plot is high and shifted to
 * suit. With a height of 200 and a margin of 60 its left is -150 and its centre -50; once turned,
 * it covers -60 to -40.
 */
const upright: TextStyle = { transform: [{ rotate: '-90deg' }] };
