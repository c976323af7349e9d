/*
 * In a browser, scrolling is reported as tied to the app's thread.
 */
import type { Scrolling } from './types';

export const scrolling: Scrolling = { runsOnOwnThread: false };
