import { TextLabelBuilder } from './TextLabelBuilder';

/** Shows the number as text; the gauge is not drawn yet. */
export class GaugeChartPropBuilder extends TextLabelBuilder {}
