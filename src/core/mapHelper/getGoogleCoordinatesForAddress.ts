/*
 * Looks up an address and reduces the first match to its coordinates and the service's own wording
 * of the address.
 */
import { askMapService } from './askMapService';
import type { GeocodingAnswer } from './GeocodingAnswer';
import { serviceFailure } from './serviceFailure';

/** The best match for an address. Fails when there is none. */
export async function getGoogleCoordinatesForAddress(address?: string | null) {
  if (!address) throw `Invalid address: '${address}'`;
  const answer = await askMapService<GeocodingAnswer>('geocode', { address });
  const [match] = answer.results;
  // An empty list becomes an Error whose text carries the service's status, for example
  // ZERO_RESULTS.
  if (!match) throw new Error(serviceFailure(answer));
  const { lat, lng } = match.geometry.location;
  return { latitude: lat, longitude: lng, address: match.formatted_address };
}
