/*
 * Outside the browser, 3D counts as available without any trial.
 */
import type { Surface } from './types';

export const surface: Surface = { canBeDrawnOn: () => true };
