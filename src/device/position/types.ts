export interface Location {
  latitude: number;
  longitude: number;
  /** In metres. */
  accuracy: number | null;
  altitude: number | null;
  altitudeAccuracy: number | null;
  /** In degrees from north. */
  heading: number | null;
  /** In metres a second. */
  speed: number | null;
  timestamp: number;
}

export interface Rationale {
  title: string;
  message: string;
  buttonPositive: string;
  buttonNegative: string;
}

export interface LocateOptions {
  timeoutMillis: number;
  /** The least move, in metres, that counts as a new position. */
  distanceFilter?: number;
  /** Android shows this before it asks again a user who has refused once. */
  rationale?: Rationale;
}

export interface Position {
  /**
   * Asks for the permission where it is lacking, then for one position.
   * A time-out and any other failure fail with a message for the user.
   */
  locate(options: LocateOptions): Promise<Location | 'refused'>;
}

export const positionMessages = {
  timedOut: 'Your position could not be found in time.',
  unavailable: 'Your position is not available. Check that location is switched on.',
  insecure: 'The browser tells your position only to secure (https) pages.',
};
