import { clamp, withoutClearGroups, withPlainDigits } from '@/device/basics';

const DATE: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'numeric', day: 'numeric' };
const TIME: Intl.DateTimeFormatOptions = { hour: 'numeric', minute: '2-digit' };
const dateOptions = { date: DATE, time: TIME, dateTime: { ...DATE, ...TIME } };

/** Enough for any measured value, and few enough to hide the noise of 0.1 + 0.2. */
const SHOWN_DECIMALS = 10;

export type DateStyle = keyof typeof dateOptions;
type NumberStyle = 'decimal' | 'percent';

interface Grouping {
  separators: string;
  /** A number that is written in groups. */
  number?: RegExp;
}

/** The number and date formats of one locale. Making an `Intl` format costs a hundred uses of it, so each is made once. */
export class LocaleFormats {
  readonly #locale: string;
  readonly #numbers = new Map<string, Intl.NumberFormat>();
  #grouping?: Grouping;
  readonly #dates = new Map<DateStyle, Intl.DateTimeFormat>();

  constructor(locale: string) {
    this.#locale = usable(locale.replaceAll('_', '-'));
  }

  get decimalSeparator() {
    return this.number(1.5).includes(',') ? ',' : '.';
  }

  /** What parts the groups of a number, with what people type in its place. Empty where nobody could type it. */
  get groupSeparators() {
    return this.grouping.separators;
  }

  /** Takes the group separators out of a number that has them where the locale, or clearly another one, writes them. */
  ungrouped(text: string) {
    const { separators, number } = this.grouping;
    return number?.test(text) ? text.replace(new RegExp(`[${separators}]`, 'g'), '') : withoutClearGroups(text);
  }

  /** Fills up to `decimals` places, and never rounds to them. */
  number(value: number, decimals = 0, style: NumberStyle = 'decimal') {
    const key = style + decimals;
    let format = this.#numbers.get(key);
    if (!format) {
      const minimumFractionDigits = clamp(decimals, 0, SHOWN_DECIMALS);
      format = new Intl.NumberFormat(this.#locale, {
        style,
        minimumFractionDigits,
        maximumFractionDigits: SHOWN_DECIMALS,
      });
      this.#numbers.set(key, format);
    }
    return format.format(value);
  }

  date(value: Date, style: DateStyle) {
    let format = this.#dates.get(style);
    if (!format) {
      // A format keeps the zone in which it was made, but the device travels: the clock's digits are given to it as UTC.
      format = new Intl.DateTimeFormat(this.#locale, { ...dateOptions[style], timeZone: 'UTC' });
      this.#dates.set(style, format);
    }
    const digits = new Date(0);
    digits.setUTCFullYear(value.getFullYear(), value.getMonth(), value.getDate());
    digits.setUTCHours(value.getHours(), value.getMinutes());
    return format.format(digits);
  }

  private get grouping() {
    return (this.#grouping ??= groupingOf(
      withPlainDigits(this.number(1_234_567)),
      this.decimalSeparator,
      this.separatorOfAmounts,
    ));
  }

  /** Austria writes "1 234" and "€ 1.234", and Egypt "١٬٢٣٤" and "1,234". People type either for any number. */
  private get separatorOfAmounts() {
    const options = { style: 'currency', currency: 'EUR', numberingSystem: 'latn' } as const;
    return /(\D)234/.exec(new Intl.NumberFormat(this.#locale, options).format(1_234_567))?.[1];
  }
}

/** Reads the rule from a sample: "1.234.567", or "12,34,567" in India. */
function groupingOf(sample: string, decimalSeparator: string, other = ''): Grouping {
  const separator = /(\D)567$/.exec(sample)?.[1];
  if (!separator) return { separators: '' };
  const own = alike.find((characters) => characters.includes(separator)) ?? separator;
  const separators = own.includes(other) || other === decimalSeparator ? own : own + other;
  const size = sample.split(separator).at(-2)!.length;
  // India's groups of two are not the only ones in use there: "123,456" must not pass for a fraction.
  const groups = [...new Set([size, 3])].map((digits) => groupsOf(digits, separators)).join('|');
  return { separators, number: new RegExp(`^[+-]?(${groups})([${decimalSeparator}]\\d*)?$`) };
}

const groupsOf = (size: number, separators: string) =>
  `[1-9]\\d{0,${size - 1}}([${separators}]\\d{${size}})*[${separators}]\\d{3}`;

/** A keyboard has one blank and one apostrophe. */
const alike = [' \u00a0\u202f', "'\u2019"];

/** The tenant names the locale, and `Intl` throws at one that is misspelled. */
function usable(locale: string) {
  try {
    return Intl.getCanonicalLocales(locale)[0] ?? 'en';
  } catch {
    return 'en';
  }
}
