import { BarChart, GaugeChart, LineChart, PieChart, ScatterBubbleChart } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

export { BarValue } from '@/components/kit';

function getThemedChartStyles() {
  const { fonts, buttonPrimaryBackgroundColor, buttonPrimaryBorderColor } = rootStore.themeStore.getSanitizedTheme();
  return {
    actionButton: { backgroundColor: buttonPrimaryBackgroundColor, borderColor: buttonPrimaryBorderColor },
    actionButtonText: { ...fonts.buttonPrimary },
    container: {},
  };
}

function getThemedBarChartStyles() {
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  return {
    ...getThemedChartStyles(),
    legendTextStyle: { ...fonts.default },
    titleTextStyle: { ...fonts.default },
    tooltipTextStyle: { ...fonts.default, color: '#fff' },
    xAxisTextStyle: { ...fonts.default },
    yAxisTextStyle: { ...fonts.default },
  };
}

const getThemedGaugeChartStyles = () => ({
  axisLine: {},
  container: {},
  pointer: {},
  primaryAxisTick: {},
  secondaryAxisTick: {},
});

export const ThemedBarChart = themeComponent(BarChart, getThemedBarChartStyles);
export const ThemedGaugeChart = themeComponent(GaugeChart, getThemedGaugeChartStyles);
export const ThemedLineChart = themeComponent(LineChart, getThemedChartStyles);
export const ThemedPieChart = themeComponent(PieChart, getThemedChartStyles);
export const ThemedScatterBubbleChart = themeComponent(ScatterBubbleChart, getThemedChartStyles);
