import { TextLabelBuilder } from './TextLabelBuilder';

/** Shows the number as text; the bar is not drawn yet. */
export class BarChartPropBuilder extends TextLabelBuilder {}
