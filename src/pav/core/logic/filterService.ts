/*
 * Filters items by their properties and says which operators suit a property's type. An item has
 * to pass each filter; for that, its value and the filter's are first brought to a common form by
 * type and then compared. The type therefore decides both the choice of operators and the meaning
 * of a comparison.
 */
import { safeGet } from '../utilities';

export type FilterOperator = 'contains' | 'equals' | 'startsWith' | 'lessThan' | 'greaterThan';

export interface PropertyDefinition {
  /** The path of the property's value in an item. */
  name: string;
  type: string;
}

export interface PropertyFilter {
  property: PropertyDefinition;
  operator: FilterOperator;
  value: unknown;
}

export const pavFilterServiceCore = {
  // Starts with the first operator for the type and an empty value, so a new filter lets
  // everything through until a value is entered.
  createPropertyFilter: (property: PropertyDefinition): PropertyFilter => ({
    property,
    operator: getOperatorsByPropertyType(property.type)[0],
    value: '',
  }),
  getOperatorsByPropertyType,
  // With no filters `every` is true, so all items are kept, in a new array.
  filterList: <Item>(items: readonly Item[], filters: readonly PropertyFilter[]) =>
    items.filter((item) => filters.every((filter) => passes(item, filter))),
};

/**
 * The return type promises at least one operator, which lets createPropertyFilter take the first
 * without a check.
 */
function getOperatorsByPropertyType(type?: string): [FilterOperator, ...FilterOperator[]] {
  if (type === 'number' || type === 'date') return ['equals', 'lessThan', 'greaterThan'];
  return type === 'boolean' ? ['equals'] : ['contains', 'equals', 'startsWith'];
}

function passes(item: unknown, { property, operator, value }: PropertyFilter) {
  // Null, undefined and empty text switch the filter off, but 0 and false are real values and do
  // filter.
  if ((value ?? '') === '') return true;
  // An item whose value is missing or empty fails a filter that is switched on, whatever the
  // operator.
  const found = safeGet<unknown>('', property.name, item);
  return found !== '' && comparisons[operator](comparable(found, property), comparable(value, property));
}

type Comparable = number | string;

/** A filter's value is often the text of a field, whatever the property's type. */
function comparable(value: unknown, { type }: PropertyDefinition): Comparable {
  // Text that is no number becomes NaN, which fails all comparisons; an invalid date does the same
  // below.
  if (type === 'number') return Number(value);
  if (type === 'date') return new Date(value as Date | Comparable).getTime();
  return String(value).toLowerCase();
}

const comparisons: Record<FilterOperator, (found: Comparable, wanted: Comparable) => boolean> = {
  contains: (found, wanted) => `${found}`.includes(`${wanted}`),
  equals: (found, wanted) => found === wanted,
  startsWith: (found, wanted) => `${found}`.startsWith(`${wanted}`),
  lessThan: (found, wanted) => found < wanted,
  greaterThan: (found, wanted) => found > wanted,
};
