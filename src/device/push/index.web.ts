/*
 * Browsers get the implementation that grants nothing and does nothing.
 */
import { noPush } from './noPush';
import type { Push } from './types';

export const push: Push = noPush;
