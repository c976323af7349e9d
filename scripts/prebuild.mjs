import { execSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';

/** Writes both native projects in a copy, so that a mistake in the app's settings or plugins is found without a phone. */
const root = path.resolve(import.meta.dirname, '..');
const copy = fs.mkdtempSync(path.join(os.tmpdir(), 'prebuild-'));
try {
  const isNeeded = (name) => /^(app\.|package\.json|react-native\.config|index\.ts|media|plugins)/.test(name);
  for (const name of fs.readdirSync(root).filter(isNeeded))
    fs.cpSync(path.join(root, name), path.join(copy, name), { recursive: true });
  fs.symlinkSync(path.join(root, 'node_modules'), path.join(copy, 'node_modules'), 'junction');
  execSync('npx expo prebuild --no-install', {
    cwd: copy,
    stdio: 'inherit',
    env: { ...process.env, EXPO_OFFLINE: '1' },
  });
} finally {
  fs.rmSync(copy, { recursive: true });
}
