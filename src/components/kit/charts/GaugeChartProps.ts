import type { ImageResizeMode, ViewStyle } from 'react-native';
import type { ChartValue } from './chartValue';

/** Points, or a part of the radius such as "40%". */
export type Length = number | string;

export interface LineStyle {
  color?: string;
  width?: number;
}

interface Styles {
  container: ViewStyle;
  axisLine: LineStyle;
  pointer: { color?: string };
  primaryAxisTick: LineStyle;
  secondaryAxisTick: LineStyle;
}

export interface GaugeChartProps {
  gaugeValue: ChartValue;
  minValue?: number;
  maxValue?: number;
  /** Degrees, counter-clockwise from three o'clock. The scale runs clockwise from the start to the end. */
  startAngle?: number;
  endAngle?: number;
  /** Points, or a part of half the chart's shorter side. */
  radius?: Length;
  /** The values grow counter-clockwise, on the same arc. */
  reverse?: boolean;
  animation?: boolean;
  title?: string;
  gaugeName?: string;
  gaugeNameColor?: string;
  gaugeNameTextSize?: number;
  gaugeNameWidth?: number;
  gaugeNameHeight?: number;
  gaugeNameHorizontalPosition?: Length;
  gaugeNameVerticalPosition?: Length;
  /** "${0}" stands for the value. */
  gaugeValueFormatter?: string;
  gaugeValueColor?: string;
  gaugeValueTextSize?: number;
  gaugeValueWidth?: number;
  gaugeValueHeight?: number;
  gaugeValueHorizontalPosition?: Length;
  gaugeValueVerticalPosition?: Length;
  showDetail?: boolean;
  axisLabelColor?: string;
  axisLabelSize?: number;
  /** In a text, "{value}" stands for the value. */
  axisLabelFormatter?: string | ((value: number) => string);
  /** Bands: up to which part of the scale, from 0 to 1, each colour reaches. */
  axisLineColors?: [number, string][];
  primaryTickIntervals?: number;
  showPrimaryTicks?: boolean;
  primaryAxisTickLength?: number;
  secondaryTickIntervals?: number;
  showSecondaryTicks?: boolean;
  secondaryAxisTickLength?: number;
  pointerLength?: Length;
  pointerWidth?: number;
  gaugeBackgroundImage?: string;
  gaugeBackgroundImageMode?: ImageResizeMode;
  contextStyles?: Partial<Styles>;
  'aria-label'?: string;
  testID?: string;
}
