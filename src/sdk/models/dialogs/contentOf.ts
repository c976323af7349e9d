import { Property } from '@/sdk/models/records/Property';
import { toDateTimeText } from '@/sdk/models/values/dateTexts';
import { DateValue } from '@/sdk/models/values/DateValue';
import { LargeProperty } from '@/sdk/models/values/LargeProperty';

/** Whether a record would show both as the same. */
export const isAlike = (one: Property, other?: Property) => contentOf(one) === contentOf(other);

/** Of a large value a record tells no more than whether there is one. */
export function contentOf(property?: Property) {
  // A date is read as a `Date`, and entered as a `DateValue`.
  const value = property?.value instanceof DateValue ? property.value.dateObj : property?.value;
  if (value instanceof LargeProperty) return value.value || value.hasMore ? 'content' : '';
  // Pickers know fractions of a second, which do not travel.
  if (value instanceof Date) return toDateTimeText(value);
  return Property.valueForCompare(value) ?? '';
}
