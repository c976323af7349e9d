/*
 * Turns a value from the server into the typed value that the models work with. Texts are parsed
 * by the property's format, lists item by item, and objects become model classes by their type tag
 * or, without one, by the format. It is the counterpart of `toWireValue`.
 */
import { tagOf } from '@/sdk/models/tagOf';
import { withMembers } from '@/sdk/models/withMembers';
import { TypeNames } from '@/sdk/TypeNames';
import { CodeRef } from './CodeRef';
import { parseDateText } from './dateTexts';
import { LargeProperty } from './LargeProperty';
import { ObjectRef } from './ObjectRef';
import { parseNumber } from './parseNumber';
import type { PropertyValue } from './PropertyValue';
import { TimeValue } from './TimeValue';

/** What an object is that comes without its type tag. */
const tagsByFormat = new Map<unknown, string>([
  ['code-ref', TypeNames.CodeRefTypeName],
  ['object-ref', TypeNames.ObjectRefTypeName],
  ['byte', TypeNames.LargePropertyTypeName],
]);

/** The typed value of what the server sent. What does not fit its format stays as it came. */
export function fromWireValue(value: PropertyValue, format?: string | null): PropertyValue {
  // With the format 'int', "12" becomes 12, while "abc" gives undefined and so stays "abc".
  // Without a format no text is parsed.
  if (typeof value === 'string') return format ? (fromText(value, format) ?? value) : value;
  // Numbers and booleans pass unchanged; undefined becomes null.
  if (typeof value !== 'object' || value === null) return value ?? null;
  if (Array.isArray(value)) return value.map((item: PropertyValue) => fromWireValue(item, format));
  // The value's own tag goes before the format, which only decides for untagged objects.
  switch (tagOf(value) ?? tagsByFormat.get(format)) {
    case TypeNames.CodeRefTypeName:
      return withMembers(new CodeRef(), value);
    case TypeNames.ObjectRefTypeName:
      return withMembers(new ObjectRef(), value);
    case TypeNames.LargePropertyTypeName:
      return withMembers(new LargeProperty(), value);
    default:
      // The same object goes back, by which `typedProperty` sees that nothing has changed.
      return value;
  }
}

function fromText(text: string, format: string) {
  switch (format) {
    case 'date':
    case 'date-time':
      return parseDateText(text);
    case 'time':
      return TimeValue.fromString(text);
    case 'int':
    case 'decimal':
    case 'money':
      return parseNumber(text);
    case 'percent':
      return toShare(text);
    default:
      return undefined;
  }
}

/** No share needs more digits than a number holds. */
function toShare(text: string) {
  // `parseNumber` leaves a text when there are too many digits; `Number` then rounds it, so a
  // share is a number whenever it parses.
  const share = parseNumber(text);
  return share === undefined ? undefined : Number(share);
}
