import type { Location } from './types';

/** Copied by name: a browser's coordinates are getters, which a spread leaves out. */
export function toLocation({
  coords,
  timestamp,
}: {
  coords: Omit<Location, 'timestamp'>;
  timestamp: number;
}): Location {
  const { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed } = coords;
  return { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed, timestamp };
}
