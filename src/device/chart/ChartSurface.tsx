import { BarChart, GaugeChart, LineChart, PieChart, ScatterChart } from 'echarts/charts';
import {
  DataZoomInsideComponent,
  GridComponent,
  LegendComponent,
  TitleComponent,
  TooltipComponent,
} from 'echarts/components';
import { type ECharts, init, use as install } from 'echarts/core';
import { useEffect, useRef } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { host } from './host';
import type { ChartSurfaceProps } from './types';
import { withTextTooltips } from './withTextTooltips';

install([BarChart, GaugeChart, LineChart, PieChart, ScatterChart]);
install([DataZoomInsideComponent, GridComponent, LegendComponent, TitleComponent, TooltipComponent]);
install(host.renderer as Parameters<typeof install>[0]);

const LONGEST_TOOLTIP_DELAY = 1000;

export function ChartSurface({ option, width, height, onChoose }: ChartSurfaceProps) {
  const canvas = useRef(null as never);
  const chart = useRef<ECharts>(null);
  const latest = useLatestCallback(() => ({ width, height, onChoose }));

  useEffect(() => {
    const { width, height } = latest();
    const made = init(canvas.current, undefined, { renderer: 'svg', width, height });
    made.on('click', 'series', ({ data, name }) => latest().onChoose?.({ ...(data as object), name }));
    chart.current = made;
    // A tooltip that is still due fails on a chart that has been disposed of.
    return () => void setTimeout(() => made.dispose(), LONGEST_TOOLTIP_DELAY);
  }, [latest]);

  useEffect(() => {
    const shown = chart.current!;
    if (shown.getWidth() !== width || shown.getHeight() !== height) shown.resize({ width, height });
  }, [width, height]);

  useEffect(() => chart.current!.setOption(withTextTooltips(option, host.toTooltip), { notMerge: true }), [option]);

  return <host.Canvas ref={canvas} takesTouches={Boolean(onChoose)} />;
}
