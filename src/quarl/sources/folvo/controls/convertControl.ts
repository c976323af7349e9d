/*
 * Chooses the converter for a control by its element's name and runs it on a new `FolvoControl`
 * for that cell. A new kind needs an entry in the map; a name without one is drawn as a marked
 * label, not refused. The result may be undefined, as with a check box that has no binding, so
 * callers must expect to get no node.
 */
import type { QuarlNodeData } from '@/quarl/document/types';
import type { ConversionContext, Size } from '@/quarl/sources/folvo/ConversionContext';
import type { FolvoElement } from '@/quarl/sources/folvo/FolvoElement';
import { barChartControl, gaugeChartControl } from './chartControls';
import {
  checkBoxControl,
  dateTimeControl,
  textAreaControl,
  textFieldControl,
  valuePickerControl,
} from './fieldControls';
import { FolvoControl } from './FolvoControl';
import { labelControl, unknownControl } from './labelControls';
import { buttonControl, imageControl, signatureCaptureControl } from './pictureControls';

const controls = new Map<string, (control: FolvoControl) => QuarlNodeData | undefined>([
  ['BarChart', barChartControl],
  ['Button', buttonControl],
  ['CheckBox', checkBoxControl],
  ['DatePicker', dateTimeControl],
  ['GaugeChart', gaugeChartControl],
  ['Image', imageControl],
  ['Label', labelControl],
  ['SignatureCapture', signatureCaptureControl],
  ['TextArea', textAreaControl],
  ['TextField', textFieldControl],
  ['TimePicker', dateTimeControl],
  ['ValuePicker', valuePickerControl],
]);

export function convertControl(element: FolvoElement, cell: Size, context: ConversionContext) {
  const convert = controls.get(element.name) ?? unknownControl;
  return convert(new FolvoControl(element, cell, context));
}
