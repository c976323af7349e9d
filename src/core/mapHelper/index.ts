/*
 * Gathers the map functions into the one object `mapHelper` and passes on the types of its points
 * and routes.
 */
import { decodePolyLinePoints, getGoogleRoutesBetweenLocations } from './directions';
import { getGoogleAddressForCoordinates, getGoogleCoordinatesForAddress } from './geocoding';

export type { MapPoint, MapRoute } from './directions';

export const mapHelper = {
  decodePolyLinePoints,
  getGoogleAddressForCoordinates,
  getGoogleCoordinatesForAddress,
  getGoogleRoutesBetweenLocations,
};
