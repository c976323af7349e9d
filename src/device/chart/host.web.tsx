/*
 * Gives the chart a plain `div` to draw into in the browser, and escapes tooltip texts because
 * they are shown there as HTML.
 */
import { format } from 'echarts/core';
import { SVGRenderer } from 'echarts/renderers';
import type { ChartHost } from './types';

export const host: ChartHost = {
  renderer: SVGRenderer,
  // With "none", touches and the wheel go through to whatever lies behind the chart.
  Canvas: ({ ref, takesTouches }) => <div ref={ref} style={{ pointerEvents: takesTouches ? 'auto' : 'none' }} />,
  toTooltip: format.encodeHTML,
};
