import { BarChartPropBuilder } from './charts/BarChartPropBuilder';
import { BarCodeIconBuilder } from './actionIcons/BarCodeIconBuilder';
import { BooleanBuilder } from './fields/BooleanBuilder';
import { ClearActionBuilder } from './actionIcons/ClearActionBuilder';
import { ColorPickerBuilder } from './colors/ColorPickerBuilder';
import { CompositeBuilder } from './actionIcons/CompositeBuilder';
import { DateTimeBuilder } from './fields/DateTimeBuilder';
import { DropDownBuilder } from './fields/DropDownBuilder';
import { EmailIconBuilder } from './actionIcons/EmailIconBuilder';
import { FilePickerInputBuilder } from './fields/FilePickerInputBuilder';
import { FolvoCheckboxBuilder } from './fields/FolvoCheckboxBuilder';
import { GaugeChartPropBuilder } from './charts/GaugeChartPropBuilder';
import { ImageBuilder } from './images/ImageBuilder';
import { ImageActionBuilder } from './actionIcons/ImageActionBuilder';
import { PhoneIconBuilder } from './actionIcons/PhoneIconBuilder';
import { SelectBuilder } from './fields/SelectBuilder';
import { TextFieldBuilder } from './fields/TextFieldBuilder';
import { TextLabelBuilder } from './labels/TextLabelBuilder';
import { TextWithImageBuilder } from './labels/TextWithImageBuilder';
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
