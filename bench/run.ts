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
  const options = ['--add', `ours=${site.url}`, '--only', 'flatlist,ours', ...process.argv.slice(2)];
  // Started in this project, the runner would mix our React into the other contestants' pages.
  const cwd = os.tmpdir();
  [process.exitCode] = await once(spawn(process.execPath, [runner, ...options], { stdio: 'inherit', cwd }), 'exit');
  site.close();
  removeSite?.();
}

void run();
