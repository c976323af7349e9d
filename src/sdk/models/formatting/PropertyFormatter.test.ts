/*
 * Checks PropertyFormatter in both directions: the text a stored value is shown and edited as, and
 * the value that a typed text or picked date is sent as. Table rows pass through formatterFor and
 * definitionOf, so a row only names a locale, a format and the texts or values expected. Later
 * tests move the time zone or swap the locale to show that dates keep their digits and that
 * formats are not kept too long.
 */
import { CodeRef, Property, PropertyDef, PropertyFormatter, TimeValue } from '@/sdk';
import { travelTo } from '@test/time/travelTo';

const formatterFor = (langCountryString: string) =>
  new PropertyFormatter({ locale: { langCountryString }, currencySymbol: '$' });
/**
 * With a scale of 2, 1234.5 reads "1,234.50" in English, while an int gets no decimals. A
 * percentage reads "7%" all the same, because the formatter ignores the scale there.
 */
const definitionOf = (format?: string) => PropertyDef.fromJSON({ format, scale: format === 'int' ? 0 : 2 });

// The scale fills places but never rounds, so 1234.505 keeps its third decimal. A value that
// cannot be read, such as 30 February, comes back as it was, and an unusable locale falls back to
// English.
test.each([
  ['en', 'decimal', 1234.5, '1,234.50', '1234.5'],
  ['de', 'decimal', '1234.505', '1.234,505', '1234,505'],
  ['en', 'decimal', 1e-7, '0.0000001', '0.0000001'],
  ['en', 'decimal', '12345678901234567.89', '12345678901234567.89', '12345678901234567.89'],
  ['en', 'int', 0, '0', '0'],
  ['en', 'percent', 0.07, '7%', '7'],
  ['de', 'percent', '0.255', '25,5\u00a0%', '25,5'],
  ['en', 'money', -3, '-$3.00', '-3'],
  ['en_us', 'date', '2024-04-03', '4/3/2024', '2024-04-03'],
  ['not a locale', 'date', '2024-02-30', '2024-02-30', '2024-02-30'],
  ['de', 'date-time', '2024-04-03T23:05:00Z', '3.4.2024, 23:05', '2024-04-03T23:05:00'],
  ['de', 'time', '14:05:00', '14:05', '14:05:00'],
  ['en', 'password', 'abc', '***', 'abc'],
  ['en', 'code-ref', new CodeRef('R', 'Red'), 'Red', 'Red'],
  ['en', undefined, ' 007 ', ' 007 ', ' 007 '],
  ['en', 'date', null, '', ''],
])('in %s the %s %p reads %p and is edited as %p', (locale, format, value, forRead, forWrite) => {
  const formatter = formatterFor(locale);
  const property = Property.fromJSON({ name: 'p', value, format });
  expect(formatter.formatForRead(property, definitionOf(format))).toBe(forRead);
  expect(formatter.formatForWrite(property, definitionOf(format))).toBe(forWrite);
});

// All rows are read as German. "1.5" has no full group after its point, so the point is a decimal
// one, while "1.23,5" fits no reading and stays text. 9007199254740993 is 2^53 + 1, which no
// double can hold, so it is sent as text too.
test.each([
  ['decimal', '1,505', 1.505],
  ['decimal', '1.', 1],
  ['decimal', ' -.5 ', -0.5],
  ['decimal', '', null],
  ['decimal', ',', null],
  ['int', '-', null],
  ['decimal', '1.5', 1.5],
  ['decimal', '1.234,5', 1234.5],
  ['decimal', '1.23,5', '1.23,5'],
  ['int', '9007199254740993', '9007199254740993'],
  ['date', new Date(2024, 3, 3, 0, 10), '2024-04-03'],
  ['date', new Date(2024, 3, 3, 23, 50), '2024-04-03'],
  ['date-time', new Date(2024, 3, 3, 23, 50), '2024-04-03T23:50:00'],
  ['time', new Date(2024, 3, 3, 7, 5), '07:05:00'],
  ['time', new TimeValue(2, 30).toDateValue(), '02:30:00'],
  [undefined, '', ''],
])('the %s entered as %p is sent as %p', (format, entered, sent) => {
  const value = formatterFor('de').parse(entered, definitionOf(format));
  expect(new Property('p', value, format).toJSON().value).toBe(sent);
});

test.each([
  ['date', '2024-05-01', '1.5.2024'],
  ['date-time', '2024-05-01T23:30:00', '1.5.2024, 23:30'],
])('a %s stays %s in every time zone, on the screen and on its way', (format, digits, shown) => {
  travelTo('Europe/Berlin');
  const formatter = formatterFor('de');
  const typed = new Property('p', formatter.parse(digits, definitionOf(format)), format);
  const properties = [typed, Property.fromJSON({ name: 'p', value: digits, format })];
  // These zones lie on both sides of Berlin: 23:30 there is 17:30 in New York and 9:30 of the next
  // day in Auckland, so a plain instant would show other digits.
  for (const zone of ['Europe/London', 'America/New_York', 'Pacific/Auckland']) {
    travelTo(zone);
    for (const property of properties) {
      expect(formatter.formatForRead(property, definitionOf(format))).toBe(shown);
      expect(property.toJSON().value).toBe(digits);
    }
  }
});

test.each([
  ['en', '2,500', 2500],
  ['en', '-1,234,567.50', -1234567.5],
  ['en', '2,50', 2.5],
  ['en', '0,125', 0.125],
  ['en', '12,34,5', '12,34,5'],
  ['en', '1.234,50', 1234.5],
  ['en_za', '1,234.50', 1234.5],
  ['pt_pt', '-1.234.567', -1234567],
  ['pt_pt', '1.234', 1.234],
  ['en_in', '12,34,567', 1234567],
  ['en_in', '123,456', 123456],
  ['es', '1.234', 1234],
  ['fr', '1 234,5', 1234.5],
  ['de_ch', "1'234.5", 1234.5],
  ['de_at', '1.234,5', 1234.5],
  ['de_at', '1 234', 1234],
  ['ar_eg', '1.5', 1.5],
  ['ar_eg', '1,234', 1234],
  ['ar_eg', '١٬٢٣٤٫٥', 1234.5],
  ['ja', '３４', 34],
  ['sv', '\u22121\u00a0234,5', -1234.5],
  ['he', '\u200e-1,234.5', -1234.5],
])('in %s, %p is typed for %p, and for a hundredth of it as a percentage', (locale, typed, value) => {
  const formatter = formatterFor(locale);
  expect(formatter.parse(typed, definitionOf('decimal'))).toBe(value);
  expect(formatter.parse(typed, definitionOf('percent'))).toBe(typeof value === 'number' ? value / 100 : value);
});

test('the formatter follows a change of locale, and needs no definition', () => {
  const settings = { locale: { langCountryString: 'en' } };
  const formatter = new PropertyFormatter(settings);
  expect(formatter.formatValueForRead(new Date(2024, 3, 3))).toBe('4/3/2024');
  // The locale is replaced as a whole object, since the formatter notices a change by identity.
  settings.locale = { langCountryString: 'de' };
  expect(formatter.formatValueForRead(new Date(2024, 3, 3))).toBe('3.4.2024');
});

test('a time lies on a day that has the offset of today, by which a phone counts every day', () => {
  // Istanbul was at +2 in January 1970 and is at +3 today, so a time laid on that early day would
  // fail here.
  travelTo('Europe/Istanbul');
  expect(new TimeValue(6, 30).toDateValue().getTimezoneOffset()).toBe(new Date().getTimezoneOffset());
});
