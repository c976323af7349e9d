import Constants from 'expo-constants';
import { type MapLibrary, mapNotices } from './types';

/** Without its key the phones' own map ends the app. */
export const mapLibrary: MapLibrary = Constants.expoConfig?.extra?.hasMapViewKey
  ? { load: () => import('./phoneMap'), notice: mapNotices.notLoaded }
  : { load: () => Promise.reject(new Error(mapNotices.noKey)), notice: mapNotices.noKey };
