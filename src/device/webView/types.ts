import type { ComponentType } from 'react';
import type { Library } from '@/device/library/Loaded';

/** Fills its parent with a page that cannot reach the app. */
export type WebViewComponent = ComponentType<{ html: string; title: string }>;

export type WebViewLibrary = Library<{ WebView: WebViewComponent }>;

export const webViewNotice = 'The page could not be loaded.';
