const unlinked = { platforms: { android: null, ios: null } };

// Firebase does not build or start without the deployment's Google services file.
module.exports = {
  dependencies: process.env.GOOGLE_SERVICES_FILE
    ? {}
    : { '@react-native-firebase/app': unlinked, '@react-native-firebase/messaging': unlinked },
};
