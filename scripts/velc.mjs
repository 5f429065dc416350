// `npm run velc -- WORDS`: the command-line tool, built first when its sources changed.

import { spawnSync } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { buildWhatChanged } from './build.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));

await buildWhatChanged(['tool']);
const { status } = spawnSync(process.execPath, [join(root, 'packages/cli/bin/velc'), ...process.argv.slice(2)], {
  cwd: process.env.INIT_CWD ?? process.cwd(), // the folder in which `npm run` was typed
  stdio: 'inherit',
});
process.exitCode = status ?? 1;
