const { withAndroidManifest } = require('expo/config-plugins');

/** From the permission alone, the store would take a camera for required, and hide the app from devices without one. */
module.exports = (config) =>
  withAndroidManifest(config, (mod) => {
    const { manifest } = mod.modResults;
    const names = ['android.hardware.camera', 'android.hardware.camera.autofocus'];
    const others = (manifest['uses-feature'] ?? []).filter(({ $ }) => !names.includes($['android:name']));
    const optional = names.map((name) => ({ $: { 'android:name': name, 'android:required': 'false' } }));
    manifest['uses-feature'] = [...others, ...optional];
    return mod;
  });
