/*
 * Tells whether the focused element is a `textarea` or an `input` of whatever type.
 */
import type { Typing } from './types';

export const typing: Typing = {
  isUnderWay: () => Boolean(document.activeElement?.matches('input, textarea')),
};
