/*
 * Ties the name of each kind of control to the builder class that makes it. The entries are
 * classes and not instances, because a builder keeps the props of one build and is then dropped.
 * Import paths matter here: `EmailIconBuilder` exists both directly under `src/builders`, where it
 * builds nothing, and under `actionIcons`, where it draws an icon.
 */
import { BarCodeIconBuilder } from './actionIcons/BarCodeIconBuilder';
import { ClearActionBuilder } from './actionIcons/ClearActionBuilder';
import { CompositeBuilder } from './CompositeBuilder';
import { EmailIconBuilder } from './actionIcons/EmailIconBuilder';
import { ImageActionBuilder } from './actionIcons/ImageActionBuilder';
import { PhoneIconBuilder } from './actionIcons/PhoneIconBuilder';
import { WebIconBuilder } from './actionIcons/WebIconBuilder';
import { BarChartPropBuilder } from './charts/BarChartPropBuilder';
import { GaugeChartPropBuilder } from './charts/GaugeChartPropBuilder';
import { ColorPickerBuilder } from './colors/ColorPickerBuilder';
import type { ComponentBuilderTable } from './contract';
import { BooleanBuilder } from './fields/BooleanBuilder';
import { DateTimeBuilder } from './fields/DateTimeBuilder';
import { DropDownBuilder } from './fields/DropDownBuilder';
import { FilePickerInputBuilder } from './fields/FilePickerInputBuilder';
import { FolvoCheckboxBuilder } from './fields/FolvoCheckboxBuilder';
import { SelectBuilder } from './fields/SelectBuilder';
import { TextFieldBuilder } from './fields/TextFieldBuilder';
import { ImageBuilder } from './images/ImageBuilder';
import { TextLabelBuilder } from './labels/TextLabelBuilder';
import { TextWithImageBuilder } from './labels/TextWithImageBuilder';

/**
 * The key is the control's name and need not match the file's folder. A class that does not
 * override `build` inherits one that returns null, so a wrong import can leave a control blank
 * without an error.
 */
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
