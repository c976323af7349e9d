/** One term of a list's sort order. */
export interface SortValue {
  name: string;
  isAscending: boolean;
  /** Its position, from 0. */
  priority: number;
}
