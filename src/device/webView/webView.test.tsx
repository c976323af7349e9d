/*
 * Checks how the phone's web view recovers when its process ends, and where it sends links. A
 * mocked native component records its props at each mount, so the tests can call the handlers as
 * the system would.
 */
import { act, render, waitFor } from '@testing-library/react-native';
import { Linking } from 'react-native';
import type { WebViewProps } from 'react-native-webview';
import { WebView } from './PhoneWebView';

/**
 * One entry per mount, so the length tells how often the page has started. The mock may use it
 * because it is read only at a mount, after this line has run.
 */
const mockStarts: WebViewProps[] = [];
jest.mock('react-native-webview', () => ({
  WebView: class extends jest.requireActual('react').Component {
    componentDidMount() {
      mockStarts.push(this.props);
    }
    render = () => null;
  },
}));

test.each(['onContentProcessDidTerminate', 'onRenderProcessGone'] as const)(
  'a page that the system has ended starts again, unless that happens again and again (%s)',
  (end) => {
    mockStarts.length = 0;
    render(<WebView html="<p>Report</p>" title="Report" />);
    const endPage = () => act(() => mockStarts.at(-1)![end]?.({} as never));
    endPage();
    expect(mockStarts).toHaveLength(2);
    // The first end made two mounts. These go on to five, where the key stays the same and nothing
    // mounts any more.
    for (let ends = 0; ends < 20; ends++) endPage();
    expect(mockStarts.length).toBeLessThan(10);
  },
);

test("a link of the page opens in the device's browser, which keeps its sign-ins apart from the app", async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  render(<WebView html="<p>Report</p>" title="Report" />);
  mockStarts.at(-1)!.onOpenWindow?.({ nativeEvent: { targetUrl: 'https://works.example/' } } as never);
  await waitFor(() => expect(openURL).toHaveBeenCalledWith('https://works.example/'));
});
