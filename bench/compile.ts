import type { Values } from './content';

/** An expression of the content as the function that a developer would have written by hand. */
export function compile(expression: string) {
  const helpers = 'const toString = String, toUpperCase = (text) => text.toUpperCase(), len = (text) => text.length;';
  const body = expression.replace(/\b(name|qty|price)\d+/g, 'record.$&');
  // oxlint-disable-next-line typescript/no-implied-eval -- the text is the benchmark's own
  return new Function('record', `${helpers} return ${body}`) as (record: Values) => string;
}
