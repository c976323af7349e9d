/*
 * Lets a component report a position, if its user supplied a callback.
 */
import type { Location } from '@/device/position/types';

export interface GpsProps {
  onLocation?: (location: Location) => void;
}
