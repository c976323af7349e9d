import type { SpaceBar } from './types';

/** A phone presses what has the focus. */
export const spaceBar: SpaceBar = { pressControls: () => () => {} };
