const { withAndroidStyles } = require('expo/config-plugins');

/** The app's pages are light. Android's night theme would write white on them wherever a field names no colour. */
module.exports = (config) =>
  withAndroidStyles(config, (mod) => {
    const theme = mod.modResults.resources.style.find((style) => style.$.name === 'AppTheme');
    theme.$.parent = 'Theme.AppCompat.Light.NoActionBar';
    return mod;
  });
