import { worthDrawing } from './worthDrawing';

/** Four clusters of 100 places, 10 degrees apart, with some 3 metres between one place and the next. */
const places = Array.from({ length: 400 }, (_, index) => ({
  id: `${index}`,
  latitude: 50 + (index % 100) * 3e-5,
  longitude: 10 * Math.floor(index / 100) + 0.5,
}));
const around = (longitude: number, delta: number) => ({
  latitude: 50,
  longitude,
  latitudeDelta: delta,
  longitudeDelta: delta,
});

test.each([
  { what: 'before the map has told its region', region: undefined, ids: ['99', '199', '299', '399'] },
  { what: 'from far away', region: around(15, 60), ids: ['99', '199', '299', '399'] },
  {
    what: 'from far away, with a picked one beneath',
    region: around(15, 60),
    picked: '7',
    ids: ['7', '99', '199', '299', '399'],
  },
  { what: 'of the second cluster', region: around(10.5, 1), ids: ['199'] },
  { what: 'across the date line', region: around(-358.5, 4), ids: ['99'] },
])('of many places the uppermost of each heap is drawn $what', ({ region, picked, ids }) => {
  expect(worthDrawing(places, 400, region, picked).map(({ marker }) => marker.id)).toEqual(ids);
});

test('from nearby the places of a heap come apart, and keep their order', () => {
  const drawn = worthDrawing(places, 400, around(0.5, 0.001));
  expect(drawn.length).toBeGreaterThan(20);
  expect(drawn.map(({ zIndex }) => zIndex)).toEqual(drawn.map(({ marker }) => Number(marker.id)));
});

test('a few places are all drawn, wherever they lie', () => {
  expect(worthDrawing(places.slice(0, 100), 400, around(90, 1))).toHaveLength(100);
});
