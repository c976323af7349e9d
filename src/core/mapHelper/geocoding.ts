/*
 * Turns an address into coordinates and coordinates into an address through the same 'geocode'
 * request, told apart by the parameter sent. Both use the first result. When nothing is found, the
 * first function fails while the second gives a fixed text.
 */
import { askMapService, serviceFailure, type ServiceAnswer } from './mapService';

/** The best match for an address. Fails when there is none. */
export async function getGoogleCoordinatesForAddress(address?: string | null) {
  // Rejects with a plain string, not an Error, and before any request is made.
  if (!address) throw `Invalid address: '${address}'`;
  const answer = await askMapService<GeocodingAnswer>('geocode', { address });
  const [match] = answer.results;
  if (!match) throw new Error(serviceFailure(answer));
  const { lat, lng } = match.geometry.location;
  return { latitude: lat, longitude: lng, address: match.formatted_address };
}

/** The address at "latitude,longitude". */
export async function getGoogleAddressForCoordinates(coordinates?: string | null) {
  if (!coordinates) throw `Invalid coordinates: ${coordinates}`;
  const answer = await askMapService<GeocodingAnswer>('geocode', { latlng: coordinates });
  // Comes before the results are read, so a refusal with an empty list doesn't pass for a point
  // without an address.
  if (answer.status !== 'OK' && answer.status !== 'ZERO_RESULTS') throw new Error(serviceFailure(answer));
  return answer.results[0]?.formatted_address ?? 'Dropped Pin: No Address Found';
}

interface GeocodingAnswer extends ServiceAnswer {
  results: { formatted_address: string; geometry: { location: { lat: number; lng: number } } }[];
}
