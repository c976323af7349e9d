/*
 * Makes up people by arithmetic instead of storing them: the query gives a page and its length,
 * these give positions, and `personAt` derives each member of a person from the position alone.
 * That is why a page can be asked for again with the same answer.
 */
import { createHash } from 'node:crypto';
import { json } from './answers';
import type { Route } from './route';

const firstNames = ['ann', 'omar', 'mei', 'lucas', 'freya', 'tomas', 'priya', 'noah', 'ines', 'kofi', 'hanna'];
const lastNames = [
  'berg',
  'haddad',
  'lin',
  'moreau',
  'novak',
  'okafor',
  'patel',
  'quinn',
  'rossi',
  'silva',
  'tan',
  'ueda',
  'vogel',
];
const titles = ['ms', 'mr', 'dr'];
const streets = ['quay street', 'mill road', 'weir lane', 'dock way', 'station road'];
const DAY_MILLIS = 86_400_000;

/** The sample people of the test screens. Pages count from 0, and each always holds the same people. */
export const peopleRoute: Route = {
  method: 'GET',
  pattern: ['api', ''],
  handle({ query }) {
    const length = Number(query.get('results') ?? 1);
    // A missing page counts as 0, since `Number(null)` is 0. With 10 results, page 2 starts at
    // position 20.
    const first = Number(query.get('page')) * length;
    return json({ results: Array.from({ length }, (_, index) => personAt(first + index)) });
  },
};

function personAt(position: number) {
  // The lists have different lengths, so the names pair up differently on each round: position 12
  // gives "ms omar vogel", and a pair of first and last name returns only after 11 × 13 = 143
  // people.
  const oneOf = (names: string[]) => names[position % names.length];
  return {
    name: { title: oneOf(titles), first: oneOf(firstNames), last: oneOf(lastNames) },
    location: { street: `${position + 1} ${oneOf(streets)}`, postcode: 10_000 + position * 7 },
    phone: `555-${String(position).padStart(4, '0')}`,
    id: { name: 'STAFF', value: String(position) },
    registered: { date: new Date(Date.UTC(2015, 0, 1, 12) + position * DAY_MILLIS).toISOString() },
    login: { sha1: createHash('sha1').update(String(position)).digest('hex') },
  };
}
