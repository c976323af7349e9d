/*
 * Looks up the address of a point and gives a fixed text when the list of results is empty.
 */
import { askMapService } from './askMapService';
import type { GeocodingAnswer } from './GeocodingAnswer';

/** The address at "latitude,longitude". */
export async function getGoogleAddressForCoordinates(coordinates?: string | null) {
  // An empty or absent value is rejected with a plain string before any request is made.
  if (!coordinates) throw `Invalid coordinates: ${coordinates}`;
  const { results } = await askMapService<GeocodingAnswer>('geocode', { latlng: coordinates });
  return results[0]?.formatted_address ?? 'Dropped Pin: No Address Found';
}
