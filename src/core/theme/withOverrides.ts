import { isObject } from '@/core/objectHelpers';
import { styleValues } from '@/device/styleValues';

/** A tenant's values by theme key, with those for named colours under `colors` and for fonts under `fonts`. */
export type ThemeOverrides = Record<string, unknown>;

/** The defaults, each replaced by the override of the same name where there is one. Null counts as a value. */
export function withOverrides<Values extends object>(defaults: Values, overrides: ThemeOverrides): Values {
  const given = Object.entries(overrides)
    .filter(([name]) => Object.hasOwn(defaults, name))
    .map(([name, value]) => [
      name,
      typeof defaults[name as keyof Values] === 'number' ? styleValues.adaptNumber(value) : value,
    ])
    .filter(([, value]) => value !== undefined);
  return { ...defaults, ...Object.fromEntries(given) };
}

export function sectionOf(overrides: ThemeOverrides, name: string): ThemeOverrides {
  const section = overrides[name];
  return isObject(section) ? section : {};
}
