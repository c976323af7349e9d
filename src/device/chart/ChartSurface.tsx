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
import LRU from 'zrender/lib/core/LRU.js';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { host } from './host';
import type { ChartSurfaceProps } from './types';
import { withoutTooltipDelay, withTextTooltips } from './tooltips';

install([BarChart, GaugeChart, LineChart, PieChart, ScatterChart]);
install([DataZoomInsideComponent, GridComponent, LegendComponent, TitleComponent, TooltipComponent]);
install(host.renderer as Parameters<typeof install>[0]);

// The library caches the widths of texts in a plain object. With the label "__proto__" it would write into every
// object of the app.
const readCache = Reflect.get(LRU.prototype, 'get');
LRU.prototype.get = function (key) {
  return key in Object.prototype ? undefined : readCache.call(this, key);
};

export function ChartSurface({ option, width, height, onChoose }: ChartSurfaceProps) {
  const canvas = useRef(null as never);
  const chart = useRef<ECharts>(null);
  const latest = useLatestCallback(() => ({ width, height, onChoose }));

  useEffect(() => {
    const { width, height } = latest();
    const made = init(canvas.current, undefined, { renderer: 'svg', width, height });
    made.on('click', 'series', ({ data, name }) => latest().onChoose?.({ ...(data as object), name }));
    chart.current = made;
    return () => made.dispose();
  }, [latest]);

  useEffect(() => {
    const shown = chart.current!;
    if (shown.getWidth() !== width || shown.getHeight() !== height) shown.resize({ width, height });
  }, [width, height]);

  useEffect(() => {
    chart.current!.setOption(withoutTooltipDelay(withTextTooltips(option, host.toTooltip)), { notMerge: true });
  }, [option]);

  return <host.Canvas ref={canvas} takesTouches={Boolean(onChoose)} />;
}
