/*
 * Types the JSON answer to a geocoding request: its matches, beside the status fields of
 * `ServiceAnswer`.
 */
import type { ServiceAnswer } from './serviceFailure';

export interface GeocodingAnswer extends ServiceAnswer {
  results: { formatted_address: string; geometry: { location: { lat: number; lng: number } } }[];
}
