/**
 * Names the builders that the factory can ask for; it looks up each of them in a new table, in
 * this order.
 */
export const componentBuilderTypes = {
  BarCodeIcon: 'BarCodeIcon',
  BarChartProp: 'BarChartProp',
  Boolean: 'Boolean',
  ClearAction: 'ClearAction',
  ColorPicker: 'ColorPicker',
  Composite: 'Composite',
  DateTime: 'DateTime',
  DropDown: 'DropDown',
  EmailIcon: 'EmailIcon',
  GaugeChartProp: 'GaugeChartProp',
  Image: 'Image',
  ImageAction: 'ImageAction',
  FolvoCheckbox: 'FolvoCheckbox',
  PhoneIcon: 'PhoneIcon',
  Select: 'Select',
  TextField: 'TextField',
  TextLabel: 'TextLabel',
  TextWithImage: 'TextWithImage',
  WebIcon: 'WebIcon',
  FilePickerInput: 'FilePickerInput',
} as const;

/**
 * Derived from the keys, so a new entry above also becomes a required member of
 * ComponentBuilderTable.
 */
export type ComponentBuilderType = keyof typeof componentBuilderTypes;
