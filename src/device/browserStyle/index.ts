/*
 * Ignores the CSS it is given and answers with an empty style.
 */
import type { BrowserStyle } from './types';

export const browserStyle: BrowserStyle = () => ({});
