// `npm start [-- FOLDER]`: builds what changed and starts the application, with its state in `.state`.
// With `--dev` the pages are built again on every change and load anew.

import { spawn } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { buildWhatChanged } from './build.mjs';

const root = fileURLToPath(new URL('..', import.meta.url));
const words = process.argv.slice(2);
const dev = words[0] === '--dev';

await buildWhatChanged();
if (process.platform === 'linux' && !process.env.DISPLAY && !process.env.WAYLAND_DISPLAY) {
  process.stdout.write('There is no display: VelMora runs without windows on a screen. Ctrl+C ends it.\n');
}

const application = spawn(process.execPath, [join(root, '.build/host/launch.cjs'), ...words.slice(dev ? 1 : 0)], {
  cwd: process.env.INIT_CWD ?? process.cwd(), // the folder in which `npm start` was typed
  stdio: 'inherit',
  env: { VELMORA_STATE_DIR: join(root, '.state'), ...process.env, ...(dev && { VELMORA_RELOADS_PAGES: '1' }) },
});
process.on('SIGTERM', () => application.kill());
// A terminal tells Ctrl+C to both. Told twice, the application would end without asking about unsaved work.
process.on('SIGINT', () => undefined);
application.on('exit', (status) => process.exit(status ?? 1));
if (dev) await watchPages();

async function watchPages() {
  const { build } = await import('vite');
  await build({ configFile: join(root, 'packages/app/vite.config.ts'), logLevel: 'warn', build: { watch: {} } });
}
