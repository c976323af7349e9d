import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { formatValue, type ChartValue } from './chartValue';

export interface BarValueProps {
  value: ChartValue;
  /** "${0}" stands for the value. */
  valueFormat?: string;
  valueColor?: string;
  valueTextSize?: number;
  valueWidth?: number;
  /** "left", "right", "top", "bottom" or "center". Any other leaves the place to the two centre coordinates. */
  valuePlacement?: string;
  /** Points from the top left corner; absent or 0, the middle. */
  valueCenterX?: number;
  valueCenterY?: number;
}

/** The value of a one-bar chart, as text over it. It covers its parent, so it follows the chart as a sibling. */
export function BarValue(props: BarValueProps) {
  const { valueWidth, valueCenterX, valueCenterY } = props;
  const text = formatValue(props.value, props.valueFormat);
  const style = { color: props.valueColor ?? 'black', fontSize: props.valueTextSize || 12 };
  const placement = placements.get(props.valuePlacement?.toLowerCase() ?? '');
  // Without a placement, the text's middle lies on the point.
  const around = { left: valueCenterX || '50%', top: valueCenterY || '50%', ...aroundPoint } as const;
  return (
    <View style={[StyleSheet.absoluteFill, cover]}>
      <View style={[centred, placement ? [{ flex: 1 }, placement] : around]}>
        <Text style={[style, { width: valueWidth, textAlign: 'center' }]}>{text}</Text>
      </View>
    </View>
  );
}

const aroundPoint = { position: 'absolute', width: 400, height: 100, marginLeft: -200, marginTop: -50 } as const;
const cover: ViewStyle = { overflow: 'hidden', pointerEvents: 'none' };
const centred: ViewStyle = { alignItems: 'center', justifyContent: 'center' };

const placements = new Map<string, ViewStyle>([
  ['left', { alignItems: 'flex-start', paddingLeft: 4 }],
  ['right', { alignItems: 'flex-end', paddingRight: 4 }],
  ['top', { justifyContent: 'flex-start', paddingTop: 2 }],
  ['bottom', { justifyContent: 'flex-end', paddingBottom: 2 }],
  ['center', {}],
]);
