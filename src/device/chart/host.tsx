import SvgChart, { SVGRenderer } from '@wuba/react-native-echarts/svgChart';
import type { ChartHost } from './types';

export const host: ChartHost = {
  renderer: SVGRenderer,
  Canvas: ({ ref, takesTouches }) => <SvgChart ref={ref} handleGesture={takesTouches} />,
  // "{name|text}" would be a text in a style; an invisible character keeps it from that.
  toTooltip: (text) => text.replace(/\{(?=\w+\|)/g, '{\u2060'),
};
