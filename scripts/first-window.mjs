// Starts the built application without a screen, waits until its first window has painted, and ends it. Fails when
// the window doesn't come or when a process is left behind.

import { execFileSync, spawn } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const PATIENCE = 60_000;

const state = mkdtempSync(join(tmpdir(), 'velmora-start-'));
try {
  process.stdout.write(`${await startOnce(state)}\n`);
} finally {
  rmSync(state, { recursive: true, force: true, maxRetries: 5 });
}

/**
 * @param {string} stateFolder
 * @returns {Promise<string>} what the application says of its first window
 */
async function startOnce(stateFolder) {
  const { DISPLAY: _display, WAYLAND_DISPLAY: _wayland, ...environment } = process.env;
  const application = spawn(process.execPath, [join(root, '.build/host/launch.cjs')], {
    env: { ...environment, VELMORA_STATE_DIR: stateFolder },
    stdio: ['ignore', 'inherit', 'pipe'],
  });
  const ended = new Promise((settle) => application.once('exit', settle));
  let said = '';
  const painted = new Promise((settle, fail) => {
    application.stderr.on('data', (text) => {
      said += text;
      const line = /^\[start\] .*$/m.exec(said)?.[0];
      if (line) settle(line);
    });
    application.once('exit', () => fail(new Error(`The application ended before its window painted.\n${said}`)));
    setTimeout(() => fail(new Error(`No window within ${PATIENCE} ms.\n${said}`)), PATIENCE).unref();
  });
  const line = await painted.finally(() => application.kill('SIGTERM'));
  await ended;
  const left = processesOf(stateFolder);
  if (left) throw new Error(`Left behind:\n${left}`);
  return line;
}

/** @param {string} stateFolder */
function processesOf(stateFolder) {
  if (process.platform === 'win32') return '';
  const list = execFileSync('ps', ['-eo', 'pid,args'], { encoding: 'utf8', maxBuffer: 1 << 26 });
  return list
    .split('\n')
    .filter((line) => line.includes(stateFolder))
    .join('\n');
}
