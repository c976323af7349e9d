const { AndroidConfig, withAndroidManifest } = require('expo/config-plugins');

/** Android makes the app's screen anew after each change that is not named here, as when a scanner or keyboard connects. */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const changes = new Set(activity.$['android:configChanges']?.split('|')).add('navigation').add('fontScale');
    activity.$['android:configChanges'] = [...changes].join('|');
    return mod;
  });
