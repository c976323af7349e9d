/*
 * Leaves the focus alone, yet still gives callers functions to call.
 */
import type { Focus } from './types';

export const focus: Focus = {
  moveInto: () => () => {},
  remember: () => () => {},
  goOnFrom: () => {},
  moveTo: () => {},
};
