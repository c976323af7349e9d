import type { Key } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';
import type { BarSettings, GaugeSettings } from './ChartSettings';

/** The plain properties that an owner gives to the finished control. */
export interface ComponentProps {
  key?: Key;
  style?: TextStyle & { numberOfLines?: number };
  contextStyles?: ContextStyles;
  toolTip?: string;
  isLoading?: boolean;
  propertyRef?: unknown;
}

/** The kit's sub-styles, beside members that choose a builder or set one up. */
export interface ContextStyles {
  container?: ViewStyle & { folvoId?: string };
  icon?: TextStyle;
  text?: TextStyle;
  input?: TextStyle & ViewStyle & { variant?: string };
  folvoCheckbox?: { checkedValue?: string | number | boolean; width?: number; height?: number };
  barChartProp?: BarSettings;
  gaugeChartProp?: GaugeSettings;
}
