// `npm run velc -- WORDS`: the command-line tool, built first when its sources changed. It works where `native/velc`
// can't, and reaches the application that `npm start` runs.

import { spawnSync } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { buildWhatChanged } from './build.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));

await buildWhatChanged();
const words = [join(root, '.build/host/launch.cjs'), '--velc-command', '--', ...process.argv.slice(2)];
const { status } = spawnSync(process.execPath, words, {
  cwd: process.env.INIT_CWD ?? process.cwd(), // the folder in which `npm run` was typed
  stdio: 'inherit',
  env: { VELMORA_STATE_DIR: join(root, '.state'), ...process.env },
});
process.exitCode = status ?? 1;
