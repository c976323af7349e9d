const fs = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withAndroidManifest, withDangerousMod } = require('expo/config-plugins');

const anyHost = '<base-config cleartextTrafficPermitted="true" />';
const domains = ['localhost', '127.0.0.1'].map((host) => `<domain includeSubdomains="false">${host}</domain>`);
const rules = {
  main: `<domain-config cleartextTrafficPermitted="true">${domains.join('')}</domain-config>`,
  // These rules take the place of `usesCleartextTraffic`, by which a development build reaches its bundler.
  debug: anyHost,
  debugOptimized: anyHost,
};

/** Lets Android follow the SDK's rule for server addresses: plain http only on loopback and in development builds. */
module.exports = (config) => withDangerousMod(withAndroidManifest(config, nameRules), ['android', writeRules]);

function nameRules(mod) {
  const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
  application.$['android:networkSecurityConfig'] = '@xml/network_security_config';
  return mod;
}

function writeRules(mod) {
  for (const [variant, rule] of Object.entries(rules)) {
    const folder = path.join(mod.modRequest.platformProjectRoot, 'app/src', variant, 'res/xml');
    fs.mkdirSync(folder, { recursive: true });
    fs.writeFileSync(
      path.join(folder, 'network_security_config.xml'),
      `<network-security-config>${rule}</network-security-config>\n`,
    );
  }
  return mod;
}
