/**
 * Defaults for maps. DEFAULT_ROUTE_COLORS has three entries, as many as DEFAULT_NUMBER_OF_ROUTES
 * says.
 */
export const map = {
  DEFAULT_ROUTE_COLOR: '#00f',
  DEFAULT_ROUTE_COLORS: ['#00f', '#0f0', '#f00'],
  DEFAULT_NUMBER_OF_ROUTES: 3,
  DEFAULT_LATITUDE_DELTA: 0.09220021650587285,
  DEFAULT_LONGITUDE_DELTA: 0.08525703102350235,
  MAX_REGION_VIEW: { latitude: 0, longitude: 0, latitudeDelta: 90, longitudeDelta: 180 },
} as const;
