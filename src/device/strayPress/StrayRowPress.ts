import { createContext } from 'react';

/**
 * Tells a field in a row of a list whether the latest press was meant for another row, which had stood there before. What
 * the field would open lies over the list, and nobody would see whose signature it takes.
 */
export const StrayRowPress = createContext<() => boolean>(() => false);
