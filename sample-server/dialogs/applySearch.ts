/*
 * Filters rows by keyword and by field, then sorts the rest; comparable puts both sides into the
 * same form first.
 */
import type * as wire from '../../src/sdk/wire';
import type { Row, Values } from '../declare';
import { found } from '../found';
import { comparable } from './comparable';
import { searchOperations } from './searchOperations';

/** A new list of the rows that match the record of a search dialog, in its order. */
export function applySearch(rows: Row[], names: string[], search: Values) {
  // No keyword becomes empty text, which lets the rows through.
  const keyword = String(comparable(search.keyword));
  // The first term that tells two rows apart decides; later ones break ties.
  const terms = (search.sortOrder ?? []) as wire.SortTerm[];
  return rows
    .filter((row) => !keyword || names.some((name) => String(comparable(row[name])).includes(keyword)))
    .filter((row) => names.every((name) => matches(row, name, search)))
    .sort((one, other) => terms.reduce((order, term) => order || compare(one, other, term), 0));
}

function matches(row: Row, name: string, search: Values) {
  const wanted = comparable(search[name]);
  // A blank search field sets no condition, whatever its operation.
  if (wanted === '') return true;
  const chosen = search[`${name}_operation`];
  const operation = typeof chosen === 'string' ? chosen : 'Equal';
  return found(searchOperations.get(operation), `Operation ${operation}`)(comparable(row[name]), wanted);
}

function compare(one: Row, other: Row, { name, direction }: wire.SortTerm) {
  const [first, second] = [comparable(one[name]), comparable(other[name])];
  if (first === second) return 0;
  // For 2 and 5 with "DESC", true === false gives 1, so 5 comes first.
  return first < second === (direction === 'ASC') ? -1 : 1;
}
