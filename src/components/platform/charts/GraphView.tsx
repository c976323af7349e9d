/*
 * Chooses the chart for a plot type and passes it all properties unchanged, or shows a loading
 * view while the data is on its way.
 */
import { type ComponentType, memo } from 'react';
import { ListLoading } from '@/components/platform/lists/ListLoading';
import { UnsupportedView } from '@/components/platform/placeholders/UnsupportedView';
import type { GraphProps } from '@/quarl/platform/viewProps';
import { Graph, TypeNames } from '@/sdk';
import { ThemedBarChart, ThemedLineChart, ThemedPieChart, ThemedScatterBubbleChart } from './themedCharts';

/**
 * The charts ask for different properties, so the map types them as never and the cast below
 * restores a common type. The compiler thus does not check that a chart fits its plot type.
 */
const charts = new Map<string, ComponentType<never>>([
  [Graph.PLOT_TYPE_BAR, ThemedBarChart],
  [Graph.PLOT_TYPE_STACKED, ThemedBarChart],
  [Graph.PLOT_TYPE_LINE, ThemedLineChart],
  [Graph.PLOT_TYPE_SCATTER, ThemedScatterBubbleChart],
  [Graph.PLOT_TYPE_BUBBLE, ThemedScatterBubbleChart],
  [Graph.PLOT_TYPE_SWIMLANE, () => <UnsupportedView viewName="Swimlane" viewType={TypeNames.GraphTypeName} />],
]);

/** The plot type also chose the builder, so each chart gets the series that it asks for. */
export const GraphView = memo(function GraphView(props: GraphProps) {
  if (props.isLoading) return <ListLoading />;
  // A plot type without an entry here, known or not, is drawn as a pie.
  const Chart = (charts.get(props.plotType) ?? ThemedPieChart) as ComponentType<GraphProps>;
  return <Chart {...props} />;
});
