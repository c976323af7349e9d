/*
 * Turns property values into text for the screen or for an input, and turns typed text back into
 * values. Reading sends strings through parse first, then picks a format by what came out, and
 * whatever has no format of its own ends in plainText. Numbers and dates use one LocaleFormats,
 * kept until the settings hand out another locale object. Percentages are shares inside and a
 * hundred times that in an input, so formatForWrite and parse must shift the point by the same
 * rule.
 */
import { withPlainDigits } from '@/device/basics';
import { toDateTimeText } from '@/sdk/models/values/dateTexts';
import { DateValue } from '@/sdk/models/values/DateValue';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { TimeValue } from '@/sdk/models/values/TimeValue';
import { type DateStyle, LocaleFormats } from './LocaleFormats';
import { parseValue, type ValueKind } from './parseValue';

/** What the formatter asks of the facade, each time anew. */
interface FormatSettings {
  readonly locale: { readonly langCountryString: string };
  readonly currencySymbol?: string | null;
}

/**
 * Asks for a value only, so numberForRead can pass a bare object instead of a Property.
 */
type HasValue = { readonly value?: PropertyValue } | null | undefined;

/** The texts by which values are shown and edited. */
export class PropertyFormatter {
  static #instance?: PropertyFormatter;
  #current?: { locale: FormatSettings['locale']; formats: LocaleFormats };

  constructor(private readonly settings: FormatSettings) {}

  /**
   * The settings of the first call stay in use; those of later calls are ignored.
   */
  static singleton(settings: FormatSettings) {
    PropertyFormatter.#instance ??= new PropertyFormatter(settings);
    return PropertyFormatter.#instance;
  }

  formatForRead(property: HasValue, kind?: ValueKind | null) {
    return this.formatValueForRead(property?.value, kind);
  }

  /** Without a definition the value's own kind decides. The text of a number is one that was typed. */
  formatValueForRead(value: PropertyValue, kind?: ValueKind | null): string {
    if (value === null || value === undefined) return '';
    if (Array.isArray(value)) return value.map((item: PropertyValue) => this.formatValueForRead(item, kind)).join(', ');
    // Stands before all formatting, which would show the value itself. "abc" becomes "***".
    if (kind?.isPasswordType) return '*'.repeat(plainText(value).length);

    // A percentage held as the text "7" counts as typed, so it becomes 0.07 here and reads "7%".
    const typed = typeof value === 'string' ? this.parse(value, kind) : value;
    if (typeof typed === 'number') return this.numberForRead(typed, kind);
    if (typed instanceof DateValue) return this.formats.date(typed.dateObj, 'date');
    if (typed instanceof TimeValue) return this.formats.date(typed.toDateValue(), 'time');
    // An Intl format throws at an invalid date, so such a date reads as empty.
    if (typed instanceof Date)
      return Number.isNaN(typed.getTime()) ? '' : this.formats.date(typed, dateStyleOf(typed, kind));
    return plainText(typed);
  }

  /** A text that `parse` reads back as the same value: typed texts as they are, numbers ungrouped, dates year first. */
  formatForWrite(property: HasValue, kind?: ValueKind | null): string {
    const value = property?.value;
    if (typeof value === 'number') {
      const shown = isShownInPercent(kind) ? timesTenTo(2, value) : value;
      return withoutExponent(shown).replace('.', this.formats.decimalSeparator);
    }
    // A Date is first narrowed to a DateValue or TimeValue where the kind asks for it, so that a
    // date field gets no time of day.
    return plainText(value instanceof Date ? parseValue(value, kind) : value);
  }

  /** Reads what was typed the way it is shown: by the locale's separators, and a share of 0.07 as "7". */
  parse(value: PropertyValue, kind?: ValueKind | null) {
    // A value that is already a number is not divided by 100: only typed text is in percent.
    if (typeof value !== 'string' || !kind?.isNumericType) return parseValue(value, kind);
    // The digits are made plain first, because `\d` in the grouping pattern matches only 0 to 9.
    const typed = parseValue(this.formats.ungrouped(withPlainDigits(value.trim())), kind);
    if (typed === null || !isShownInPercent(kind)) return typed;
    const share = timesTenTo(-2, Number(typed));
    // A text that is no number, such as "12,34,5", gives NaN and is passed on as typed.
    return Number.isNaN(share) ? typed : share;
  }

  /** The characters that may part the groups of a number that is typed. */
  get groupSeparators() {
    return this.formats.groupSeparators;
  }

  private get formats() {
    const { locale } = this.settings;
    // Compared by identity: changing langCountryString inside the same object would leave the old
    // formats in use.
    if (this.#current?.locale !== locale)
      this.#current = { locale, formats: new LocaleFormats(locale.langCountryString) };
    return this.#current.formats;
  }

  private numberForRead(value: number, kind?: ValueKind | null) {
    // Comes first, so that the year 2024 does not read "2,024", whatever else the kind says.
    if (kind?.isUnformattedNumericType) return this.formatForWrite({ value });
    if (kind?.isPercentType) return this.formats.number(value, 0, 'percent');
    if (!kind?.isMoneyType) return this.formats.number(value, kind?.isDecimalType ? kind.scale : 0);
    // The sign is taken off and put before the symbol: -3 with "$" gives "-$3.00".
    const amount = this.formats.number(Math.abs(value), kind.scale ?? 2);
    return `${value < 0 ? '-' : ''}${this.settings.currencySymbol ?? ''}${amount}`;
  }
}

function dateStyleOf(date: Date, kind?: ValueKind | null): DateStyle {
  if (kind?.isDateTimeType) return 'dateTime';
  if (kind?.isDateType) return 'date';
  if (kind?.isTimeType) return 'time';
  // Without a kind, midnight means that no time was given; seconds are not looked at.
  return date.getHours() === 0 && date.getMinutes() === 0 ? 'date' : 'dateTime';
}

/**
 * An unformatted share is left out in both directions, so 0.07 is edited as 0.07 and not as 7.
 */
const isShownInPercent = (kind?: ValueKind | null) => kind?.isPercentType && !kind.isUnformattedNumericType;

/** Moves the decimal point. A multiplication would make 7.000000000000001 of 0.07. */
const timesTenTo = (exponent: number, value: number) => Number(`${withoutExponent(value)}e${exponent}`);

/**
 * `timesTenTo` appends an exponent of its own, and "1e-7e2" would be NaN. So 1e-7 is written out
 * as "0.0000001" first.
 */
function withoutExponent(value: number) {
  const text = String(value);
  return text.includes('e') ? value.toLocaleString('en', { useGrouping: false, maximumSignificantDigits: 17 }) : text;
}

function plainText(value: PropertyValue): string {
  if (value === null || value === undefined || value instanceof LargeProperty) return '';
  if (typeof value !== 'object') return String(value);
  if (value instanceof Date) return toDateTimeText(value);
  if (value instanceof DateValue || value instanceof TimeValue) return value.toString();
  // The description goes before the code, so a CodeRef of "R" and "Red" gives "Red"; an empty
  // description falls through to the code or id.
  if ('description' in value && value.description) return plainText(value.description);
  if ('code' in value) return plainText(value.code ?? '');
  if ('objectId' in value) return plainText(value.objectId ?? '');
  if ('latitude' in value && 'longitude' in value) return [value.latitude, value.longitude].join(', ');
  return JSON.stringify(value);
}
