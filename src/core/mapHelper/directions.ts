import { askMapService, serviceFailure, type ServiceAnswer } from './mapService';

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
  const places = { origin: placeText(origin), destination: placeText(destination) };
  if (!origin || !destination)
    throw new Error(`Invalid origin or destination: '${places.origin} to ${places.destination}'`);

  const answer = await askMapService<DirectionsAnswer>('directions', places, {
    language: 'en',
    alternatives: 'true',
    units: 'imperial',
  });
  if (answer.status === 'ZERO_RESULTS') return [];
  if (!answer.routes?.length) throw answer.status === 'OK' ? '' : serviceFailure(answer);

  return answer.routes.slice(0, maxRoutes).map(({ legs, overview_polyline: line }, position) => ({
    leg: legs.at(-1),
    distance: legs.reduce((metres, leg) => metres + leg.distance.value, 0) / 1000,
    duration: legs.reduce((seconds, leg) => seconds + leg.duration.value, 0) / 60,
    coordinates: decodePolyLinePoints(line.points),
    color: colors[position],
  }));
}

const placeText = (place: Place) =>
  place && typeof place === 'object' ? `${place.latitude},${place.longitude}` : String(place);

export interface MapPoint {
  latitude: number;
  longitude: number;
}

const PRECISION = 1e5;
const CHARACTER_OFFSET = 63;
const CHUNK_BITS = 5;
const CHUNK_MASK = 0x1f;
const MORE_FOLLOWS = 0x20;

/** The points of an encoded polyline, which holds each as its difference to the one before. */
export function decodePolyLinePoints(encoded: string): MapPoint[] {
  const steps = decodeNumbers(encoded);
  const points: MapPoint[] = [];
  let latitude = 0;
  let longitude = 0;
  for (let position = 0; position + 1 < steps.length; position += 2) {
    latitude += steps[position] ?? 0;
    longitude += steps[position + 1] ?? 0;
    points.push({ latitude: latitude / PRECISION, longitude: longitude / PRECISION });
  }
  return points;
}

/** A number is written in chunks, lowest first; its lowest bit is the sign. */
function decodeNumbers(encoded: string) {
  const numbers: number[] = [];
  let bits = 0;
  let shift = 0;
  for (const character of encoded) {
    const chunk = character.charCodeAt(0) - CHARACTER_OFFSET;
    bits |= (chunk & CHUNK_MASK) << shift;
    shift += CHUNK_BITS;
    if (chunk & MORE_FOLLOWS) continue;
    numbers.push(bits & 1 ? ~(bits >> 1) : bits >> 1);
    bits = 0;
    shift = 0;
  }
  return numbers;
}
