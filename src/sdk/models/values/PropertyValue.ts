/**
 * What a property holds. The objects are `Date` (dates, and dates with a time, both local), `DateValue`, `TimeValue`,
 * `CodeRef`, `ObjectRef`, `LargeProperty`, positions and lists.
 */
export type PropertyValue = string | number | boolean | object | null | undefined;
