/*
 * Turns a graph view, its records and their property definitions into plain properties for bar,
 * line, pie, scatter and bubble charts. Each `create` first passes the records through
 * `applyFilter`, which yields the remaining rows and the properties of the filter control, and
 * then makes one series per data point from those rows. Bars and lines keep a place for a record
 * without a value, while slices and points without one are left out. Colours are gathered from the
 * general to the specific, so that the nearest one wins.
 */
import { chartHelper, type ChartFilterItem, type ChartFilterSummary } from '@/core/chartHelper';
import { constants } from '@/core/constants';
import { serviceFactory } from '@/core/services/serviceFactory';
import { uiHelper } from '@/core/uiHelper';
import { pickedTextOf } from '@/core/uiHelper/formatting';
import {
  type Annotated,
  type Graph,
  type GraphDataPoint,
  type PropertyDef,
  propertyFormatter,
  type Record as DataRecord,
} from '@/sdk';
import { axisTitlesOf, boundsOf, buttonText, isSet, PlotBuilder, renderButtonText } from './PlotBuilder';

/**
 * The arguments that every `create` begins with, as a tuple that can be spread ahead of the
 * optional ones.
 */
type Source = [view: Graph, records: readonly DataRecord[], propertyDefs: readonly PropertyDef[]];
type Filter = readonly ChartFilterItem[];

export class BarPlot extends PlotBuilder {
  static create(...[view, records, propertyDefs, filter]: [...Source, Filter?]) {
    const plot = categoryPlot([view, records, propertyDefs], filter, 'barColor', 'barColor');
    return { ...plot, stacked: areAll(view, 'STACKED_BAR') };
  }
}

export class LinePlot extends PlotBuilder {
  static create(...[view, records, propertyDefs, filter]: [...Source, Filter?]) {
    return categoryPlot([view, records, propertyDefs], filter, 'lineColor', 'symbolColor');
  }
}

export class PiePlot extends PlotBuilder {
  /**
   * Unlike in the other plots, the orientation comes fourth here and the filter fifth.
   */
  static create(...[view, records, propertyDefs, orientation, filter]: [...Source, string?, Filter?]) {
    const { rows, filterProps } = applyFilter([view, records, propertyDefs], filter);
    return {
      ...filterProps,
      xAxisTitle: '',
      yAxisTitle: '',
      gridLines: false,
      legend: true,
      grouping: Boolean(view.groupingDataPoint),
      donut: areAll(view, 'DONUT'),
      horizontal: orientation === constants.devices.ORIENTATION_LANDSCAPE,
      renderButtonText,
      seriesData: (view.dataPoints ?? []).map((dataPoint) => {
        const color = PlotBuilder.formatColor(dataPoint.seriesColor);
        // The colour of the series is spread first, so a slice's own colour replaces it, and a
        // slice without one keeps it. The filter removes null and empty values, but a slice of 0
        // stays.
        return rows
          .map((row) => ({ label: groupLabelOf(row, view), color, ...pointOf(row, dataPoint, propertyDefs, 'color') }))
          .filter(({ value }) => isSet(value));
      }),
    };
  }
}

export class ScatterPlot extends PlotBuilder {
  static create(...[view, records, propertyDefs, filter]: [...Source, Filter?]) {
    const { rows, filterProps } = applyFilter([view, records, propertyDefs], filter);
    return {
      ...scatterProps(view),
      ...filterProps,
      seriesData: (view.dataPoints ?? []).map((dataPoint) => ({
        legendText: dataPoint.legendKey,
        symbolColor: PlotBuilder.formatColor(dataPoint.seriesColor),
        symbolSize: symbolSizeFor(30, records),
        dataPoints: rows.flatMap((row) => scatterPointOf(row, dataPoint, view) ?? []),
      })),
    };
  }
}

export class BubblePlot extends PlotBuilder {
  static create(...[view, records, propertyDefs, filter]: [...Source, Filter?]) {
    const { rows, filterProps } = applyFilter([view, records, propertyDefs], filter);
    const bubbleOf = (row: Row, dataPoint: GraphDataPoint) => {
      const { bubbleRadiusName } = dataPoint;
      const point = scatterPointOf(row, dataPoint, view);
      const radius = bubbleRadiusName ? row.record.propAtName(bubbleRadiusName) : undefined;
      // A radius of 3 gives the size 60. A radius of 0 is set too and gives 0; only a missing one
      // falls back to the size by count, such as 40 for up to 50 records.
      const symbolSize = isSet(radius?.value) ? 20 * Number(radius?.value) : symbolSizeFor(40, records);
      // The radius property's colour is spread over that of the point and so wins. An empty array
      // makes `flatMap` drop a point that lacks x or y.
      return point ? { ...point, ...colorOf('symbolColor', radius), bubbleRadiusName, symbolSize } : [];
    };
    return {
      ...scatterProps(view),
      ...filterProps,
      seriesData: (view.dataPoints ?? []).map((dataPoint) => ({
        legendText: dataPoint.legendKey,
        symbolColor: PlotBuilder.formatColor(dataPoint.seriesColor),
        valueLabel: true,
        dataPoints: rows.flatMap((row) => bubbleOf(row, dataPoint)),
      })),
    };
  }
}

/** A record that the filter lets through, with its value of the filter property. */
interface Row {
  record: DataRecord;
  /**
   * An empty string when the record has no value to filter by.
   */
  filter: unknown;
}

function applyFilter([view, records, propertyDefs]: Source, filter: Filter = []) {
  const { filterDataPoints } = view;
  const positions = chartHelper.retrievedMatchedIndices(filter);
  // One object is handed to the helper for every record, and its range is read further down, so
  // the pass over the records has to come first.
  const summary: ChartFilterSummary = {
    filterArray: [],
    type: '',
    minDate: '',
    maxDate: '',
    minRange: '',
    maxRange: '',
  };
  const rows = records.flatMap((record): Row[] => {
    const { properties } = record;
    const taken = chartHelper.getFilteredItems(filterDataPoints, properties, propertyDefs, summary, filter, positions);
    return taken.isUndefined ? [] : [{ record, filter: taken.filterPropItem?.value ?? '' }];
  });
  const filterLabel = filterDataPoints?.[0]?.legendKey;
  const definition = propertyDefs.find(({ propertyName }) => propertyName === filterDataPoints?.[0]?.propertyName);
  const filterProps = {
    filterable: false,
    filterArray: [] as ChartFilterItem[],
    filterLabel,
    filterNumbers: numberTextsOf(definition),
    filterDateText: pickedTextOf(definition),
  };
  // A range already chosen in the filter goes before the one held in the summary.
  const range = filter[positions.rangeIndex]?.code ?? [summary.minRange, summary.maxRange];
  // Called for its effect on `filterProps`, which is returned afterwards; the call's own result is
  // not used.
  chartHelper.updateChartFilterProps(filterProps, filterDataPoints, summary, range, filter);
  return { rows, filterProps };
}

/** The bounds of a filter are written and read as in the fields of its property. */
const numberTextsOf = (definition?: PropertyDef) => ({
  groupSeparators: propertyFormatter.groupSeparators,
  show: (value: number) => propertyFormatter.formatForWrite({ value }, definition),
  // Text that parses to null must become NaN, because `Number(null)` would be 0 and pass for a
  // real bound.
  read: (text: string) => Number(propertyFormatter.parse(text, definition) ?? Number.NaN),
});

/** Bars and lines differ in what they call the colour of a series and that of a point. */
function categoryPlot(source: Source, filter: Filter | undefined, seriesColorKey: string, pointColorKey: string) {
  const [view, , propertyDefs] = source;
  const { rows, filterProps } = applyFilter(source, filter);
  return {
    ...axisTitlesOf(view),
    ...boundsOf(view, view.xAxisRangeFrom, view.xAxisRangeTo),
    ...filterProps,
    gridLines: true,
    legend: true,
    grouping: Boolean(view.groupingDataPoint),
    renderButtonText,
    seriesData: (view.dataPoints ?? []).map((dataPoint) => ({
      [seriesColorKey]: PlotBuilder.formatColor(dataPoint.seriesColor),
      legendText: dataPoint.legendKey,
      dataPoints: rows.map((row) => ({
        axisLabel: groupLabelOf(row, view),
        ...pointOf(row, dataPoint, propertyDefs, pointColorKey),
      })),
    })),
  };
}

const scatterProps = (view: Graph) => ({
  ...axisTitlesOf(view),
  ...boundsOf(view, view.xAxisRangeFrom, view.xAxisRangeTo),
  gridLines: Boolean(view.displayQuadrantLines),
  legend: true,
  errorText: view.dataPoints?.some(({ xAxisName }) => !xAxisName)
    ? serviceFactory.lang.errors.scatterBubbleError
    : undefined,
  // The value is the pair [x, y] from `scatterPointOf`, and the text names only y: [0, 3] reads as
  // 3.
  renderButtonText: ({ name, value }: { name: string; value?: unknown }) => buttonText(name, (value as unknown[])[1]),
});

/**
 * Also true for a graph without data points, as `every` holds for an empty list.
 */
const areAll = ({ dataPoints = [] }: Graph, plotType: string) => dataPoints.every((one) => one.plotType === plotType);

/**
 * For a percent property, 0.25 becomes the value 25, while the display text is formatted from the
 * unscaled 0.25 and reads '25%'. Where formatting yields an empty text, the raw value is shown. A
 * missing property leaves the value undefined, and the caller decides whether to keep the point.
 */
function pointOf<Key extends string>(row: Row, dataPoint: GraphDataPoint, defs: readonly PropertyDef[], colorKey: Key) {
  const { record, filter } = row;
  const property = record.propAtName(dataPoint.propertyName);
  const definition = defs.find(({ propertyName }) => propertyName === dataPoint.propertyName);
  return {
    id: record.id,
    filter,
    value: PlotBuilder.processValue(definition, property?.value),
    displayValue: uiHelper.formatPropertyForRead(property, definition) || property?.value,
    ...colorOf(colorKey, record, property),
  };
}

/** None without both of its values. */
function scatterPointOf({ record, filter }: Row, { xAxisName = '', propertyName }: GraphDataPoint, view: Graph) {
  const [x, y] = [record.propAtName(xAxisName), record.propAtName(propertyName)];
  if (!isSet(x?.value) || !isSet(y?.value)) return undefined;
  const name = labelOf(record, view.identityDataPoint);
  // The order of the arguments ranks the colours: x beats y, and y beats the record.
  return { id: record.id, filter, name, value: [x?.value, y?.value], ...colorOf('symbolColor', record, y, x) };
}

/** The later wins. */
const colorOf = <Key extends string>(key: Key, ...annotated: (Annotated | undefined)[]) =>
  PlotBuilder.processAnnotations(
    annotated.flatMap((one) => one?.annotations ?? []),
    key,
  );

const groupLabelOf = ({ record }: Row, view: Graph) =>
  labelOf(record, view.groupingDataPoint ?? view.identityDataPoint);

/**
 * Joins the set values with commas, so a description 'Running' and a 0 give 'Running,0'. Unset
 * values must go first, because null also has the type 'object' and would reach the formatter.
 */
function labelOf(record: DataRecord, labelPoints?: GraphDataPoint[]) {
  return (labelPoints ?? [])
    .map(({ propertyName }) => record.propAtName(propertyName)?.value)
    .filter(isSet)
    .map((value) => (typeof value === 'object' ? uiHelper.formatPropertyForRead({ value }) : value))
    .join(',');
}

/**
 * The factors combine: a base of 40 stays 40 up to 50 records, is 32 from 51 and 19.2 from 201.
 */
const symbolSizeFor = (base: number, { length }: readonly unknown[]) =>
  base * (length > 50 ? 0.8 : 1) * (length > 200 ? 0.6 : 1);
