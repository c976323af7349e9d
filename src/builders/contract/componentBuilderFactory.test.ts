/*
 * Fake builder classes fill the provider's table, and each of them turns into text that spells out
 * what was chosen. One table of cases can so compare the whole nesting of controls and icons as a
 * string, once for reading and once for writing. The last test installs tables with gaps and
 * expects the factory to refuse even a plain property.
 */
import { AttributeCellValue, Menu, Property, PropertyDef, TypeNames } from '@/sdk';
import { BaseComponentBuilder } from './BaseComponentBuilder';
import { componentBuilderFactory } from './componentBuilderFactory';
import { componentBuilderProvider } from './componentBuilderProvider';
import { componentBuilderTypes } from './componentBuilderTypes';
import type { ContextStyles } from './ComponentProps';
import type { DialogProps } from './DialogProps';

/** A builder that tells what it was chosen as. */
const named = (type: string) =>
  class extends BaseComponentBuilder {
    /**
     * What the constructor was given: two builders for a Composite, nothing for the others.
     */
    parts: unknown[];
    constructor(...parts: unknown[]) {
      super();
      this.parts = parts;
    }
    override toString() {
      // Joining the parts calls their own toString, so nested composites put brackets within
      // brackets. A builder without parts adds its action's label: "ImageAction" and ":find" give
      // "ImageAction:find".
      return this.parts.length ? `(${this.parts.join(' + ')})` : type + (this.actionData?.label ?? '');
    }
  };
const table = Object.fromEntries(Object.keys(componentBuilderTypes).map((type) => [type, named(type)]));

const def = (json: Parameters<typeof PropertyDef.fromJSON>[0]) => ({ propDef: PropertyDef.fromJSON(json) });
const cell = (members: Partial<AttributeCellValue>) => ({ viewDef: Object.assign(new AttributeCellValue(), members) });
const action = (id: string, ...modes: ('READ' | 'WRITE')[]) => Menu.fromJSON({ id, modes, label: `:${id}` });
const inList = { viewType: TypeNames.ListTypeName };
/**
 * The picture wins over both chart settings in reading but plays no part in writing, where the bar
 * comes before the gauge.
 */
const pictured = { property: new Property('state', 1, null, [{ name: 'IMAGE_NAME', value: 'ok.png' }]) };
/**
 * One action for each path: "setToEmpty:a" becomes the clear icon, "openURL:a" gets no icon,
 * "find" has no colon and no modes and shows in both modes, and "b:" shows in reading alone.
 */
const actions = [action('setToEmpty:a', 'WRITE'), action('openURL:a', 'READ'), action('find'), action('b:', 'READ')];

// The provider keeps its table in the module, so a table with gaps would otherwise stay for the
// test after it.
beforeEach(() => componentBuilderProvider.setBuilderProvider(table));

test.each<[read: string, write: string, DialogProps, ContextStyles]>([
  ['TextLabel', 'TextField', {}, {}],
  ['TextLabel', 'Boolean', def({ propertyType: 'boolean' }), {}],
  ['TextLabel', 'DateTime', def({ format: 'time' }), {}],
  ['TextLabel', 'TextLabel', def({ format: 'object-ref' }), {}],
  ['TextLabel', '(TextField + BarCodeIcon)', def({ format: 'barcode' }), {}],
  ['(TextLabel + PhoneIcon)', '(TextField + PhoneIcon)', def({ format: 'telephone' }), {}],
  ['TextLabel', '(TextField + ColorPicker)', { ...def({ format: 'color' }), ...inList }, {}],
  ['(TextLabel + EmailIcon)', 'FolvoCheckbox', def({ format: 'email' }), { folvoCheckbox: {} }],
  ['FolvoCheckbox', 'FolvoCheckbox', { ...def({ format: 'email' }), ...inList }, { folvoCheckbox: {} }],
  [
    '(Image + WebIcon)',
    '(TextField + WebIcon)',
    { ...def({ format: 'url' }), ...cell({ displayMediaInline: true }) },
    {},
  ],
  ['Image', 'Image', def({ format: 'byte', contentType: 'image/png' }), {}],
  ['Image', 'FilePickerInput', def({ format: 'byte', contentType: 'application/pdf' }), {}],
  ['TextWithImage', 'BarChartProp', pictured, { barChartProp: {}, gaugeChartProp: {} }],
  ['GaugeChartProp', '(DropDown + Select)', cell({ entryMethod: 'COMBO_BOX' }), { gaugeChartProp: {} }],
  ['TextLabel', '(DropDown + Select)', cell({ entryMethod: 'TEXT_FIELD', autoFillCapable: true }), {}],
  [
    '((TextLabel + ImageAction:find) + ImageAction:b:)',
    '((TextField + ClearAction) + ImageAction:find)',
    cell({ actions }),
    {},
  ],
])('%s for reading, %s for writing', (read, write, dialogProps, styles) => {
  // The first of the two leaves isReadMode out, which also proves that reading is the default.
  const chosen = [dialogProps, { ...dialogProps, isReadMode: false }].map((each) =>
    componentBuilderFactory(each, styles),
  );
  expect(chosen.map(String)).toEqual([read, write]);
});

// An empty property needs neither WebIcon nor Select, yet the factory throws. The message names
// Select because it stands before WebIcon in componentBuilderTypes.
test.each([
  [undefined, 'No component builder provider set.'],
  [{ ...table, WebIcon: undefined, Select: undefined }, 'No component builder for component: Select'],
])('an incomplete table stops every property', (incomplete, message) => {
  componentBuilderProvider.setBuilderProvider(incomplete);
  expect(() => componentBuilderFactory({})).toThrow(message);
});
