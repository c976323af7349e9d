const { withAppDelegate } = require('expo/config-plugins');

/**
 * Left to itself, an iPhone gives up a request after a minute, while the server works on, and may take an earlier answer
 * for the latest one where the server does not forbid it.
 */
module.exports = (config) =>
  withAppDelegate(config, (mod) => {
    const { contents } = mod.modResults;
    if (contents.includes(use)) return mod;
    mod.modResults.contents = contents.replace(/^ *let delegate = ReactNativeDelegate\(\)\n/m, `${use}$&`) + rules;
    return mod;
  });

const use = `    ExpoFetchCustomExtension.setCustomURLSessionConfigurationProvider(makeSessionConfiguration)
`;

// The app's own limit is three minutes.
const rules = `
private func makeSessionConfiguration() -> URLSessionConfiguration? {
  let configuration = URLSessionConfiguration.default
  configuration.httpCookieAcceptPolicy = .always
  configuration.timeoutIntervalForRequest = 240
  configuration.urlCache = nil
  return configuration
}
`;
