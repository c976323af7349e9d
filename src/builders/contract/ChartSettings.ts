/**
 * Optional settings for the two charts: a common base with the value's range and text, which the
 * bar and the gauge extend. In the context styles, their mere presence can make
 * componentBuilderFactory choose a chart.
 */
interface ChartSettings {
  animate?: boolean;
  reverse?: boolean;
  minValue?: number;
  maxValue?: number;
  /** "${0}" stands for the value. */
  valueFormat?: string;
  valueColor?: string;
  valueTextSize?: number;
}

export interface BarSettings extends ChartSettings {
  barColor?: string;
  /** Anything but "horizontal" is upright. */
  orientation?: string;
  valuePlacement?: string;
  valueWidth?: number;
  valueCenterX?: number;
  valueCenterY?: number;
}

export interface GaugeSettings extends ChartSettings {
  gaugeImageURL?: string;
  minDegrees?: number;
  maxDegrees?: number;
  pointerColor?: string;
  pointerThickness?: number;
}
