import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import fs from 'node:fs';
import path from 'node:path';
import reportScripts from '../src/components/kit/report/reportScripts.js';

const [folder] = process.argv.slice(2);
const command = ['node_modules/expo/bin/cli', 'export', '--platform', 'web', '--output-dir', folder];
execFileSync(process.execPath, command, { stdio: 'inherit' });

/**
 * Only the site's own scripts run, and no text ever becomes one. The page of a report falls under this policy as well.
 * The page of `npm start` does without it, since its live reload runs text.
 */
const library = new URL(reportScripts.libraryUrl);
const embedHash = createHash('sha256').update(reportScripts.embedScript).digest('base64');
const policy = `script-src 'self' 'wasm-unsafe-eval' ${library.origin}${library.pathname} 'sha256-${embedHash}'`;

const page = path.join(folder, 'index.html');
const html = fs.readFileSync(page, 'utf8');
fs.writeFileSync(
  page,
  html.replace('<head>', () => `<head>\n    <meta http-equiv="Content-Security-Policy" content="${policy}" />`),
);
