import { spawn } from 'node:child_process';
import { once } from 'node:events';
import os from 'node:os';
import path from 'node:path';
import buildSite, { builtAddress } from '../e2e/support/buildSite';
import { serveSite } from '../e2e/support/serveSite';

/** Builds the bench page and has the runner, which lives beside the project, measure it. Arguments go on to it. */
async function run() {
  process.env.ENTRY = './bench/page';
  const removeSite = buildSite();
  const site = await serveSite(builtAddress);
  const runner = path.resolve(process.env.BENCH_RUNNER ?? '../shared/bench/run.mjs');
  const pages = { ours: site.url, grid: `${site.url}/?list=grid`, default: `${site.url}/?list=default` };
  const added = Object.entries(pages).flatMap(([name, url]) => ['--add', `${name}=${url}`]);
  const options = [...added, '--only', ['flatlist', ...Object.keys(pages)].join(), ...process.argv.slice(2)];
  // Started in this project, the runner would mix our React into the other contestants' pages.
  const cwd = os.tmpdir();
  [process.exitCode] = await once(spawn(process.execPath, [runner, ...options], { stdio: 'inherit', cwd }), 'exit');
  site.close();
  removeSite?.();
}

void run();
