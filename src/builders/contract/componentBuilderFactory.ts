/*
 * Turns the facts about a property into a builder, or into a nest of composites. The table of
 * classes is checked first, then one of two ordered lists of rules picks the control for reading
 * or writing, where the first rule that fits wins. Field actions of the cell come last, and each
 * one that gets an icon wraps the result so far.
 */
import { Menu, TypeNames, type ValueKind } from '@/sdk';
import type { BaseComponentBuilder } from './BaseComponentBuilder';
import { componentBuilderProvider } from './componentBuilderProvider';
import { componentBuilderTypes, type ComponentBuilderType } from './componentBuilderTypes';
import type { ContextStyles } from './ComponentProps';
import type { DialogProps } from './DialogProps';

/**
 * A Composite needs two builders, while create passes its class no arguments.
 */
type PartType = Exclude<ComponentBuilderType, 'Composite'>;

/** Chooses the control of a property, and puts the icons of its field actions beside it. */
export function componentBuilderFactory(dialogProps: DialogProps, contextStyles: ContextStyles = {}) {
  checkTable();
  const { isReadMode = true, viewDef } = dialogProps;
  let builder = isReadMode
    ? chooseForReading(dialogProps, contextStyles)
    : chooseForWriting(dialogProps, contextStyles);
  // The result so far becomes the primary part each time, so two icons give ((TextField +
  // ClearAction) + ImageAction), in the order of the actions.
  for (const action of viewDef?.actions ?? []) {
    if (!(isReadMode ? Menu.isRead(action) : Menu.isWrite(action))) continue;
    // "setToEmpty:a" gives "setToEmpty:". Without a colon, indexOf is -1, the prefix is empty and
    // the action gets its own icon.
    const prefix = action.id.slice(0, action.id.indexOf(':') + 1);
    if (prefix === 'setToEmpty:') builder = beside(builder, create('ClearAction'));
    else if (!prefixesWithoutIcon.has(prefix)) builder = beside(builder, create('ImageAction').setActionData(action));
  }
  return builder;
}

/**
 * The table that last passed, compared by identity: a new table is checked again, one changed in
 * place is not.
 */
let checkedTable: object | undefined;

/** A gap in the table shows with the first property, not on the day when somebody needs the rare control. */
function checkTable() {
  const table = componentBuilderProvider.getBuilderProvider();
  // Both variables start undefined, so without the first test an unset table would pass as
  // checked.
  if (table && table === checkedTable) return;
  // getBuilder throws at the first gap, before the table is remembered, so the next property
  // checks it again.
  for (const type of Object.values(componentBuilderTypes)) componentBuilderProvider.getBuilder(type);
  checkedTable = table;
}

function chooseForReading({ property, record, propDef = {}, viewDef, viewType }: DialogProps, styles: ContextStyles) {
  if (property?.imageName || record?.imageName) return create('TextWithImage');
  if (propDef.isLargePropertyType || (viewDef?.displayMediaInline && propDef.isURLType))
    return propDef.isURLType ? withIcon('Image', 'WebIcon') : create('Image');
  // A list shows no icons, so there an e-mail address with a Folvo box falls through to the box;
  // elsewhere the icon wins.
  const icon = viewType !== TypeNames.ListTypeName && iconFor(propDef);
  if (icon) return withIcon('TextLabel', icon);
  if (styles.folvoCheckbox) return create('FolvoCheckbox');
  return create(chartFor(styles) ?? 'TextLabel');
}

/**
 * Here the box comes first and a list of values goes before a chart, unlike in reading.
 */
function chooseForWriting({ propDef = {}, viewDef = {} }: DialogProps, styles: ContextStyles) {
  if (styles.folvoCheckbox) return create('FolvoCheckbox');
  if (offersValues(viewDef)) return withIcon('DropDown', 'Select');
  const chart = chartFor(styles);
  if (chart) return create(chart);
  if (propDef.isBooleanType) return create('Boolean');
  if (propDef.isDateTimeType || propDef.isDateType || propDef.isTimeType) return create('DateTime');
  // Scanning is an aid to writing only, so the bar code is not among the icons of iconFor.
  const icon = propDef.isBarcodeType ? 'BarCodeIcon' : iconFor(propDef);
  if (icon) return withIcon('TextField', icon);
  // Stands after the icons, so a large property that is also a URL gets a text field with its
  // icon.
  if (propDef.isLargePropertyType) return create(propDef.isFileMimeType ? 'FilePickerInput' : 'Image');
  return create(propDef.isObjRefType ? 'TextLabel' : 'TextField');
}

/**
 * A plain text field offers values only if it can also fill itself in.
 */
const offersValues = (cell: NonNullable<DialogProps['viewDef']>) =>
  cell.isDropDownEntryMethod ||
  cell.isComboBoxEntryMethod ||
  cell.isIconEntryMethod ||
  (cell.isTextFieldEntryMethod && cell.autoFillCapable);

function iconFor(propDef: ValueKind) {
  if (propDef.isEmailType) return 'EmailIcon';
  if (propDef.isTelephoneType) return 'PhoneIcon';
  if (propDef.isURLType) return 'WebIcon';
  return propDef.isColorPickerType ? 'ColorPicker' : undefined;
}

/**
 * The bar wins when both charts are set.
 */
function chartFor(styles: ContextStyles) {
  if (styles.barChartProp) return 'BarChartProp';
  return styles.gaugeChartProp ? 'GaugeChartProp' : undefined;
}

/**
 * The outer brackets matter: without them, new would apply to getBuilder itself and not to the
 * class it returns.
 */
const create = (type: PartType) => new (componentBuilderProvider.getBuilder(type))();

const beside = (primary: BaseComponentBuilder, secondary: BaseComponentBuilder) =>
  new (componentBuilderProvider.getBuilder('Composite'))(primary, secondary);

const withIcon = (control: PartType, icon: PartType) => beside(create(control), create(icon));

/** Actions that the property's type brings along by itself, or that this client does not offer. */
const prefixesWithoutIcon = new Set([
  'sendEmail:',
  'openURL:',
  'dialPhone:',
  'barcodeScan:',
  'uploadFile:',
  'colorChooser:',
  'selectAll:',
  'selectNone:',
  'formatXML:',
]);
