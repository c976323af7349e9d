/*
 * Binds the kit's charts to the theme. Line, pie and scatter charts share one set of styles, the
 * bar chart adds text styles to that set, and the gauge has a set of its own.
 */
import { BarChart, GaugeChart, LineChart, PieChart, ScatterBubbleChart } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

export { BarValue } from '@/components/kit';

/**
 * The filter button wears the secondary button's colours and the action button the primary's. For
 * plain text and the filter's text only the colour is taken, not the font.
 */
function getThemedChartStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    actionButton: { backgroundColor: theme.buttonPrimaryBackgroundColor, borderColor: theme.buttonPrimaryBorderColor },
    actionButtonText: { ...theme.fonts.buttonPrimary },
    filterButton: {
      backgroundColor: theme.buttonSecondaryBackgroundColor,
      borderColor: theme.buttonSecondaryBorderColor,
    },
    filterButtonText: { color: theme.fonts.buttonSecondary.color },
    container: {},
    text: { color: theme.fonts.default.color },
  };
}

/**
 * The colour follows the spread so that the tooltip stays white whatever the default font says.
 * The copies keep that change out of the theme.
 */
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
  text: { color: rootStore.themeStore.getSanitizedTheme().fonts.default.color },
});

/**
 * The style functions are passed, not called, so the theme that is set when a chart is drawn can
 * still reach it.
 */
export const ThemedBarChart = themeComponent(BarChart, getThemedBarChartStyles);
export const ThemedGaugeChart = themeComponent(GaugeChart, getThemedGaugeChartStyles);
export const ThemedLineChart = themeComponent(LineChart, getThemedChartStyles);
export const ThemedPieChart = themeComponent(PieChart, getThemedChartStyles);
export const ThemedScatterBubbleChart = themeComponent(ScatterBubbleChart, getThemedChartStyles);
