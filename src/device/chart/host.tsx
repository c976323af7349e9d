import SvgChart, { SVGRenderer } from '@wuba/react-native-echarts/svgChart';
import type { ChartHost } from './types';

export const host: ChartHost = {
  renderer: SVGRenderer,
  Canvas: ({ ref, takesTouches }) => <SvgChart ref={ref} handleGesture={takesTouches} />,
  toTooltip: (text) => text,
};
