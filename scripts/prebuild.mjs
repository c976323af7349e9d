import assert from 'node:assert/strict';
import { execSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

const root = path.resolve(import.meta.dirname, '..');
const isNeeded = (name) => /^(app\.|package\.json|react-native\.config|index\.ts|media|plugins)/.test(name);

/**
 * What no build tells: without it a store refuses the app or hides it from devices, the system ends it, a record is
 * written twice, or a slow answer is given up.
 */
const demands = {
  android: {
    'AndroidManifest.xml': ['"android.hardware.camera" android:required="false"'],
    'MainActivity.kt': ['outState.clear()', 'reactDelegate?.onHostDestroy()'],
    'MainApplication.kt': ['HttpRules.install()'],
    'HttpRules.java': ['package com.example.joroNative;'],
  },
  ios: {
    'AppDelegate.swift': ['ExpoReactNativeFactoryProvider', 'Provider(makeSessionConfiguration)'],
    'Info.plist': ['<key>UIApplicationSceneManifest</key>', '<key>NSMotionUsageDescription</key>'],
  },
};
const madeUpFiles = { 'services.json': '{}', 'services.plist': '<plist version="1.0"><dict></dict></plist>' };

// A mistake in the app's settings or plugins is found without a phone: without push, and with it for each system.
prebuild('all', '');
prebuild('android', 'services.json');
prebuild('ios', 'services.plist');

/** Writes native projects in a copy, and throws them away. */
function prebuild(platform, servicesFile) {
  const copy = fs.mkdtempSync(path.join(os.tmpdir(), 'prebuild-'));
  try {
    for (const name of fs.readdirSync(root).filter(isNeeded))
      fs.cpSync(path.join(root, name), path.join(copy, name), { recursive: true });
    fs.symlinkSync(path.join(root, 'node_modules'), path.join(copy, 'node_modules'), 'junction');
    if (servicesFile) fs.writeFileSync(path.join(copy, servicesFile), madeUpFiles[servicesFile]);
    const env = { ...process.env, EXPO_OFFLINE: '1', GOOGLE_SERVICES_FILE: servicesFile };
    execSync(`npx expo prebuild --no-install --platform ${platform}`, { cwd: copy, stdio: 'inherit', env });
    for (const system of platform === 'all' ? ['android', 'ios'] : [platform])
      check(path.join(copy, system), demands[system]);
  } finally {
    fs.rmSync(copy, { recursive: true });
  }
}

function check(project, files) {
  const written = fs.readdirSync(project, { recursive: true });
  for (const [name, texts] of Object.entries(files)) {
    const paths = written.filter((file) => path.basename(file) === name).map((file) => path.join(project, file));
    const content = paths.map((file) => fs.readFileSync(file, 'utf8')).join();
    for (const text of texts) assert(content.includes(text), `${name} lacks ${text}`);
  }
}
