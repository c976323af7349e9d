/*
 * Checks which markers worthDrawing leaves, with 1200 places in four dense clusters. Ids equal the
 * indexes, so the highest id of a cluster is its uppermost marker, and zIndex can be compared with
 * the id.
 */
import { worthDrawing } from './worthDrawing';

/** Four clusters of 300 places, 10 degrees apart, with some 3 metres between one place and the next. */
const places = Array.from({ length: 1200 }, (_, index) => ({
  id: `${index}`,
  latitude: 50 + (index % 300) * 3e-5,
  longitude: 10 * Math.floor(index / 300) + 0.5,
}));
const around = (longitude: number, delta: number) => ({
  latitude: 50,
  longitude,
  latitudeDelta: delta,
  longitudeDelta: delta,
});

test.each([
  { what: 'before the map has told its region', region: undefined, ids: ['299', '599', '899', '1199'] },
  { what: 'while the map is hidden', region: around(0.5, 0), ids: ['299', '599', '899', '1199'] },
  { what: 'from far away', region: around(15, 60), ids: ['299', '599', '899', '1199'] },
  {
    what: 'from far away, with a picked one beneath',
    region: around(15, 60),
    picked: '7',
    ids: ['7', '299', '599', '899', '1199'],
  },
  { what: 'of the second cluster', region: around(10.5, 1), ids: ['599'] },
  { what: 'across the date line', region: around(-358.5, 4), ids: ['299'] },
])('of many places the uppermost of each heap is drawn $what', ({ region, picked, ids }) => {
  expect(worthDrawing(places, 400, region, picked).map(({ marker }) => marker.id)).toEqual(ids);
});

// At 0.01 degrees neighbours lie some 1.87 points apart, so every 15th of 300 clears the 28 points
// needed: 20. At 0.001 only some fifty are near, too few to thin out.
test.each([
  { what: 'come apart', delta: 0.01, count: 20 },
  { what: 'are all drawn once they are few, also those that still cover each other', delta: 0.001, count: 50 },
])('from nearby the places of a heap $what, and keep their order', ({ delta, count }) => {
  const drawn = worthDrawing(places, 400, around(0.5, delta));
  expect(drawn).toHaveLength(count);
  expect(drawn.map(({ zIndex }) => zIndex)).toEqual(drawn.map(({ marker }) => Number(marker.id)));
});

test('a few places are all drawn, wherever they lie', () => {
  expect(worthDrawing(places.slice(0, 100), 400, around(90, 1))).toHaveLength(100);
});
