import { isObject } from '@/core/objectHelpers';

const toText = (value: unknown) => (isObject(value) || Array.isArray(value) ? undefined : String(value));

function toNumber(value: unknown) {
  const number = parseFloat(String(value));
  return Number.isNaN(number) ? undefined : number;
}

/** What these must be. Most reach a phone's native side as they are, which ends the app at a value of another type. */
const types = new Map<string, (value: unknown) => unknown>([
  ['testID', toText],
  ['accessibilityLabel', toText],
  ['accessibilityHint', toText],
  ['buttonText', toText],
  ['iconCls', toText],
  ['disabled', Boolean],
  ['showIndicator', Boolean],
  ['showVerticalScrollBar', Boolean],
  ['showHorizontalScrollBar', Boolean],
  ['extraScrollHeight', toNumber],
]);

/** A node's attributes without those that are null, and without an empty list of children: both count as absent. */
export function soundAttributes(attributes: unknown) {
  const sound: Record<string, unknown> = {};
  if (!isObject(attributes)) return sound;
  for (const [name, value] of Object.entries(attributes)) {
    const isAbsent = value === null || (name === 'children' && Array.isArray(value) && value.length === 0);
    if (!isAbsent) sound[name] = types.has(name) ? types.get(name)!(value) : value;
  }
  return sound;
}
