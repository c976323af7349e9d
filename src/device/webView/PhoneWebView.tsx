import { useState } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';
import type { WebViewComponent } from './types';

const MOST_STARTS = 5;

export const WebView: WebViewComponent = ({ html, title }) => {
  // When memory runs short, as behind another app, the system ends the page's process. What stays is blank.
  const [start, setStart] = useState(1);
  const startAgain = () => setStart(Math.min(start + 1, MOST_STARTS));
  return (
    // A page that is given as text shows only when every origin is allowed.
    <NativeWebView
      key={start}
      aria-label={title}
      source={{ html }}
      originWhitelist={['*']}
      style={{ backgroundColor: 'transparent' }}
      onContentProcessDidTerminate={startAgain}
      onRenderProcessGone={startAgain}
    />
  );
};
