/*
 * Wraps the kit's gauge with a set of empty styles, one for each part listed.
 */
import { GaugeChart } from '@/components/kit';
import { themeComponent } from '@/core/theme/themeComponent';

export const getThemedGaugeChartStyles = () => ({
  axisLine: {},
  container: {},
  pointer: {},
  primaryAxisTick: {},
  secondaryAxisTick: {},
});

export const ThemedGaugeChart = themeComponent(GaugeChart, getThemedGaugeChartStyles);
