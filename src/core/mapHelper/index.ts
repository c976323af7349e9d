import { decodePolyLinePoints } from './decodePolyLinePoints';
import { getGoogleAddressForCoordinates } from './getGoogleAddressForCoordinates';
import { getGoogleCoordinatesForAddress } from './getGoogleCoordinatesForAddress';
import { getGoogleRoutesBetweenLocations } from './getGoogleRoutesBetweenLocations';

export type { MapPoint } from './decodePolyLinePoints';
export type { MapRoute } from './getGoogleRoutesBetweenLocations';

export const mapHelper = {
  decodePolyLinePoints,
  getGoogleAddressForCoordinates,
  getGoogleCoordinatesForAddress,
  getGoogleRoutesBetweenLocations,
};
