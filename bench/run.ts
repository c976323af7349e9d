import { chromium } from '@playwright/test';
import { buildSync } from 'esbuild';
import fs from 'node:fs';
import path from 'node:path';
import { parseArgs } from 'node:util';
import buildSite, { builtAddress } from '../e2e/support/buildSite';
import { serveSite } from '../e2e/support/serveSite';
import { findBrowser } from '../scripts/browser.mjs';
import { type Figures, measure } from './measure';
import { report } from './report';
import { screens } from './screens';

const { values: options } = parseArgs({
  options: {
    rounds: { type: 'string', default: '7' },
    throttle: { type: 'string', default: '4' },
    screens: { type: 'string', default: Object.keys(screens).join() },
  },
});

const pages = Object.entries({
  'hand-written': '/handWritten.html',
  ours: '/',
  grid: '/?list=grid',
  default: '/?list=default',
});

async function run() {
  process.env.ENTRY = './bench/page';
  const removeSite = buildSite();
  buildHandWritten(process.env.SITE!);
  const site = await serveSite(builtAddress);
  const browser = await chromium.launch({ executablePath: findBrowser(), args: ['--disable-gpu'] });
  try {
    console.log(`Medians of ${options.rounds} rounds, CPU slowed ${options.throttle} times.`);
    for (const name of options.screens.split(',')) {
      const screen = screens[name]!();
      const results = Object.fromEntries(pages.map(([page]) => [page, [] as Figures[]]));
      for (let round = 0; round < Number(options.rounds); round++) {
        // Another page goes first in each round.
        for (const turn of pages.keys()) {
          const [page, address] = pages[(turn + round) % pages.length]!;
          const figures = await measure(browser, site.url + address, screen, Number(options.throttle));
          if (figures) results[page]!.push(figures);
        }
      }
      console.log(`\n### ${name}\n\n${report(results)}`);
    }
  } finally {
    await browser.close();
    site.close();
    removeSite?.();
  }
}

function buildHandWritten(folder: string) {
  buildSync({
    entryPoints: ['bench/handWritten.jsx'],
    outdir: folder,
    bundle: true,
    minify: true,
    jsx: 'automatic',
    define: { 'process.env.NODE_ENV': '"production"', global: 'window' },
  });
  fs.writeFileSync(
    path.join(folder, 'handWritten.html'),
    `<!doctype html><meta charset="utf-8"><meta name="viewport" content="width=device-width">
    <style>html, body, #root { height: 100%; margin: 0; font: 13px sans-serif } #root { display: flex; flex-direction: column }</style>
    <div id="root"></div><script src="/handWritten.js"></script>`,
  );
}

void run();
