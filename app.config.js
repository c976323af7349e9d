/** Adds to `app.json` what depends on the settings of a build. */
module.exports = ({ config }) =>
  withPush(withMapView(config, process.env.MAP_VIEW_KEY), process.env.GOOGLE_SERVICES_FILE);

/** One entry must hold them all. Without the scenes, an app that was built with the iOS 27 SDK ends at its start. */
const buildProperties = (ios) => ['expo-build-properties', { ios: { enableSceneSupport: true, ...ios } }];

function withMapView(config, key) {
  if (!key) return config;
  return {
    ...config,
    plugins: [...config.plugins, ['react-native-maps', { androidGoogleMapsApiKey: key, iosGoogleMapsApiKey: key }]],
    extra: { ...config.extra, hasMapViewKey: true },
  };
}

function withPush(config, googleServicesFile) {
  if (!googleServicesFile) return { ...config, plugins: [...config.plugins, buildProperties()] };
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
      buildProperties({ useFrameworks: 'static', forceStaticLinking: ['RNFBApp', 'RNFBMessaging'] }),
    ],
    extra: { ...config.extra, hasPush: true },
  };
}
