import { execSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { clientSettings } from '../../sample-server/clientSettings';

/** Each test puts the address of its own server in the place of this one. */
export const builtAddress = 'http://127.0.0.1:48123';

/** Builds the app for this run alone, so that several runs can go on side by side. SITE names one built before. */
export default function buildSite() {
  if (process.env.SITE) return;
  const site = fs.mkdtempSync(path.join(os.tmpdir(), 'site-'));
  exportSite(site);
  process.env.SITE = site;
  return () => fs.rmSync(site, { recursive: true });
}

/** `ENTRY` among the settings names a program that is built in the place of the app. */
export function exportSite(folder: string, settings?: { ENTRY: string }) {
  execSync(`npx expo export --platform web --output-dir "${folder}"`, {
    env: { ...process.env, ...clientSettings(builtAddress), ...settings },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}
