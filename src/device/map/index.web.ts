/*
 * Gives browsers the Leaflet map, loaded only when asked for.
 */
import { type MapLibrary, mapNotices } from './types';

export const mapLibrary: MapLibrary = { load: () => import('./browserMap'), notice: mapNotices.notLoaded };
