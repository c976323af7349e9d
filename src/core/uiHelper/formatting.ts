import { Brisvane, propertyFormatter, type Property, type Record, type RecordDef, type ValueKind } from '@/sdk';

export const formatForRead = (record: Record, recordDef: RecordDef, propertyName: string) =>
  formatPropertyForRead(record.propAtName(propertyName), recordDef.propDefAtName(propertyName));

export const formatForWrite = (record: Record, recordDef: RecordDef, propertyName: string) =>
  formatPropertyForWrite(record.propAtName(propertyName), recordDef.propDefAtName(propertyName));

export const formatPropertyForRead = (property?: Partial<Property>, propertyDef?: ValueKind) =>
  propertyFormatter.formatForRead(property, propertyDef);

export const formatPropertyForWrite = (property?: Partial<Property>, propertyDef?: ValueKind) =>
  propertyFormatter.formatForWrite(property, propertyDef);

/** How a picked date is written. Where the day comes first, the picker's own "4/3/24" would pass for the 4th of March. */
export function pickedTextOf(propertyDef?: ValueKind) {
  const isMonthFirst = formatPropertyForRead({ value: new Date(2001, 11, 31) }).startsWith('12');
  if (isMonthFirst || propertyDef?.isTimeType) return undefined;
  return (value: Date) => formatPropertyForRead({ value }, propertyDef);
}

/** The property's value as a value of its defined type; nothing when it has none. */
export function parse(property: Partial<Property> | null | undefined, propertyDef?: ValueKind) {
  const value = property?.value;
  return value === null || value === undefined ? undefined : propertyFormatter.parse(value, propertyDef);
}

const patterns: { [part: string]: string } = { day: 'dd', month: 'MM', year: 'yyyy' };

/** The date pattern of the session's locale, such as MM/dd/yyyy. */
export const getDateFormatString = () =>
  new Intl.DateTimeFormat(Brisvane.locale.langCountryString)
    .formatToParts(new Date())
    .map(({ type, value }) => patterns[type] ?? value)
    .join('');

/** Whether the session's locale writes times without am and pm, however it spells them. */
export const getIs24HourFormat = () =>
  new Intl.DateTimeFormat(Brisvane.locale.langCountryString, { hour: 'numeric' })
    .formatToParts(new Date())
    .every(({ type }) => type !== 'dayPeriod');

/** An image source for Base64 data. */
export const binaryDataAsUri = (data: string | null | undefined, mediaType: string) =>
  data ? { uri: `data:${mediaType};base64,${data}` } : null;
