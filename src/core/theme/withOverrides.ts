import { processColor } from 'react-native';
import { isObject } from '@/core/objectHelpers';
import { styleValues } from '@/device/styleValues';

/** A tenant's values by theme key, with those for named colours under `colors` and for fonts under `fonts`. */
export type ThemeOverrides = Record<string, unknown>;

/**
 * The defaults, each replaced by the override of the same name where there is one. Null counts as a value, a number
 * above `most` does not.
 */
export function withOverrides<Values extends object>(
  defaults: Values,
  overrides: ThemeOverrides,
  most = 10_000,
): Values {
  const given = Object.entries(overrides)
    .filter(([name]) => Object.hasOwn(defaults, name))
    .map(([name, value]) => [name, likeDefault(name, defaults[name as keyof Values], value, most)])
    .filter(([, value]) => value !== undefined);
  return { ...defaults, ...Object.fromEntries(given) };
}

/** A phone ends the app over a value of another kind, at every start, since the theme of the login page is kept. */
function likeDefault(name: string, byDefault: unknown, value: unknown, most: number) {
  if (value === null) return null;
  if (typeof value !== 'string' && typeof value !== 'number') return undefined;
  if (typeof byDefault !== 'number') return withNativeName(String(value));
  const number = parseFloat(String(value));
  if (!(number >= 0 && number <= most)) return undefined;
  return TEXT_SIZE.test(name) ? styleValues.adaptTextSize(value) : styleValues.adaptNumber(value);
}

/** Browsers read the colour name "Navy"; phones know only "navy". A font keeps its name. */
const withNativeName = (text: string) =>
  /^[a-z]+$/i.test(text) && processColor(text.toLowerCase()) ? text.toLowerCase() : text;

const TEXT_SIZE = /(font|text|icon)size/i;

export function sectionOf(overrides: ThemeOverrides, name: string): ThemeOverrides {
  const section = overrides[name];
  return isObject(section) ? section : {};
}
