/*
 * Draws the records of a graph dialog as a chart whose kind follows from the view's data points.
 * The plot is built from the dialog, its records, the filter entries and the orientation, and is
 * handed to the platform's view once the records are complete. Choosing a point selects its
 * record, while pressing a filter ends the selection and replaces the entry in the store, from
 * which the next plot is built.
 */
import type { ChartFilterItem } from '@/core/chartHelper';
import { constants } from '@/core/constants';
import { GraphDialogStore } from '@/core/stores/dialogs/GraphDialogStore';
import { rememberLast } from '@/core/utilities/rememberLast';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { GraphProps } from '@/quarl/platform/viewProps';
import { type Dialog, Graph, type Record as DataRecord } from '@/sdk';
import { BarPlot, BubblePlot, LinePlot, PiePlot, ScatterPlot } from './graph/plots';
import { SwimlanePlot } from './graph/SwimlanePlot';
import { RecordsNode } from './RecordsNode';

const { APPLICATION_UI_ID, DEVICE_PROPERTIES } = constants.ui;

/** Shows records as a chart. */
export class GraphNode extends RecordsNode<GraphDialogStore> {
  static displayName = engineConstants.component.name.graph;

  /**
   * Each node has its own memory of the last plot, so two graphs on one page do not displace each
   * other's.
   */
  private readonly buildPlot = rememberLast(buildPlot);

  render() {
    if (!(this.dialogStore instanceof GraphDialogStore)) return null;
    const { dialogStore, uiStore } = this.page;
    const { dialog, records, chartFilteredItem } = dialogStore;
    // A graph counts as loading until its last page is in. A refresh by timer is the exception, so
    // the chart stays visible during it.
    const isLoading = !dialogStore.isRefreshTriggeredByTimer && !dialogStore.isWhole;
    const orientation = uiStore.getValueForUIObject(APPLICATION_UI_ID, DEVICE_PROPERTIES)?.orientation;
    const GraphView = engineComponentFactory.getPlatformComponent('graph');
    // While loading, the spread value is false and adds no props, so the view receives no series
    // at all instead of a partial one. The resolved properties come last and win over the rest.
    return (
      <GraphView
        isLoading={isLoading}
        isReadMode={dialog.isReadMode}
        orientation={orientation}
        plotType={plotTypeOf(dialog.view)}
        onPress={dialog.view.defaultActionId ? this.open : undefined}
        onSelectItem={this.select}
        onFilterPress={this.filter}
        {...(!isLoading && this.buildPlot(dialog, records, chartFilteredItem, orientation))}
        {...this.resolveProperties()}
      />
    );
  }

  private open = ({ id }: { id: string }) => this.performDefaultAction(id);

  private select = ({ id }: { id: string }) => this.selectAlone(id);

  /** A code is known by its code and a bound by its description: two bounds may be the same day. */
  private filter: GraphProps['onFilterPress'] = (_event, { name, filter }) => {
    const { dialogStore } = this.page;
    const isSame = (entry: ChartFilterItem) =>
      filter.type === 'code-ref' ? entry.code === filter.code : entry.description === name;
    const entries = dialogStore.chartFilteredItem;
    // A filter without an entry gets its first one as unchecked. With an entry present the state
    // is reversed: pressed while unchecked it becomes checked, and pressed while checked it
    // becomes unchecked.
    const checked = entries.some(isSame) && !filter.checked;
    this.endSelection();
    // The old entry is taken out before the new one is added at the end, so a code or bound does
    // not pile up entries.
    dialogStore.setChartFilteredItem([...entries.filter((entry) => !isSame(entry)), { ...filter, checked }]);
  };
}

/** The type of plot that all data points must name for it. */
const plotTypes = new Map([
  [Graph.PLOT_TYPE_BAR, Graph.PLOT_TYPE_BAR],
  ['STACKED_BAR', Graph.PLOT_TYPE_STACKED],
  [Graph.PLOT_TYPE_LINE, Graph.PLOT_TYPE_LINE],
  [Graph.PLOT_TYPE_SCATTER, Graph.PLOT_TYPE_SCATTER],
  [Graph.PLOT_TYPE_SWIMLANE, Graph.PLOT_TYPE_SWIMLANE],
  [Graph.PLOT_TYPE_BUBBLE, Graph.PLOT_TYPE_BUBBLE],
]);

export function plotTypeOf(view: Graph): string {
  if (view.graphType === Graph.GRAPH_TYPE_PIE) return Graph.GRAPH_TYPE_PIE;
  // Without data points, a start or end property makes the view a swimlane, and a view with
  // neither is drawn as a pie.
  if (!view.dataPoints) {
    const span =
      view.startDateDataPoint ?? view.endDateDataPoint ?? view.startDateTimeDataPoint ?? view.endDateTimeDataPoint;
    return span ? Graph.PLOT_TYPE_SWIMLANE : Graph.GRAPH_TYPE_PIE;
  }
  // The set leaves each type once. Two bars give BAR and no other, so the result is a bar plot; a
  // bar and a line give a second type and end as a pie. An empty list counts as bars, as does a
  // point without a type.
  const [first = Graph.PLOT_TYPE_BAR, other] = new Set(
    view.dataPoints.map((one) => one.plotType || Graph.PLOT_TYPE_BAR),
  );
  // A type that the map does not know also falls back to the pie.
  return (other ? undefined : plotTypes.get(first)) ?? Graph.GRAPH_TYPE_PIE;
}

function buildPlot(
  { view, recordDef: { propertyDefs } }: Dialog,
  records: readonly DataRecord[],
  filter: readonly ChartFilterItem[],
  orientation?: string,
) {
  // The swimlane plot is built without the filter, and the orientation matters to the pie alone.
  switch (plotTypeOf(view)) {
    case Graph.PLOT_TYPE_BAR:
    case Graph.PLOT_TYPE_STACKED:
      return BarPlot.create(view, records, propertyDefs, filter);
    case Graph.PLOT_TYPE_LINE:
      return LinePlot.create(view, records, propertyDefs, filter);
    case Graph.PLOT_TYPE_SCATTER:
      return ScatterPlot.create(view, records, propertyDefs, filter);
    case Graph.PLOT_TYPE_BUBBLE:
      return BubblePlot.create(view, records, propertyDefs, filter);
    case Graph.PLOT_TYPE_SWIMLANE:
      return SwimlanePlot.create(view, records, propertyDefs);
    default:
      return PiePlot.create(view, records, propertyDefs, orientation, filter);
  }
}
