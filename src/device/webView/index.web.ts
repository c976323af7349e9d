import { createElement } from 'react';
import { type WebViewComponent, type WebViewLibrary, webViewNotice } from './types';

/**
 * A "data:" address has no origin. With `srcdoc` the page would have the app's, and a `sandbox` would also take their
 * storage from the frames inside it.
 */
const WebView: WebViewComponent = ({ html, title }) =>
  createElement('iframe', {
    // A new address in the same frame would be a step in the browser's history.
    key: html,
    title,
    src: `data:text/html;charset=utf-8,${encodeURIComponent(html)}`,
    style: { position: 'absolute', width: '100%', height: '100%', border: 0 },
  });

export const webViewLibrary: WebViewLibrary = { load: async () => ({ WebView }), notice: webViewNotice };
