import { BarChartPropBuilder } from './charts/BarChartPropBuilder';
import { BarCodeIconBuilder } from './actionIcons/BarCodeIconBuilder';
import { BooleanBuilder } from './BooleanBuilder';
import { ClearActionBuilder } from './actionIcons/ClearActionBuilder';
import { ColorPickerBuilder } from './colors/ColorPickerBuilder';
import { CompositeBuilder } from './CompositeBuilder';
import { DateTimeBuilder } from './DateTimeBuilder';
import { DropDownBuilder } from './DropDownBuilder';
import { EmailIconBuilder } from './actionIcons/EmailIconBuilder';
import { FilePickerInputBuilder } from './FilePickerInputBuilder';
import { FolvoCheckboxBuilder } from './FolvoCheckboxBuilder';
import { GaugeChartPropBuilder } from './charts/GaugeChartPropBuilder';
import { ImageBuilder } from './images/ImageBuilder';
import { ImageActionBuilder } from './actionIcons/ImageActionBuilder';
import { PhoneIconBuilder } from './actionIcons/PhoneIconBuilder';
import { SelectBuilder } from './SelectBuilder';
import { TextFieldBuilder } from './TextFieldBuilder';
import { TextLabelBuilder } from './TextLabelBuilder';
import { TextWithImageBuilder } from './TextWithImageBuilder';
import { WebIconBuilder } from './actionIcons/WebIconBuilder';
import type { ComponentBuilderTable } from './contract';

export const componentBuilderTable: ComponentBuilderTable = {
  BarCodeIcon: BarCodeIconBuilder,
  BarChartProp: BarChartPropBuilder,
  Boolean: BooleanBuilder,
  ClearAction: ClearActionBuilder,
  ColorPicker: ColorPickerBuilder,
  Composite: CompositeBuilder,
  DateTime: DateTimeBuilder,
  DropDown: DropDownBuilder,
  EmailIcon: EmailIconBuilder,
  GaugeChartProp: GaugeChartPropBuilder,
  Image: ImageBuilder,
  ImageAction: ImageActionBuilder,
  FolvoCheckbox: FolvoCheckboxBuilder,
  PhoneIcon: PhoneIconBuilder,
  Select: SelectBuilder,
  TextField: TextFieldBuilder,
  TextLabel: TextLabelBuilder,
  TextWithImage: TextWithImageBuilder,
  WebIcon: WebIconBuilder,
  FilePickerInput: FilePickerInputBuilder,
};
