const { withAndroidStyles } = require('expo/config-plugins');

/** The app's pages are light. Android's night theme would write white on them wherever a field names no colour. */
module.exports = (config) =>
  withAndroidStyles(config, (mod) => {
    const styles = new Map(mod.modResults.resources.style.map((style) => [style.$.name, style]));
    styles.get('AppTheme').$.parent = 'Theme.AppCompat.Light.NoActionBar';
    // Up to Android 11 the window shows this while the app starts; the template has a grey picture there.
    const background = styles.get('Theme.App.SplashScreen').item.find(({ $ }) => $.name === 'android:windowBackground');
    background._ = '@color/iconBackground';
    return mod;
  });
