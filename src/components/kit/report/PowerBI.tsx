import { memo } from 'react';
import { View, type ViewStyle } from 'react-native';
import { Loaded } from '@/device/library/Loaded';
import { webViewLibrary } from '@/device/webView';
import { embedScript, libraryIntegrity, libraryUrl } from './reportScripts';

interface Report {
  type?: string;
  /** 0 is a token of the directory, 1 an embed token. */
  tokenType?: number;
  accessToken?: string;
  embedUrl?: string;
  id?: string;
}

interface Settings {
  filterPaneEnabled?: boolean;
  navContentPaneEnabled?: boolean;
  /** 0 master, 1 custom, 2 a phone held upright, 3 a phone held sideways. */
  layoutType?: number;
  /** 1 is transparent. */
  background?: number;
}

interface Locale {
  language?: string;
  formatLocale?: string;
}

export interface PowerBIProps extends Report, Settings, Locale {
  /** `embedConfiguration` takes the place of the single properties. */
  useConfiguration?: boolean;
  embedConfiguration?: Required<Report> & { settings?: Settings & { localeSettings?: Locale } };
  contextStyles?: { container?: ViewStyle };
}

/** A report, in a page of its own that gets the configuration and sends nothing back. */
export const PowerBI = memo(function PowerBI(props: PowerBIProps) {
  return (
    <View style={[{ width: '100%', height: '100%' }, props.contextStyles?.container]}>
      <Loaded library={webViewLibrary}>
        {({ WebView }) => <WebView title="Report" html={getTemplate(getConfiguration(props))} />}
      </Loaded>
    </View>
  );
});

export function getConfiguration(props: PowerBIProps) {
  if (props.useConfiguration && props.embedConfiguration) return JSON.stringify(props.embedConfiguration);
  const { type = 'report', tokenType = 1, accessToken, embedUrl, id, language, formatLocale } = props;
  const { filterPaneEnabled = false, navContentPaneEnabled = false, layoutType = 2, background = 1 } = props;
  const localeSettings = language ? { language, formatLocale } : undefined;
  const settings = { filterPaneEnabled, navContentPaneEnabled, layoutType, background, localeSettings };
  return JSON.stringify({ type, tokenType, accessToken, embedUrl, id, settings });
}

export function getTemplate(configuration: string) {
  // A "<" could end the script that holds it, or keep its real end from counting.
  const json = configuration.replaceAll('<', '\\u003c');
  return `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<script src="${libraryUrl}" integrity="${libraryIntegrity}" crossorigin="anonymous"></script>
<style>
html, body, #reportContainer { width: 100%; height: 100%; margin: 0; background: transparent; -webkit-overflow-scrolling: touch; }
iframe { border: 0; }
.notice { display: grid; place-items: center; font: 14px sans-serif; color: #464646; }
</style>
</head>
<body>
<div id="reportContainer"></div>
<script id="configuration" type="application/json">${json}</script>
<script>${embedScript}</script>
</body>
</html>`;
}
