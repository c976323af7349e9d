import { isPlainObject } from '@/device/basics';

/**
 * Browsers read the colour name "lightGrey"; phones know only "lightgrey". Sub-styles are mended too.
 * A style that needs no change stays the same object.
 */
export function withNativeColors<Style extends object>(style: Style): Style {
  let mended = style;
  for (const name in style) {
    const value: unknown = style[name];
    const native = isPlainObject(value)
      ? withNativeColors(value)
      : isColorName(name, value)
        ? value.toLowerCase()
        : value;
    if (native !== value) mended = { ...mended, [name]: native };
  }
  return mended;
}

const isColorName = (name: string, value: unknown): value is string =>
  typeof value === 'string' && (name === 'color' || name.endsWith('Color')) && /^[a-z]+$/i.test(value);
