/*
 * Runs `LauncherPath` on any system: the Path is the variable `path`, which the launchers read and
 * write through their `userPath`, and only the record is a real file, in a temporary folder. A
 * test sets `path` before it installs.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { LauncherPath } from './launcher-path.ts';

let state: string;
let path: string;
beforeEach(async () => {
  state = await mkdtemp(join(tmpdir(), 'velmora-launcher-'));
});
afterEach(() => rm(state, { recursive: true }));

const launcherIn = (folder: string) =>
  new LauncherPath({
    launcher: `${folder}\\velc.exe`,
    installed: true,
    record: join(state, 'record.json'),
    userPath: { read: async () => path, write: async (next) => void (path = next) },
    environment: { HOME: 'C:\\Users\\Ada' },
  });

// In the last row `c:/velmora/BIN/` becomes `c:\velmora\bin` for the comparison, so nothing is
// added and the entry keeps its spelling.
test.each([
  ['', 'C:\\VelMora\\bin'],
  ['D:\\Tools', 'D:\\Tools;C:\\VelMora\\bin'],
  ['D:\\Tools;', 'D:\\Tools;C:\\VelMora\\bin;'],
  ['D:\\Tools;c:/velmora/BIN/;', 'D:\\Tools;c:/velmora/BIN/;'],
])('the Path “%s” has the tool’s folder once', async (before, after) => {
  path = before;
  const launcher = launcherIn('C:\\VelMora\\bin');
  expect(await launcher.install()).toMatchObject({ installed: true, onPath: true, via: 'path', conflict: false });
  expect(path).toBe(after);
});

test('a version in another place takes the older folder out, and removing it leaves what is not its own', async () => {
  path = '%HOME%\\bin;D:\\Tools';
  // This install records its folder, by which the newer launcher finds the entry to take out.
  await launcherIn('C:\\VelMora\\1').install();
  const newer = launcherIn('C:\\Users\\ada\\VelMora');
  await newer.install();
  expect(path).toBe('%HOME%\\bin;D:\\Tools;C:\\Users\\ada\\VelMora');
  expect(await newer.remove()).toMatchObject({ available: true, installed: false });
  expect(path).toBe('%HOME%\\bin;D:\\Tools');
});
