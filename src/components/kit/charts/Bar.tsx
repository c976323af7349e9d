/*
 * Draws one bar of a chart, placed by fractions of the value axis that are turned into percentages
 * of its lane. It is a button if there is a callback for choosing it, and otherwise an image with
 * the same label.
 */
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import type { PlacedBar } from './layOutBars';
import { useGlidingValue } from './useGlidingValue';

interface Props {
  bar: PlacedBar;
  /** Where the value axis begins. */
  edge: 'left' | 'right' | 'top' | 'bottom';
  animation: boolean;
  isDimmed: boolean;
  onChoose?: (bar: PlacedBar) => void;
}

export function Bar({ bar, edge, animation, isDimmed, onChoose }: Props) {
  const { from, to, series } = bar;
  // A bar may run either way: from 0.5 to 0.2 it starts at 20% and is 30% long.
  const start = useGlidingValue(Math.min(from, to), from, animation).interpolate(asPercentage);
  const length = useGlidingValue(Math.abs(to - from), 0, animation).interpolate(asPercentage);
  const thickness = series.barWidth ?? '70%';
  const isHorizontal = edge === 'left' || edge === 'right';
  // Only the value axis gets a position; across it, the lane centres the bar.
  const place = isHorizontal ? { width: length, height: thickness } : { width: thickness, height: length };
  // A bar without length has no border, which would otherwise still show as a line.
  const looks = {
    flex: 1,
    backgroundColor: bar.color,
    borderColor: series.barBorderColor,
    borderWidth: from === to ? 0 : series.barBorderWidth,
    opacity: isDimmed ? 0.5 : 1,
  };
  // The lane covers the whole area, so it must let touches through to whatever lies beneath it.
  return (
    <View style={[StyleSheet.absoluteFill, styles.lane]}>
      <Animated.View style={{ position: 'absolute', [edge]: start, ...place }}>
        {onChoose ? (
          <Pressable role="button" aria-label={bar.description} onPress={() => onChoose(bar)} style={looks} />
        ) : (
          <View accessible role="img" aria-label={bar.description} style={looks} />
        )}
      </Animated.View>
    </View>
  );
}

const asPercentage = { inputRange: [0, 1], outputRange: ['0%', '100%'] };

// The browser knows 'box-none' only in a style sheet.
const styles = StyleSheet.create({
  lane: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'box-none' },
});
