import type { ChartLibrary } from './types';

/** What differs between the targets is only where the picture goes: see `host`. */
export const chartLibrary: ChartLibrary = {
  load: () => import('./ChartSurface'),
  notice: 'The chart could not be loaded.',
};
