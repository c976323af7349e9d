/*
 * Replaces the web view with a text, labelled with the title, that holds the HTML.
 */
import { Text } from 'react-native';
import type { WebViewLibrary } from '@/device/webView/types';

/** Shows the page's source. */
export const webViewLibrary: WebViewLibrary = {
  load: async () => ({ WebView: ({ html, title }) => <Text aria-label={title}>{html}</Text> }),
  notice: 'No page',
};
