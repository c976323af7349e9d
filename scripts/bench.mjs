/*
 * Runs the benchmark after the set-up, passing on the command-line arguments.
 */
import { spawnSync } from 'node:child_process';
import { setUp } from './setup.mjs';

setUp();
const { status } = spawnSync(process.execPath, ['--import', 'tsx', 'bench/run.ts', ...process.argv.slice(2)], {
  stdio: 'inherit',
});
// A run ended by a signal has a null status and counts as failed.
process.exit(status ?? 1);
