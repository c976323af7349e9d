/*
 * Gathers the phone's and the web's way of splitting a style.
 */
import { categorizeNativeStyles } from './categorizeNativeStyles';
import { categorizeWebStyles } from './categorizeWebStyles';

export const styleHelper = { categorizeNativeStyles, categorizeWebStyles };
