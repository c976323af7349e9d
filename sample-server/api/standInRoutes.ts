/*
 * Answers a few public requests from local data, in the shape of the services it stands in for.
 * The library is a file on disk, addresses come from a short fixed list, and directions are
 * computed from the two points. These routes lie outside the tenant paths and need no session.
 */
import fs from 'node:fs';
import path from 'node:path';
import { json } from './answers';
import type { Route } from './route';

type Point = [latitude: number, longitude: number];

const addresses: [string, Point][] = [
  ['1 Quay Street, Harbourside', [53.4421, -3.0135]],
  ['12 Mill Road, Northfield', [53.5112, -2.8203]],
  ['7 Weir Lane, Valley End', [53.3405, -2.7311]],
];

/** Stand-ins for the library that embeds a report, and for the public services that find addresses and routes. */
export const standInRoutes: Route[] = [
  {
    method: 'GET',
    pattern: ['reportLibrary.js'],
    // Reads the file on every request, so a changed library is served without a restart.
    handle: () => ({
      status: 200,
      headers: { 'Content-Type': 'text/javascript' },
      body: fs.readFileSync(path.join(__dirname, '..', 'reportLibrary.js'), 'utf8'),
    }),
  },
  service('geocode', (query) => {
    const words = query.get('address')?.toLowerCase();
    // Words match anywhere in an address, regardless of case. Without words the coordinates must
    // equal a listed point as text, such as "53.4421,-3.0135" without a blank.
    const results = addresses
      .filter(([address, point]) =>
        words ? address.toLowerCase().includes(words) : query.get('latlng') === point.join(),
      )
      .map(([address, [lat, lng]]) => ({ formatted_address: address, geometry: { location: { lat, lng } } }));
    return { status: results.length > 0 ? 'OK' : 'ZERO_RESULTS', results };
  }),
  service('directions', (query) => {
    const [from, to] = [pointAt(query.get('origin')), pointAt(query.get('destination'))];
    if (!from || !to) return { status: 'NOT_FOUND', routes: [] };
    // Offers three alternatives; the sign of the bend chooses the side of the direct way on which
    // the corner lies.
    return { status: 'OK', routes: [0.08, -0.25, 0.4].map((bend) => routeBetween(from, to, bend)) };
  }),
];

function service(name: string, answer: (query: URLSearchParams) => object): Route {
  return { method: 'GET', pattern: ['maps', 'api', name, 'json'], handle: ({ query }) => json(answer(query)) };
}

function pointAt(text: string | null): Point | undefined {
  const [latitude = NaN, longitude = NaN] = (text ?? '').split(',').map(parseFloat);
  // A sum with NaN is NaN, so one test catches a missing or unreadable number in either place.
  return Number.isNaN(latitude + longitude) ? undefined : [latitude, longitude];
}

const MILES_PER_DEGREE = 55;

/** Two straight stretches that meet beside the direct way, driven at 30 miles an hour. */
function routeBetween(from: Point, to: Point, bend: number) {
  const [north, east] = [to[0] - from[0], to[1] - from[1]];
  const corner: Point = [from[0] + north / 2 + (east * bend) / 2, from[1] + east / 2 - north * bend];
  const miles = Math.hypot(north, east) * Math.hypot(1, 2 * bend) * MILES_PER_DEGREE;
  const distance = { text: `${miles.toFixed(1)} mi`, value: Math.round(miles * 1609) };
  // At 30 miles an hour a mile takes 2 minutes or 120 seconds: 10 miles give "20 mins" and the
  // value 1200.
  const duration = { text: `${Math.round(miles * 2)} mins`, value: Math.round(miles * 120) };
  return { legs: [{ distance, duration }], overview_polyline: { points: encode([from, corner, to]) } };
}

/** Each number is its difference to the one of the point before, in chunks of five bits, with the sign in the lowest. */
function encode(points: Point[]) {
  const numbers = points.flat().map((degrees) => Math.round(degrees * 1e5));
  const codes = numbers.flatMap((number, index) => {
    // Latitudes and longitudes alternate, so the same coordinate of the point before lies two
    // places back. The first point counts from 0. Rounding comes before the subtraction, which
    // keeps rounding errors from adding up along the line.
    const step = number - (numbers[index - 2] ?? 0);
    const chunks = [];
    let bits = step < 0 ? ~(step << 1) : step << 1;
    // The lowest five bits go first, and 0x20 marks that more follow. A step of 20 becomes 40,
    // then the chunks 40 and 1, and with 63 added the characters "g@".
    for (; bits >= 0x20; bits >>= 5) chunks.push(0x20 | (bits & 0x1f));
    return [...chunks, bits];
  });
  return String.fromCharCode(...codes.map((code) => code + 63));
}
