/*
 * Checks the map functions against a replaced `fetch` that returns a prepared answer, so the tests
 * need no network. A test sets the answer first and calls the helper afterwards; a further
 * `serviceAnswers` call changes the answer for the requests that follow. The cases cover found
 * places, empty results, refusals and missing arguments.
 */
import { mapHelper } from '.';

/**
 * Returns the list of requested addresses, which fills up as requests are made. The response
 * offers `json` alone, because `askMapService` reads nothing else of it.
 */
function serviceAnswers(answer: object) {
  const asked: string[] = [];
  globalThis.fetch = jest.fn().mockImplementation(async (address: string) => {
    asked.push(address);
    return { json: async () => answer };
  });
  return asked;
}

const leg = (metres: number, seconds: number) => ({ distance: { value: metres }, duration: { value: seconds } });
/**
 * The legs add up to 4000 metres and 180 seconds, hence the distance of 4 and the duration of 3
 * expected below.
 */
const route = { legs: [leg(1500, 120), leg(2500, 60)], overview_polyline: { points: '_p~iF~ps|U_ulLnnqC_mqNvxq`@' } };

test('finds routes, sums their legs, decodes their lines and colours them in order', async () => {
  const asked = serviceAnswers({ status: 'OK', routes: [route, route, route] });
  // Three routes are answered, two are asked for and one colour is given, so the result shows both
  // the cut and the undefined second colour.
  const routes = await mapHelper.getGoogleRoutesBetweenLocations({ latitude: 0, longitude: 9.5 }, 'A & B', 2, ['#00f']);

  // Parameters come in the order question, key, options. The '&' of the address must arrive as
  // %26, or it would start a new parameter. The pattern leaves the key's value open.
  expect(asked[0]).toMatch(
    /\/maps\/api\/directions\/json\?origin=0%2C9\.5&destination=A%20%26%20B&key=[\w-]*&language=en&alternatives=true&units=imperial$/,
  );
  expect(routes.map(({ color }) => color)).toEqual(['#00f', undefined]);
  expect(routes[0]).toMatchObject({
    leg: leg(2500, 60),
    distance: 4,
    duration: 3,
    coordinates: [
      { latitude: 38.5, longitude: -120.2 },
      { latitude: 40.7, longitude: -120.95 },
      { latitude: 43.252, longitude: -126.453 },
    ],
  });
});

test('no way between two places is an empty list, a refusal is a failure', async () => {
  serviceAnswers({ status: 'ZERO_RESULTS', routes: [] });
  expect(await mapHelper.getGoogleRoutesBetweenLocations('a', 'b')).toEqual([]);
  serviceAnswers({ status: 'REQUEST_DENIED', routes: [], error_message: 'Bad key' });
  // This failure is a bare string, so it is compared with `toBe`; `toThrow` is for the Errors in
  // the tests below.
  await expect(mapHelper.getGoogleRoutesBetweenLocations('a', 'b')).rejects.toBe(
    'zucore::mapHelper: Status: REQUEST_DENIED \r\n Message: Bad key',
  );
});

test('looks up addresses and coordinates', async () => {
  serviceAnswers({
    status: 'OK',
    results: [{ formatted_address: '1 Mill Road', geometry: { location: { lat: 1, lng: 2 } } }],
  });
  expect(await mapHelper.getGoogleCoordinatesForAddress('mill')).toEqual({
    latitude: 1,
    longitude: 2,
    address: '1 Mill Road',
  });
  expect(await mapHelper.getGoogleAddressForCoordinates('1,2')).toBe('1 Mill Road');

  serviceAnswers({ status: 'ZERO_RESULTS', results: [] });
  await expect(mapHelper.getGoogleCoordinatesForAddress('nowhere')).rejects.toThrow('ZERO_RESULTS');
  expect(await mapHelper.getGoogleAddressForCoordinates('1,2')).toBe('Dropped Pin: No Address Found');

  // The results are empty as before, but this status means a refusal, which must not end in the
  // 'Dropped Pin' text.
  serviceAnswers({ status: 'REQUEST_DENIED', results: [] });
  await expect(mapHelper.getGoogleAddressForCoordinates('1,2')).rejects.toThrow('REQUEST_DENIED');
});

test('a missing place fails before any request', async () => {
  const asked = serviceAnswers({});
  await expect(mapHelper.getGoogleCoordinatesForAddress('')).rejects.toBe("Invalid address: ''");
  await expect(mapHelper.getGoogleAddressForCoordinates('')).rejects.toBe('Invalid coordinates: ');
  await expect(mapHelper.getGoogleRoutesBetweenLocations('a', null)).rejects.toThrow(
    "Invalid origin or destination: 'a to null'",
  );
  // Stays empty because each function checks its arguments before it asks the service.
  expect(asked).toEqual([]);
});
