const { AndroidConfig, withAndroidManifest, withMainActivity } = require('expo/config-plugins');

/** Android makes the app's screen anew after each change that is not named here, as when a scanner or keyboard connects. */
module.exports = (config) => withMainActivity(withAndroidManifest(config, nameChanges), tellOfEnd);

function nameChanges(mod) {
  const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
  const changes = new Set(activity.$['android:configChanges']?.split('|')).add('navigation').add('fontScale');
  activity.$['android:configChanges'] = [...changes].join('|');
  return mod;
}

function tellOfEnd(mod) {
  const { contents } = mod.modResults;
  if (!contents.includes(method))
    mod.modResults.contents = contents.replace(/^class MainActivity .*\n/m, `$&${method}`);
  return mod;
}

const method = `  // Told later, the packages would miss it: the next screen is there by then, and its camera and album would never open.
  override fun onDestroy() {
    reactDelegate?.onHostDestroy()
    super.onDestroy()
  }

`;
