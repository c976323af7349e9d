import { clamp } from '@/device/basics';

const DATE: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'numeric', day: 'numeric' };
const TIME: Intl.DateTimeFormatOptions = { hour: 'numeric', minute: '2-digit' };
const dateOptions = { date: DATE, time: TIME, dateTime: { ...DATE, ...TIME } };

/** Enough for any measured value, and few enough to hide the noise of 0.1 + 0.2. */
const SHOWN_DECIMALS = 10;

export type DateStyle = keyof typeof dateOptions;
type NumberStyle = 'decimal' | 'percent';

/** The number and date formats of one locale. Making an `Intl` format costs a hundred uses of it, so each is made once. */
export class LocaleFormats {
  readonly #locale: string;
  readonly #numbers = new Map<string, Intl.NumberFormat>();
  readonly #dates = new Map<DateStyle, Intl.DateTimeFormat>();

  constructor(locale: string) {
    this.#locale = usable(locale.replaceAll('_', '-'));
  }

  get decimalSeparator() {
    return this.number(1.5).includes(',') ? ',' : '.';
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
}

/** The tenant names the locale, and `Intl` throws at one that is misspelled. */
function usable(locale: string) {
  try {
    return Intl.getCanonicalLocales(locale)[0] ?? 'en';
  } catch {
    return 'en';
  }
}
