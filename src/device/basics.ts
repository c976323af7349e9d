// What the language lacks. It stands in this folder because every other one may import it.

/** Where the limits contradict each other, the lower one holds. */
export const clamp = (value: number, least: number, most: number) => Math.max(least, Math.min(value, most));

export const pause = (millis: number) => new Promise<void>((resume) => setTimeout(resume, millis));

/**
 * Digits of any script, and the decimal separator of Arabic ones, as a computer reads them: "٣٫٤" is "3.4". Some
 * languages write a negative number with a longer minus, or with a mark of its direction before it.
 */
export const withPlainDigits = (text: string) =>
  text
    .replace(/[\u061c\u200e\u200f]/g, '')
    .replace('\u2212', '-')
    .replace('٫', '.')
    .replace(/(?!\d)\p{Nd}/gu, (digit) => String(valueOfDigit(digit)));

const clearGroups = /^[+-]?[1-9]\d{0,2}([.,])\d{3}((\1\d{3})*(?!\1)[.,]\d*|(\1\d{3})+)$/;

/**
 * Many people type a number as they know it from another country than the app's. Two kinds of separators, or several of one
 * kind, leave no doubt which of them part its groups: "1,234.5" becomes "1234.5", and "1.234.567" "1234567".
 */
export const withoutClearGroups = (text: string) => text.replaceAll(clearGroups.exec(text)?.[1] ?? '', '');

/** The ten digits of a script follow each other, from zero on. */
function valueOfDigit(digit: string) {
  const code = digit.codePointAt(0)!;
  let zero = code;
  while (/\p{Nd}/u.test(String.fromCodePoint(zero - 1))) zero--;
  return (code - zero) % 10;
}

/** An object literal: no list, and no instance of a class. */
export const isPlainObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && Object.getPrototypeOf(value) === Object.prototype;

/** A deep copy without the members that have no value: laid over defaults, they would wipe those out. */
export function withoutUndefined<Data>(data: Data): Data {
  if (Array.isArray(data)) return data.map(withoutUndefined) as Data;
  if (!isPlainObject(data)) return data;
  const members = Object.entries(data).filter(([, value]) => value !== undefined);
  return Object.fromEntries(members.map(([name, value]) => [name, withoutUndefined(value)])) as Data;
}
