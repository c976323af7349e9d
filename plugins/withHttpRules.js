const fs = require('node:fs');
const path = require('node:path');
const { AndroidConfig, withDangerousMod, withMainApplication } = require('expo/config-plugins');

const source = path.join(__dirname, 'HttpRules.java');

/** Keeps Android from sending an entry a second time by itself, and from taking a part of an answer for the whole. */
module.exports = (config) => withDangerousMod(withMainApplication(config, install), ['android', writeClass]);

function install(mod) {
  mod.modResults.contents = mod.modResults.contents.replace(/super\.onCreate\(\)\n/, '$&    HttpRules.install()\n');
  return mod;
}

async function writeClass(mod) {
  const folder = await AndroidConfig.Paths.getMainApplicationAsync(mod.modRequest.projectRoot);
  const name = AndroidConfig.Package.getPackage(mod);
  fs.writeFileSync(
    path.join(path.dirname(folder.path), 'HttpRules.java'),
    `package ${name};\n\n${fs.readFileSync(source, 'utf8')}`,
  );
  return mod;
}
