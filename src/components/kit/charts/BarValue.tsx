import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { chartText } from './chartLooks';
import { formatValue, type ChartValue } from './chartValue';
import { TextAt } from './TextAt';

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
  const style = { color: props.valueColor ?? 'black', fontSize: props.valueTextSize || chartText.fontSize };
  const placement = placements.get(props.valuePlacement?.toLowerCase() ?? '');
  if (!placement) {
    return (
      <View style={[StyleSheet.absoluteFill, cover]}>
        <TextAt x={valueCenterX || '50%'} y={valueCenterY || '50%'} width={valueWidth} style={style}>
          {text}
        </TextAt>
      </View>
    );
  }
  return (
    <View style={[StyleSheet.absoluteFill, cover, centred, placement]}>
      <Text style={[style, { width: valueWidth, textAlign: 'center' }]}>{text}</Text>
    </View>
  );
}

const cover: ViewStyle = { overflow: 'hidden', pointerEvents: 'none' };
const centred: ViewStyle = { alignItems: 'center', justifyContent: 'center' };

const placements = new Map<string, ViewStyle>([
  ['left', { alignItems: 'flex-start', paddingLeft: 4 }],
  ['right', { alignItems: 'flex-end', paddingRight: 4 }],
  ['top', { justifyContent: 'flex-start', paddingTop: 2 }],
  ['bottom', { justifyContent: 'flex-end', paddingBottom: 2 }],
  ['center', {}],
]);
