/*
 * Gathers the scope names, their predicates and the style, colour and text functions into one
 * object, so that callers import just annotationHelper.
 */
import { annotationScopes } from './annotationScopes';
import { getAsStyle } from './getAsStyle';
import { getBackgroundAsStyle } from './getBackgroundAsStyle';
import { getBackgroundColor } from './getBackgroundColor';
import { getOverrideText } from './getOverrideText';

export type { AnnotationScope } from './annotationScopes';

export const annotationHelper = {
  ...annotationScopes,
  getAsStyle,
  getBackgroundAsStyle,
  getBackgroundColor,
  getOverrideText,
};
