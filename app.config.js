/** Adds to `app.json` what depends on the settings of a build. */
module.exports = ({ config }) =>
  withPush(withMapView(config, process.env.MAP_VIEW_KEY), process.env.GOOGLE_SERVICES_FILE);

function withMapView(config, key) {
  if (!key) return config;
  return {
    ...config,
    plugins: [...config.plugins, ['react-native-maps', { androidGoogleMapsApiKey: key, iosGoogleMapsApiKey: key }]],
    extra: { ...config.extra, hasMapViewKey: true },
  };
}

function withPush(config, googleServicesFile) {
  if (!googleServicesFile) return config;
  const platform = googleServicesFile.endsWith('.plist') ? 'ios' : 'android';
  return {
    ...config,
    [platform]: { ...config[platform], googleServicesFile },
    plugins: [
      ...config.plugins,
      // No channel and no colour: Firebase's Android manifest has both entries already.
      ['expo-notifications', { enableBackgroundRemoteNotifications: true }],
      ['@react-native-firebase/app', { ios: { disableSPM: true } }],
      // With dynamic frameworks the iPhone's Google map does not link.
      ['expo-build-properties', { ios: { useFrameworks: 'static', forceStaticLinking: ['RNFBApp', 'RNFBMessaging'] } }],
    ],
    extra: { ...config.extra, hasPush: true },
  };
}
