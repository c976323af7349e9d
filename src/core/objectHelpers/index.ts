/*
 * Groups the merge and the record check under one name.
 */
import { deepMerge } from './deepMerge';
import { isObject } from './isObject';

export const objectHelpers = { deepMerge, isObject };
