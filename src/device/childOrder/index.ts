/*
 * Leaves `show` out, so callers have to check for it before they call.
 */
import type { ChildOrder } from './types';

export const childOrder: ChildOrder = {};
