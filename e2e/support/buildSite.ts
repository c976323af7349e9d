import { execSync } from 'node:child_process';
import fs from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import type { WorkerInfo } from '@playwright/test';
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

/**
 * A further site, built when the first of its tests asks for it. `ENTRY` among the settings names a program that is
 * built in the place of the app. The tests must follow one another, in one project.
 */
export function siteOfItsOwn({ project }: WorkerInfo, name: string, settings: Record<string, string>) {
  // The folder is emptied before each run. A worker that follows a failed one finds the site there.
  const folder = path.join(project.outputDir, name);
  if (!fs.existsSync(path.join(folder, 'index.html'))) exportSite(folder, settings);
  return folder;
}

function exportSite(folder: string, settings?: Record<string, string>) {
  execSync(`node scripts/exportSite.mjs "${folder}"`, {
    env: { ...process.env, ...clientSettings(builtAddress), ...settings },
    stdio: ['ignore', 'ignore', 'inherit'],
  });
}
