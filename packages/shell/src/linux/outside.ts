/**
 * What other programs of this computer do for the author: opening links and files, and showing a file in its folder.
 * They are started with a list of arguments, never through a command line that somebody's words could change.
 */
import { execFile, spawn } from 'node:child_process';
import { basename, dirname } from 'node:path';
import { pathToFileURL } from 'node:url';
import { promisify } from 'node:util';
import type { Outside } from '../desktop-shell.ts';

const run = promisify(execFile);

/** How long a program that opens something may take to say that it can't. */
const PATIENCE = 3000;

export const outside: Outside = {
  openOutside: (address) => open(new URL(address).href, address),
  openFile: (path) => open(pathToFileURL(path).href, basename(path)),

  async applicationFor(scheme) {
    const name = scheme.replace(/:.*$/s, '');
    if (!/^[a-z][a-z0-9+.-]*$/i.test(name)) return undefined;
    const { stdout } = await run('xdg-mime', ['query', 'default', `x-scheme-handler/${name}`]);
    return stdout.trim() || undefined;
  },

  /** File managers mark the file when they understand the question, else its folder is opened. */
  async reveal(path) {
    const question = [
      '--session',
      '--print-reply',
      '--dest=org.freedesktop.FileManager1',
      '/org/freedesktop/FileManager1',
      'org.freedesktop.FileManager1.ShowItems',
      `array:string:${pathToFileURL(path).href.replaceAll(',', '%2C')}`, // a comma begins the next text
      'string:',
    ];
    await run('dbus-send', question, { timeout: PATIENCE }).catch(() =>
      open(pathToFileURL(dirname(path)).href, basename(dirname(path))),
    );
  },
};

/** @param name what the author knows it by */
async function open(address: string, name: string): Promise<void> {
  try {
    await start('xdg-open', [address]);
  } catch (cause) {
    const authorMessage = { code: 'outside.no-program', values: { name } };
    throw Object.assign(new Error(`Nothing opens ${address}`, { cause }), { authorMessage });
  }
}

/** Settles when the program has ended well or still runs: some stay for as long as what they opened. */
function start(program: string, words: readonly string[]): Promise<void> {
  return new Promise((settle, fail) => {
    const child = spawn(program, words, { detached: true, stdio: 'ignore' });
    const timer = setTimeout(settle, PATIENCE);
    child.on('error', fail);
    child.on('exit', (status) => {
      clearTimeout(timer);
      if (status === 0) settle();
      else fail(new Error(`${program} ended with status ${status ?? 'unknown'}`));
    });
    child.unref();
  });
}
