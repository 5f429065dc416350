/** What an author waits for before anything else: the first window, and a page's calls to the host. */
import { execFileSync, spawn, type ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { createBrowserShell } from './create-shell.ts';
import { SAMPLE_WORDS } from './questions/sample-words.ts';

/**
 * Taken from the working directory, as is the build script, so the benchmarks must run in the
 * folder that holds `scripts/build.mjs`.
 */
const built = resolve('.build');

/** What is measured is what the sources say now. */
const build = () => execFileSync(process.execPath, [resolve('scripts/build.mjs')], { stdio: 'inherit' });

/** A page's script that speaks the host's language over the socket, without the bridge around it. */
const CALLER = `(async (count) => {
  const web = new WebSocket(new URL('socket', location.href.replace('http', 'ws')));
  web.binaryType = 'arraybuffer';
  await new Promise((settle) => (web.onopen = settle));
  const echo = new Uint8Array([0x94, 0x00, 0x01, 0xa4, ...new TextEncoder().encode('echo'), 0x90]);
  const call = () => new Promise((settle) => { web.onmessage = settle; web.send(echo); });
  for (let index = 0; index < count; index += 1) await call();
  web.close();
})`;

/**
 * Each `prepare` builds first, then gives the function to measure, with its clean-up attached as
 * properties.
 */
export const benchmarks = [
  {
    name: 'Calls of a page, one after the other',
    sizes: [1000, 10_000],
    unit: 'calls',
    prepare: async (count: number) => {
      build();
      const state = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
      const shell = await createBrowserShell({
        stateFolder: state,
        pagesFolder: join(built, 'pages'),
        language: 'en-US',
        headless: true,
        permissions: [],
        dialogWords: () => SAMPLE_WORDS,
      });
      // The handler does no work, so the time measured is that of the road to the host and back.
      shell.channels.handle('echo', () => 1);
      const { page } = await shell.windows.open({ title: '', page: { file: 'about.html' } });
      const done = async () => {
        await shell.close();
        await rm(state, { recursive: true, force: true, maxRetries: 5 });
      };
      // The count becomes part of the script's text. The page awaits one answer before it sends
      // the next call, so 1000 calls are 1000 round trips in a row.
      return Object.assign(() => page.runScript(`${CALLER}(${count})`), { done });
    },
  },
  {
    name: 'From the start of the program to the first painted window',
    sizes: [1],
    unit: 'window',
    prepare: async () => {
      build();
      const state = await mkdtemp(join(tmpdir(), 'velmora-bench-'));
      // Already settled, so that `between` and `done` can be awaited before any host was started.
      let ended: Promise<unknown> = Promise.resolve();
      const start = async () => {
        const host = await startedHost(state);
        // Listening begins before the signal is sent, so the exit can't pass unheard.
        ended = once(host, 'exit');
        // This only sends the signal. The wait for the exit is left to `between`, outside the
        // measured function; without it the next host could meet the last one in the same state
        // folder.
        host.kill('SIGTERM');
      };
      const done = async () => {
        // The host may write to its state folder until it exits, so the folder goes afterwards.
        await ended;
        await rm(state, { recursive: true, force: true, maxRetries: 5 });
      };
      return Object.assign(start, { between: () => ended, done });
    },
  },
];

async function startedHost(state: string): Promise<ChildProcess> {
  const host = spawn(process.execPath, [join(built, 'host/launch.cjs')], {
    env: { ...process.env, DISPLAY: '', WAYLAND_DISPLAY: '', VELMORA_STATE_DIR: state },
    stdio: ['ignore', 'ignore', 'pipe'],
  });
  // Holds the caller until the host writes its start mark. Leaving the loop destroys the stream,
  // so nobody can read stderr after this.
  for await (const text of host.stderr) if (String(text).includes('[start]')) break;
  return host;
}
