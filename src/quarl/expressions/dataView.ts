import { isObservableMap, isObservableObject } from 'mobx';
import { isObject } from '@/core/objectHelpers';
import { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { CodeRef, DateValue, ObjectRef, Property, TimeValue, toWireValue } from '@/sdk';
import { isFunctionRecord } from './closeFunctions';
import { isDataOf, visibleNamesOf } from './visibleNamesOf';

const views = new WeakMap<object, object>();
const originals = new WeakMap<object, object>();

/**
 * What an expression may see of a store or a model: its data, with no operations. The members are own accessors,
 * because JSONata finds no getter of a class, and because only what is really read should be observed.
 */
export function dataView(value: unknown): unknown {
  if (typeof value === 'function') return undefined;
  if (typeof value !== 'object' || value === null || originals.has(value) || isFunctionRecord(value)) return value;
  if (isDateOrTime(value)) return toWireValue(value);
  if (Array.isArray(value) || value instanceof Set) return Array.from(value, dataView);
  if (value instanceof Map || isObservableMap(value)) return dataView(Object.fromEntries(value));
  // Its names come and go, as those of a selection do.
  if (isObservableObject(value) && isPlainData(value)) return createView(value);
  return views.get(value) ?? createView(value);
}

/** The model behind a view that an expression hands back. */
export const originalOf = (value: unknown) => (isObject(value) && originals.get(value)) || value;

/** The code behind a coded value, which an expression sees as a record; nothing for any other value. */
export function codeOf(value: unknown) {
  const model = originalOf(value);
  if (model instanceof ObjectRef) return model.objectId;
  return model instanceof CodeRef ? model.code : undefined;
}

/** A record that a document or an expression made, as against a model, a view of one or a function. */
export function isPlainData(value: unknown): value is Record<string, unknown> {
  if (!isObject(value) || originals.has(value) || isFunctionRecord(value)) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
}

function createView(model: object) {
  const view = {};
  for (const name of visibleNamesOf(model))
    Object.defineProperty(view, name, { enumerable: true, get: () => dataView(memberOf(model, name)) });
  views.set(model, view);
  originals.set(view, model);
  return view;
}

function memberOf(model: object, name: string) {
  if (model instanceof Property && name === 'value') return valueOf(model);
  const member: unknown = Reflect.get(model, name);
  return model instanceof DialogStore && !isDataOf(model, member) ? undefined : member;
}

let stumblingBlocks = 0;

/** How many values have been read so far that an expression may fail at. */
export const countStumblingBlocks = () => stumblingBlocks;

/** The language passes over an absent number, but fails at a null. */
function valueOf({ value, format }: Property) {
  const isNumber = format === 'int' || format === 'decimal';
  if (value === null && isNumber) return undefined;
  // A number with more digits than can be calculated with is a text.
  if (value === null || value === '' || (isNumber && typeof value === 'string')) stumblingBlocks++;
  return isDateOrTime(value) ? toWireValue(value, format) : value;
}

const isDateOrTime = (value: unknown) =>
  value instanceof Date || value instanceof DateValue || value instanceof TimeValue;
