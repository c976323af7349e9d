/*
 * Defers importing the native web view until somebody calls `load`.
 */
import { type WebViewLibrary, webViewNotice } from './types';

export const webViewLibrary: WebViewLibrary = { load: () => import('./PhoneWebView'), notice: webViewNotice };
