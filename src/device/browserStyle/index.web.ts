/*
 * Hands the CSS on unchanged; the cast only concerns the types.
 */
import type { BrowserStyle } from './types';

export const browserStyle: BrowserStyle = (css) => css as ReturnType<BrowserStyle>;
