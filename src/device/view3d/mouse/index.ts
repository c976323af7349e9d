/*
 * Follows no mouse, and gives a way to stop that does nothing, so `TouchLayer` needs no special
 * case.
 */
import type { FollowMouse } from './types';

export const followMouse: FollowMouse = () => () => {};
