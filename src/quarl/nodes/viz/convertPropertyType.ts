/*
 * Drops nulls and settings without a name or value, then converts each remaining text by its
 * declared type; of two settings with one name, the later wins.
 */
import type { NamedValues } from '@/core/stores/VizStore';
import type { VizSetting } from '@/sdk';

/** Turns a view's list of typed settings, whose values travel as texts, into a record. */
export function convertPropertyType(settings?: readonly (VizSetting | null)[] | null): NamedValues {
  const given = (Array.isArray(settings) ? settings : [])
    .filter((setting) => !!setting)
    .filter(({ name, value }) => name && (value ?? '') !== '');
  return Object.fromEntries(given.map((setting) => [setting.name, valueOf(setting)]));
}

function valueOf({ value, valueType }: VizSetting) {
  const text = String(value).trim();
  if (valueType === 'BOOLEAN') return text !== 'false';
  // `Number('')` is 0, so blank text must be kept out here. "7 m" gives NaN and stays a text.
  if (valueType === 'NUMBER' && text && Number.isFinite(Number(text))) return Number(text);
  // Returns the value as given, not the trimmed text, so " false" keeps its space.
  if (!text.startsWith('[')) return value;
  // Removes only the last "]", so that "['a[0]']" still yields "a[0]".
  const items = text.slice(1).replace(/](?=[^\]]*$)/, '');
  // Spaces inside an item go too: "Fly To" becomes "FlyTo".
  return items.replace(/['\s]/g, '').split(',');
}
