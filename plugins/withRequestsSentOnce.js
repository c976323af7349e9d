/**
 * Patches the main application's source so that it calls `SendOnce.install(this)`, and writes the
 * Java class for that call into the Android project.
 */
const fs = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withDangerousMod, withMainApplication } = require('expo/config-plugins');

const source = path.join(__dirname, 'SendOnce.java');

/** Keeps Android from sending what a user has entered a second time by itself. */
module.exports = (config) => withDangerousMod(withMainApplication(config, install), ['android', writeClass]);

function install(mod) {
  // `$&` puts the matched line back, so the call comes right after `super.onCreate()`.
  mod.modResults.contents = mod.modResults.contents.replace(/super\.onCreate\(\)\n/, '$&    SendOnce.install(this)\n');
  return mod;
}

async function writeClass(mod) {
  const folder = await AndroidConfig.Paths.getMainApplicationAsync(mod.modRequest.projectRoot);
  const name = AndroidConfig.Package.getPackage(mod);
  // The package line depends on the app's config, so it is put in front here.
  fs.writeFileSync(
    path.join(path.dirname(folder.path), 'SendOnce.java'),
    `package ${name};\n\n${fs.readFileSync(source, 'utf8')}`,
  );
  return mod;
}
