import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewComponent } from './types';

export const WebView: WebViewComponent = ({ html, title }) => (
  // A page that is given as text shows only when every origin is allowed.
  <NativeWebView
    aria-label={title}
    source={{ html }}
    originWhitelist={['*']}
    style={{ backgroundColor: 'transparent' }}
  />
);
