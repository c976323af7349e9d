/*
 * Asks the directions service for the ways between two places and turns each route kept into
 * totals, a line of points and a colour. The places are written as text and checked before the
 * request. The answer's status and routes then decide between an empty list, a failure and the
 * mapped routes.
 */
import { askMapService } from './askMapService';
import { decodePolyLinePoints, type MapPoint } from './decodePolyLinePoints';
import { type ServiceAnswer, serviceFailure } from './serviceFailure';

/** A point, an address, or "latitude,longitude". */
type Place = MapPoint | string | null | undefined;

interface Leg {
  /** The value is in metres. */
  distance: { value: number; text: string };
  /** The value is in seconds. */
  duration: { value: number; text: string };
}

interface DirectionsAnswer extends ServiceAnswer {
  routes?: { legs: Leg[]; overview_polyline: { points: string } }[];
}

export interface MapRoute {
  /** The last leg. */
  leg?: Leg;
  /** In kilometres. */
  distance: number;
  /** In minutes. */
  duration: number;
  coordinates: MapPoint[];
  color?: string;
}

/** The routes between two places, the n-th in the n-th colour. */
export async function getGoogleRoutesBetweenLocations(
  origin: Place,
  destination: Place,
  maxRoutes?: number,
  colors: readonly string[] = [],
): Promise<MapRoute[]> {
  // Built before the check, so that the error can name both places, as in 'a to null'.
  const places = { origin: placeText(origin), destination: placeText(destination) };
  if (!origin || !destination)
    throw new Error(`Invalid origin or destination: '${places.origin} to ${places.destination}'`);

  const answer = await askMapService<DirectionsAnswer>('directions', places, {
    language: 'en',
    alternatives: 'true',
    units: 'imperial',
  });
  // No way between the places is a valid result, so it has to be told apart before missing routes
  // count as a failure.
  if (answer.status === 'ZERO_RESULTS') return [];
  if (!answer.routes?.length) throw answer.status === 'OK' ? '' : serviceFailure(answer);

  // An undefined `maxRoutes` keeps all routes. Legs of 1500 and 2500 metres give 4 km, and 120 and
  // 60 seconds give 3 minutes. A route past the end of `colors` has an undefined colour.
  return answer.routes.slice(0, maxRoutes).map(({ legs, overview_polyline: line }, position) => ({
    leg: legs.at(-1),
    distance: legs.reduce((metres, leg) => metres + leg.distance.value, 0) / 1000,
    duration: legs.reduce((seconds, leg) => seconds + leg.duration.value, 0) / 60,
    coordinates: decodePolyLinePoints(line.points),
    color: colors[position],
  }));
}

/**
 * Latitude 0 and longitude 9.5 become '0,9.5'. A text passes unchanged, and a missing place
 * becomes 'null' or 'undefined' for the error message.
 */
const placeText = (place: Place) =>
  place && typeof place === 'object' ? `${place.latitude},${place.longitude}` : String(place);
