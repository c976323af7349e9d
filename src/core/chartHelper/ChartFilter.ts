/** The smallest or largest value so far; the empty text until there is one. */
export type Bound<Value> = Value | '';

export type NumberRange = [Bound<number>, Bound<number>];

export interface ChartFilterItem {
  /** A code, a date, or the bounds of a range. */
  code: string | number | Date | NumberRange;
  /** "fromDate", "endDate" and "range" mark the bounds of date and number filters. */
  description: string;
  checked: boolean;
  /** The format of the filter property. */
  type?: string;
  minRange?: Bound<number>;
  maxRange?: Bound<number>;
}

/** What a plot has seen of its filter property. It grows with each record that the plot reads. */
export interface ChartFilterSummary {
  filterArray: ChartFilterItem[];
  type: string;
  minDate: Bound<Date>;
  maxDate: Bound<Date>;
  minRange: Bound<number>;
  maxRange: Bound<number>;
}

/** Only a plot's first one counts. */
export interface FilterDataPoint {
  propertyName?: string;
  legendKey?: string;
}
