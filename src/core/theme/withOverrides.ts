import { isObject } from '@/core/objectHelpers';
import { styleValues } from '@/device/styleValues';

/** A tenant's values by theme key, with those for named colours under `colors` and for fonts under `fonts`. */
export type ThemeOverrides = Record<string, unknown>;

/** The defaults, each replaced by the override of the same name where there is one. Null counts as a value. */
export function withOverrides<Values extends object>(defaults: Values, overrides: ThemeOverrides): Values {
  const given = Object.entries(overrides)
    .filter(([name]) => Object.hasOwn(defaults, name))
    .map(([name, value]) => [name, likeDefault(defaults[name as keyof Values], value)])
    .filter(([, value]) => value !== undefined);
  return { ...defaults, ...Object.fromEntries(given) };
}

/** A phone ends the app over a value of another kind, at every start, since the theme of the login page is kept. */
function likeDefault(byDefault: unknown, value: unknown) {
  if (value === null) return null;
  if (typeof value !== 'string' && typeof value !== 'number') return undefined;
  return typeof byDefault === 'number' ? styleValues.adaptNumber(value) : String(value);
}

export function sectionOf(overrides: ThemeOverrides, name: string): ThemeOverrides {
  const section = overrides[name];
  return isObject(section) ? section : {};
}
