/*
 * Without a browser page, `animate` does nothing and never calls `onComplete`.
 */
import type { PageElements } from './types';

export const pageElements: PageElements = { animate: () => {}, getScrollbarWidth: () => 0, Element: undefined };
