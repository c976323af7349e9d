import { isPlainObject } from '@/device/basics';
import type { StyleValues } from './types';

/** Android casts these to numbers without a check: a text, as an expression may give, ends the app. */
const NUMBER_ONLY =
  /^(opacity|elevation|zIndex|fontSize|lineHeight|letterSpacing|flex(Grow|Shrink)?|(border\w*|outline)Width|outlineOffset)$/;
/** These also take percentages or "auto", but no "12px". */
const LENGTH = /^(width|height|top|right|bottom|left|gap|(margin|padding)\w*)$|(Width|Height|Radius|Gap|Basis)$/;
const NUMBER_TEXT = /^\s*-?\d*\.?\d+(px)?\s*$/;

export const styleValues: StyleValues = {
  adapt(style) {
    let adapted = style;
    for (const name in style) {
      const value: unknown = style[name];
      const native = isPlainObject(value) ? styleValues.adapt(value) : toNative(name, value);
      if (native !== value) adapted = { ...adapted, [name]: native };
    }
    return adapted;
  },
  adaptNumber: (value) => (typeof value === 'string' ? numberIn(value) : value),
};

function toNative(name: string, value: unknown) {
  if (typeof value !== 'string') return value;
  const number = numberIn(value);
  if (NUMBER_ONLY.test(name)) return number;
  return number !== undefined && LENGTH.test(name) ? number : value;
}

const numberIn = (text: string) => (NUMBER_TEXT.test(text) ? parseFloat(text) : undefined);
