/*
 * Draws the bars of a chart as nested flex boxes: one box per category, and in it one lane per
 * bar, or a single shared lane when stacked. The axes are laid beneath the bars and the notes
 * above them, all inside the same margins, so that they line up.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Bar } from './Bar';
import { BarAxes } from './BarAxes';
import type { BarChartProps } from './BarChartProps';
import type { BarLayout, PlacedBar } from './layOutBars';

interface Props extends BarChartProps, BarLayout {
  chosen?: PlacedBar;
  onChoose?: (bar: PlacedBar) => void;
  /** Notes that lie over the bars. */
  children: ReactNode;
}

export function BarPlot(props: Props) {
  const { categories, horizontal, reverse, stacked, animation = false, chosen, onChoose } = props;
  const margins = { top: 16, right: 24, bottom: 48, left: 72, ...props.gridPosition };
  const flexDirection = horizontal ? 'column' : 'row';
  const edge = horizontal ? (reverse ? 'right' : 'left') : reverse ? 'top' : 'bottom';
  // The chosen bar is known by identity, so `chosen` must be the very object held in `categories`;
  // an equal copy would dim every bar.
  const draw = (bar: PlacedBar) => (
    <Bar
      key={bar.key}
      bar={bar}
      edge={edge}
      animation={animation}
      isDimmed={chosen !== undefined && chosen !== bar}
      onChoose={onChoose}
    />
  );
  return (
    <View style={fill}>
      <View style={{ position: 'absolute', ...margins }}>
        <BarAxes {...props} margins={margins} />
        <View style={[fill, { flexDirection }]}>
          {categories.map(({ bars }, index) => (
            <View key={index} style={[fill, { flexDirection }]}>
              {(stacked ? [bars] : bars.map((bar) => [bar])).map((lane, laneIndex) => (
                <View key={laneIndex} style={fill}>
                  {lane.map(draw)}
                </View>
              ))}
            </View>
          ))}
        </View>
        <View style={[StyleSheet.absoluteFill, notes]}>{props.children}</View>
      </View>
    </View>
  );
}

const fill = { flex: 1 };
/**
 * Touches pass through the notes, so that the bars beneath them can still be chosen.
 */
const notes: ViewStyle = { alignItems: 'center', pointerEvents: 'none' };
