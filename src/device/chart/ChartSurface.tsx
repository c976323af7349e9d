/*
 * Draws an ECharts option as SVG and keeps the picture in step with the option, the size and the
 * text colour. The first effect makes the chart and has to stand before the other two, which take
 * it from `chart`. A new text colour disposes of that chart and makes an empty one, so the drawing
 * effect depends on `textColor` as well. On its way to the library an option passes through
 * functions that adapt its tooltips and names in copies, so the caller's object stays as it was.
 */
import { BarChart, GaugeChart, LineChart, PieChart, ScatterChart } from 'echarts/charts';
import {
  DataZoomInsideComponent,
  GridComponent,
  LegendComponent,
  TitleComponent,
  TooltipComponent,
} from 'echarts/components';
import { color as colors, type ECharts, init, use as install } from 'echarts/core';
import { useEffect, useRef } from 'react';
import LRU from 'zrender/lib/core/LRU.js';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { host } from './host';
import type { ChartOption, ChartSurfaceProps } from './types';
import { withoutTooltipDelay, withTextTooltips } from './tooltips';

install([BarChart, GaugeChart, LineChart, PieChart, ScatterChart]);
install([DataZoomInsideComponent, GridComponent, LegendComponent, TitleComponent, TooltipComponent]);
install(host.renderer as Parameters<typeof install>[0]);

// The library caches the widths of texts in a plain object. With the label "__proto__" it would write into every
// object of the app.
const readCache = Reflect.get(LRU.prototype, 'get');
// Names such as "constructor" are found on `Object.prototype` too, so they count as a miss at each
// lookup.
LRU.prototype.get = function (key) {
  return key in Object.prototype ? undefined : readCache.call(this, key);
};

export function ChartSurface({ option, textColor, width, height, onChoose }: ChartSurfaceProps) {
  const canvas = useRef(null as never);
  const chart = useRef<ECharts>(null);
  const latest = useLatestCallback(() => ({ width, height, onChoose }));

  useEffect(() => {
    // Read through `latest`, so that a new size is no reason to make the chart anew; the next
    // effect resizes it instead.
    const { width, height } = latest();
    const made = init(canvas.current, themeIn(textColor), { renderer: 'svg', width, height });
    // `name` comes last, so the event's name wins over a member of that name in the item.
    made.on('click', 'series', ({ data, name }) => latest().onChoose?.({ ...(data as object), name }));
    chart.current = made;
    return () => made.dispose();
  }, [latest, textColor]);

  useEffect(() => {
    const shown = chart.current!;
    // A chart that has just been made has this size already, so nothing is resized on the first
    // run.
    if (shown.getWidth() !== width || shown.getHeight() !== height) shown.resize({ width, height });
  }, [width, height]);

  useEffect(() => {
    const safe = withSafeNames(withoutTooltipDelay(withTextTooltips(option, host.toTooltip)));
    // Without `notMerge`, parts of the previous option that the new one lacks would stay in the
    // picture.
    chart.current!.setOption(safe, { notMerge: true });
  }, [option, textColor]);

  return <host.Canvas ref={canvas} takesTouches={Boolean(onChoose)} />;
}

/** The library's own greys can be told from a light ground alone. */
function themeIn(color = '') {
  // The text colour at a fifth of its opacity, for lines that should stay behind the texts.
  const faint = colors.modifyAlpha(color, 0.2);
  // It cannot read every colour that the platform can.
  if (!faint) return undefined;
  const text = { color };
  const axis = {
    axisLabel: text,
    nameTextStyle: text,
    axisLine: { lineStyle: text },
    splitLine: { lineStyle: { color: faint } },
  };
  return {
    title: { textStyle: text },
    legend: { textStyle: text, pageTextStyle: text, pageIconColor: color, pageIconInactiveColor: faint },
    grid: { borderColor: faint },
    categoryAxis: axis,
    valueAxis: axis,
    gauge: { axisLabel: text, title: text, detail: text },
  };
}

type Named = { name?: unknown; data?: Named[] };

/** The legend and the palette keep names in plain objects, whose `hasOwnProperty` they call. An invisible character spares it. */
function withSafeNames(option: ChartOption): ChartOption {
  const safeName = (name: unknown) => (name === 'hasOwnProperty' ? `${name}\u2060` : name);
  // Goes down through nested `data` and copies each part before it writes. Items have to be
  // objects: a bare number would be spread into an empty one.
  const rename = ({ ...part }: Named): Named => {
    if (part.name) part.name = safeName(part.name);
    if (part.data) part.data = part.data.map(rename);
    return part;
  };
  // Series and legend entries are renamed alike, because the legend finds its series by name.
  const { series, legend } = option as { series?: Named[]; legend?: { data?: unknown[] } };
  const safe = { ...option, series: series?.map(rename) };
  return legend?.data ? { ...safe, legend: { ...legend, data: legend.data.map(safeName) } } : safe;
}
