export const searchSort = {
  FILTER_TYPES: { BOOLEAN: 'BOOLEAN', DATE: 'DATE', DECIMAL: 'number', INTEGER: 'number', STRING: 'text' },
  SORT_DIRECTIONS: { ASC: 'asc', DESC: 'desc', NONE: null },
  /** Stands for the dot of a property name in a column name. */
  DOT_REPLACEMENT: '__$__',
} as const;
