/*
 * Joins the kit's bar chart to styles taken from the theme: button colours for its action button
 * and the default font for its texts.
 */
import { BarChart } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

export { BarValue } from '@/components/kit';

/**
 * Each text gets its own copy of the font, so the white of the tooltip changes neither the theme
 * nor the other texts.
 */
export function getThemedBarChartStyles() {
  const { fonts, buttonPrimaryBackgroundColor, buttonPrimaryBorderColor } = rootStore.themeStore.getSanitizedTheme();
  return {
    actionButton: { backgroundColor: buttonPrimaryBackgroundColor, borderColor: buttonPrimaryBorderColor },
    actionButtonText: { ...fonts.buttonPrimary },
    container: {},
    legendTextStyle: { ...fonts.default },
    titleTextStyle: { ...fonts.default },
    tooltipTextStyle: { ...fonts.default, color: '#fff' },
    xAxisTextStyle: { ...fonts.default },
    yAxisTextStyle: { ...fonts.default },
  };
}

export const ThemedBarChart = themeComponent(BarChart, getThemedBarChartStyles);
