/*
 * Turns gauge and bar charts into property nodes, with the drawing settings from the markup under
 * `xStyle`. Both read their range and value label through the same two helpers, which return an
 * empty object when there is nothing to set, so that spreading them adds no keys.
 */
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';
import type { FolvoControl } from './FolvoControl';

export function gaugeChartControl(control: FolvoControl) {
  const { element } = control;
  const gaugeChartProp = {
    gaugeImageMode: element.valueAt('GaugeImageMode'),
    gaugeImageURL: element.valueAt('GaugeImageURL'),
    pointerColor: element.color('PointerColor'),
    pointerHorizontalLength: element.floatAt('PointerHorizontalLength'),
    pointerVerticalLength: element.floatAt('PointerVerticalLength'),
    pointerPivotX: element.floatAt('PointerPivotX'),
    pointerPivotY: element.floatAt('PointerPivotY'),
    pointerThickness: element.floatAt('PointerThickness'),
    pointerStyle: element.floatAt('PointerStyle'),
    maxDegrees: element.floatAt('MaxDegrees'),
    minDegrees: element.floatAt('MinDegrees'),
    animate: element.isTrue('Animate'),
    reverse: element.isTrue('Reverse'),
    ...valueRange(element),
    ...valueLabel(element),
  };
  return control.asProperty({ xStyle: { gaugeChartProp } });
}

export function barChartControl(control: FolvoControl) {
  const { element } = control;
  const { padding } = element;
  const backgroundColor = element.isTrue('DrawBack') ? element.color('BackColor') : undefined;
  const borderWidth = element.floatAt('BorderThickness');
  // A thickness of 0 or none gives no border at all, so a border colour alone has no effect.
  const border = borderWidth ? { borderWidth, borderColor: element.color('BorderColor'), borderStyle: 'solid' } : {};
  const barChartProp = {
    barColor: element.color('ForeColor'),
    animate: element.isTrue('Animate'),
    reverse: element.isTrue('Reverse'),
    orientation: element.valueAt('Orientation'),
    ...valueRange(element),
    ...valueLabel(element),
  };
  // Top and left of 0 replace those of `place`, because here the padding is applied inside the
  // box.
  return control.asProperty({
    box: {
      top: 0,
      left: 0,
      paddingLeft: padding.left,
      paddingRight: padding.right,
      paddingTop: padding.top,
      paddingBottom: padding.bottom,
      boxSizing: 'border-box',
    },
    style: { backgroundColor },
    xStyle: { barChartProp, container: { ...border, backgroundColor } },
  });
}

/**
 * A range needs two different limits, at least one of them not 0: 0 to 100 is kept, while 0 to 0
 * and 5 to 5 are dropped.
 */
function valueRange(chart: FolvoElement) {
  const minValue = chart.floatAt('MinValue');
  const maxValue = chart.floatAt('MaxValue');
  return (minValue || maxValue) && minValue !== maxValue ? { minValue, maxValue } : {};
}

/**
 * Without a format there is no label, and the other settings are ignored. A width of 0 counts as
 * unset.
 */
function valueLabel(chart: FolvoElement) {
  const valueFormat = chart.valueAt('ValueFormat');
  if (!valueFormat) return {};
  return {
    valueCenterX: chart.floatAt('ValueCenterX'),
    valueCenterY: chart.floatAt('ValueCenterY'),
    valueColor: chart.color('ValueColor'),
    valuePlacement: chart.valueAt('ValuePlacement'),
    valueFormat,
    valueTextSize: chart.floatAt('ValueTextSize'),
    valueWidth: chart.floatAt('ValueWidth') || undefined,
  };
}
