import { isObservableMap } from 'mobx';
import { isObject } from '@/core/objectHelpers';
import { visibleNamesOf } from './visibleNamesOf';

const views = new WeakMap<object, object>();
const originals = new WeakMap<object, object>();

/**
 * What an expression may see of a store or a model: its data, with no operations. The members are own accessors,
 * because JSONata finds no getter of a class, and because only what is really read should be observed.
 */
export function dataView(value: unknown): unknown {
  if (typeof value === 'function') return undefined;
  if (typeof value !== 'object' || value === null || value instanceof Date || originals.has(value)) return value;
  if (Array.isArray(value) || value instanceof Set) return Array.from(value, dataView);
  if (value instanceof Map || isObservableMap(value)) return dataView(Object.fromEntries(value));
  return views.get(value) ?? createView(value);
}

/** The model behind a view that an expression hands back. */
export const originalOf = (value: unknown) => (isObject(value) && originals.get(value)) || value;

/** A record that a document or an expression made, as against a model or a view of one. */
export function isPlainData(value: unknown): value is Record<string, unknown> {
  if (!isObject(value) || originals.has(value)) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === null || Object.getPrototypeOf(prototype) === null;
}

function createView(model: object) {
  const view = {};
  for (const name of visibleNamesOf(model))
    Object.defineProperty(view, name, { enumerable: true, get: () => dataView(Reflect.get(model, name)) });
  views.set(model, view);
  originals.set(view, model);
  return view;
}
