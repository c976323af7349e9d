import { isObject } from '@/core/objectHelpers';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import {
  CodeRef,
  LargeProperty,
  ObjectRef,
  parseValue,
  Property,
  type PropertyDef,
  type PropertyValue,
  propertyFormatter,
} from '@/sdk';
import { dataView, isPlainData, originalOf } from './dataView';
import { disarm } from './disarm';
import { type ExpressionInput, observedStore, readRef } from './ExpressionInput';
import { holderOf, propertyHere } from './propertyHere';
import { withoutNoise } from './withoutNoise';

/** What an expression can name with a "$", beside the functions of the language: values, and functions to call. */
export const bindings: Record<string, (input: ExpressionInput) => unknown> = {
  ref: (input) => (name: string) => readRef(input, input.scopeManager.getRef(name)),
  prop: (input) => (name: string) => dataView(withTypedNumber(propertyHere(input, name), input)),
  propDef: (input) => (name: string) => dataView(observedStore(input)?.dialog.propDefAtName(name)),
  record: (input) => dataView(input.scopeManager.scopedRecord ?? holderOf(input)?.record ?? undefined),
  records: (input) => dataView(holderOf(input)?.records),
  dialog: (input) => dataView(observedStore(input)?.dialog),
  isPortrait: ({ globals }) => globals?.isPortrait,
  isLandscape: ({ globals }) => globals?.isLandscape,
  or: () => (first: unknown, fallback: unknown) => (first === '' ? fallback : (first ?? fallback)),

  comparable: () => (value: unknown, propertyDef: unknown) =>
    isPropertyValue(value)
      ? Property.valueForCompare(typedValue(value, originalOf(propertyDef) as PropertyDef))
      : undefined,

  setProp: (input) => (name: string, value: unknown) => {
    if (!isPropertyValue(value)) throw new Error(`"${name}" can hold a value, but no dialog, record or function`);
    const typed = typedValue(value, input.modelStore?.dialog.propDefAtName(name));
    // An expression that is evaluated at each drawing would leave unsaved edits behind, and ask without end.
    if (propertyHere(input, name)?.equals(new Property(name, typed))) return;
    holderOf(input)?.setPropertyValue?.(name, typed, input.scopeManager.scopedRecord);
    askForSideEffects(input, name);
  },

  setRef: (input) => (name: string, value: unknown) => {
    if (name) input.scopeManager.setGlobalRef(name, disarm(value, input));
  },
};

function askForSideEffects({ modelStore: store }: ExpressionInput, name: string) {
  if (!(store instanceof DetailsDialogStore)) return;
  const { uiStore } = store.sessionStore.rootStore;
  store.sideEffects.schedule(name, (error) =>
    uiStore.addErrorForUIObject(store.getRootDialogId(), { ...error, type: 'SOFT' }),
  );
}

/** Of the models only those of a value count, also within a list or a record. */
function isPropertyValue(value: unknown): boolean {
  const original = originalOf(value);
  if (Array.isArray(original) || isPlainData(original)) return Object.values(original).every(isPropertyValue);
  if (typeof original === 'function') return false;
  return !isObject(original) || [CodeRef, ObjectRef, LargeProperty].some((model) => original instanceof model);
}

/**
 * An expression knows dates and times as texts only. The sum of a date and some days is a midnight of UTC. Any other
 * moment of the language, such as a week from now, is a day of the device: on a morning in Sydney, UTC is still behind.
 */
function typedValue(value: unknown, definition?: PropertyDef) {
  const original = (Array.isArray(value) ? value.map(originalOf) : originalOf(value)) as PropertyValue;
  const isMoment = typeof original === 'string' && /T(?!00:00:00\.000)[\d:]{8}\.\d{3}Z$/.test(original);
  return parseValue(definition?.isDateType && isMoment ? new Date(original) : withoutNoise(original), definition);
}

/** A field keeps its number as typed, as "1," or "-". No expression could calculate with that, nor with a null. */
function withTypedNumber(property: Property | undefined, { modelStore }: ExpressionInput) {
  if (!property || typeof property.value === 'number') return property;
  const { name, value, format, annotations } = property;
  const definition = modelStore?.dialog.propDefAtName(name);
  if (!definition?.isNumericType) return property;
  return new Property(name, propertyFormatter.parse(value, definition) ?? undefined, format, annotations);
}
