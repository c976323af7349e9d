import { isObject } from '@/core/objectHelpers';
import { checkTime } from './timeLimit';

const closed = new WeakSet<object>();

/** True for a function of the language, which is a record. */
export const isFunctionRecord = (value: unknown) => isObject(value) && closed.has(value);

/**
 * Whoever takes a function apart holds the evaluator itself, and may run any program in the page. So a function is
 * closed when an expression first meets it: it can be called, but neither read nor changed. The evaluator reports all
 * that it works on to these two.
 */
export const watchers = {
  __evaluate_entry: (_node: unknown, input: unknown) => {
    checkTime();
    close(input);
  },
  __evaluate_exit: (_node: unknown, _input: unknown, _scope: unknown, result: unknown) => close(result),
};

/** Under one of these, a record could pass for a function, and a value could put an end to the watching. */
const innerNames = new Set(['__proto__', '_jsonata_function', '_jsonata_lambda', ...Object.keys(watchers)]);

export const isInnerName = (name: unknown) => innerNames.has(name as string);

export function withoutInnerName(name: unknown) {
  if (isInnerName(name)) throw new Error(`The name "${String(name)}" is taken`);
  return name;
}

/** The evaluator notes here where it calls a function. */
const notes = ['token', 'position'];

function close(value: unknown) {
  if (!isFunction(value) || closed.has(value)) return;
  closed.add(value);
  for (const name of new Set([...Object.keys(value), ...notes]))
    Object.defineProperty(value, name, {
      value: value[name],
      writable: notes.includes(name),
      enumerable: false,
      configurable: false,
    });
  // A record without members would count as false.
  Object.defineProperty(value, 'parts', { enumerable: true, get: refuse });
  Object.preventExtensions(value);
}

const isFunction = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'function' || (isObject(value) && !!(value._jsonata_lambda || value._jsonata_function));

function refuse() {
  throw new Error('A function can only be called');
}
