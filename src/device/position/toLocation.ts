import type { Location } from './types';

/**
 * Copied by name: a browser's coordinates are getters, which a spread leaves out. An iPhone tells parts of a millisecond
 * too, and a server that reads whole ones would refuse the position.
 */
export function toLocation({
  coords,
  timestamp,
}: {
  coords: Omit<Location, 'timestamp'>;
  timestamp: number;
}): Location {
  const { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed } = coords;
  const millis = Math.round(timestamp);
  return { latitude, longitude, accuracy, altitude, altitudeAccuracy, heading, speed, timestamp: millis };
}
