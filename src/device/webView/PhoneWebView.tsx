import { useState } from 'react';
import { WebView as NativeWebView } from 'react-native-webview';
import { addresses } from '@/device/addresses';
import { toast } from '@/device/toast';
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
      onOpenWindow={({ nativeEvent }) => openLink(nativeEvent.targetUrl)}
    />
  );
};

/**
 * Left to itself, an iPhone opens a link in the page's place, and keeps the sign-in there for the next user of the app.
 * Android opens it where nobody sees it.
 */
function openLink(address: string) {
  addresses.open(address).catch(({ message }: Error) => toast.show(message, { duration: 'long', position: 'bottom' }));
}
