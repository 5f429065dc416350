// `npm test`: all checks, then all tests. Words after `--` go to the test runner.

import { spawnSync } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { buildWhatChanged } from './build.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));

const character = /[#?]/.exec(root)?.[0];
if (character !== undefined) {
  process.stderr.write(`The tests can't run below a folder with "${character}" in its name: ${root}\n`);
  process.exit(1);
}
run(process.execPath, [join(root, 'scripts/check.mjs')]);
await buildWhatChanged(); // the tests of the application start what an author starts
run(process.execPath, [join(root, 'node_modules/vitest/vitest.mjs'), 'run', ...process.argv.slice(2)]);

/** @param {string} program @param {string[]} words */
function run(program, words) {
  const { status } = spawnSync(program, words, { cwd: root, stdio: 'inherit' });
  if (status !== 0) process.exit(status ?? 1);
}
