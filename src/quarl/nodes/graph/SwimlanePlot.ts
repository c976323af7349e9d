/*
 * Builds the chart properties for records that span time, with one series for each grouping data
 * point and a row for every record in each series. Rows are plain arrays whose cells are named by
 * `dimensions`, and `dataProps` says which of those names hold the start, the end and the colour.
 * Dates get their separate times merged in on the way, and `formatProp` turns a single value into
 * text.
 */
import { set } from 'date-fns/set';
import { uiHelper } from '@/core/uiHelper';
import {
  type Graph,
  hasMembers,
  type PropertyDef,
  type PropertyValue,
  type Record as DataRecord,
  TimeValue,
} from '@/sdk';
import { axisTitlesOf, boundsOf, PlotBuilder, renderButtonText } from './PlotBuilder';

const END_OF_DAY = new TimeValue(23, 59);

/** Each record is a bar from its start to its end. */
export class SwimlanePlot extends PlotBuilder {
  static create(view: Graph, records: readonly DataRecord[], propertyDefs: readonly PropertyDef[]) {
    // A date-time data point takes precedence over a plain date. If either end has no data point
    // at all, `seriesData` stays empty.
    const start = (view.startDateTimeDataPoint ?? view.startDateDataPoint)?.propertyName;
    const end = (view.endDateTimeDataPoint ?? view.endDateDataPoint)?.propertyName;
    const lanes = view.groupingDataPoint ?? [];

    function rowOf(record: DataRecord, index: number) {
      const timeAt = (dataPoint?: { propertyName: string }) =>
        dataPoint && record.propAtName(dataPoint.propertyName)?.value;
      const values = record.properties.map(({ name, value }) => {
        if (name === start) return withTime(value, timeAt(view.startTimeDataPoint));
        // An end date with no time of its own runs to 23:59, so that its last day is covered. A
        // start without a time is left as it is.
        if (name === end)
          return withTime(value, timeAt(view.endTimeDataPoint) ?? (view.endDateDataPoint && END_OF_DAY));
        return value;
      });
      const { barColor } = PlotBuilder.processAnnotations(record.annotations, 'barColor');
      // Cells are matched to `dimensions` by position alone, so the order here must follow that
      // list, and the record's properties must come in the order of `propertyDefs`. The third
      // record has index 2 and begins with 0.02.
      return [index / 100, ...values, barColor, record.id];
    }

    return {
      ...axisTitlesOf(view),
      ...boundsOf(view, view.xAxisRangeFromDateTime, view.xAxisRangeToDateTime),
      gridLines: true,
      legend: false,
      stacked: lanes.every(({ plotType }) => plotType === 'STACKED_BAR'),
      grouping: Boolean(view.groupingDataPoint),
      hoverDetails: view.hoverDetails,
      seriesData: (start && end ? lanes : []).map((lane) => ({
        swimlaneColor: PlotBuilder.formatColor(lane.seriesColor),
        legendText: lane.legendKey,
        groupingProp: lane.propertyName,
        dimensions: ['categoryIndex', ...propertyDefs.map(({ propertyName }) => propertyName), 'barColor', 'id'],
        swimlaneData: records.map(rowOf),
      })),
      dataProps: {
        barValueProp: view.identityDataPoint?.[0]?.propertyName,
        barColorProp: 'barColor',
        categoryIndexProp: 'categoryIndex',
        startValueProp: start,
        endValueProp: end,
        xAxisLabelProp: lanes[0]?.propertyName,
      },
      formatProp,
      renderButtonText,
    };
  }
}

/**
 * `set` returns a new date, so the record's own value stays unchanged. Without a date or a time,
 * the first argument passes through.
 */
const withTime = (day: PropertyValue, time: PropertyValue) =>
  day instanceof Date && time instanceof TimeValue ? set(day, { hours: time.hours, minutes: time.minutes }) : day;

/** The first and the last minute of a day stand for the whole day. */
function formatProp(value: PropertyValue) {
  const isDate = value instanceof Date;
  // The parts are not padded, so midnight reads '0:0' and five past nine '9:5'.
  const clock = isDate && `${value.getHours()}:${value.getMinutes()}`;
  const isReference = hasMembers(value) && Boolean(value.description);
  return uiHelper.formatPropertyForRead(
    { value },
    {
      isDateType: isDate,
      isDateTimeType: isDate && clock !== '0:0' && clock !== '23:59',
      isTimeType: value instanceof TimeValue,
      isCodeRefType: isReference,
      isObjRefType: isReference,
    },
  );
}
