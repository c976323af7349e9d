import { isNumberBegun } from '@/core/utilities/isNumberBegun';
import { type Record as DataRecord, Property, type PropertyDef, type PropertyValue, propertyFormatter } from '@/sdk';
import { dataView, originalOf } from './dataView';
import { type ExpressionInput, observedStore, visibleRef } from './ExpressionInput';

/** What the stores that hold records have in common, each as far as it has it. */
interface RecordHolder {
  record?: DataRecord | null;
  records?: readonly DataRecord[];
  getProperty?(...where: [name: string] | [record: DataRecord, name: string]): Property | undefined;
  setPropertyValue?(name: string, value: unknown, record?: DataRecord): void;
}

/** What an expression can name with a "$", beside the functions of the language: values, and functions to call. */
export const bindings: Record<string, (input: ExpressionInput) => unknown> = {
  ref: (input) => (name: string) => visibleRef(input.scopeManager.getRef(name)),
  prop: (input) => (name: string) => dataView(withTypedNumber(propertyOf(input, name), input)),
  propDef: (input) => (name: string) => dataView(observedStore(input)?.dialog.propDefAtName(name)),
  record: (input) => dataView(input.scopeManager.scopedRecord ?? holderOf(input)?.record ?? undefined),
  records: (input) => dataView(holderOf(input)?.records),
  dialog: (input) => dataView(observedStore(input)?.dialog),
  isPortrait: ({ globals }) => globals?.isPortrait,
  isLandscape: ({ globals }) => globals?.isLandscape,
  or: () => (first: unknown, fallback: unknown) => (first === '' ? fallback : (first ?? fallback)),

  comparable: () => (value: unknown, propertyDef: unknown) =>
    Property.valueForCompare(
      propertyFormatter.parse(originalOf(value) as PropertyValue, originalOf(propertyDef) as PropertyDef),
    ),

  setProp: (input) => (name: string, value: unknown) => {
    holderOf(input)?.setPropertyValue?.(name, originalOf(value), input.scopeManager.scopedRecord);
  },

  setRef: (input) => (name: string, value: unknown) => {
    if (name) input.scopeManager.setGlobalRef(name, value);
  },
};

const holderOf = (input: ExpressionInput) => observedStore(input) as RecordHolder | undefined;

/** The property with the user's unsaved edit, where there is one. */
function propertyOf(input: ExpressionInput, name: string) {
  const store = holderOf(input);
  if (!store?.records) return store?.getProperty?.(name);
  const row = input.scopeManager.scopedRecord;
  return row && store.getProperty?.(row, name);
}

/** A field keeps its number as typed, as "1," or "-". No expression could calculate with that. */
function withTypedNumber(property: Property | undefined, { modelStore }: ExpressionInput) {
  if (typeof property?.value !== 'string') return property;
  const { name, value, format, annotations } = property;
  const definition = modelStore?.dialog.propDefAtName(name);
  if (!definition?.isNumericType) return property;
  const number = isNumberBegun(value, definition) ? null : propertyFormatter.parse(value, definition);
  // The language passes over an absent value, but fails at a null, and the failure would take the form away.
  return new Property(name, number ?? undefined, format, annotations);
}
