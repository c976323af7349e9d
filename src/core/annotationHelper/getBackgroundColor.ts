/*
 * Picks the annotated background colour, or undefined when neither annotation has one.
 */
import type { Annotated } from './Annotated';
import { annotatedColor } from './annotatedColor';

export const getBackgroundColor = (record?: Annotated, property?: Annotated) =>
  annotatedColor('backgroundColor', record, property);
