/*
 * Checks where the state folder lies on each system, how the setting overrides that, and how a
 * file in it is found. Platform, home and environment are passed in, so the Windows and macOS
 * paths can be checked on other systems too. The scratch folder needs a process of its own,
 * because it is gone once that process ends.
 */
import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
import { defaultStateDirectory, resolveStateDirectory, stateFolder } from './state-folder.ts';

// A blank LOCALAPPDATA counts as unset, so the second row falls back to `AppData\Local` under the
// home folder.
test.each([
  ['darwin', {}, '/h/Library/Application Support/VelMora'],
  ['win32', { LOCALAPPDATA: ' ' }, '\\h\\AppData\\Local\\VelMora'],
  ['win32', { LOCALAPPDATA: 'D:\\Data' }, 'D:\\Data\\VelMora'],
  ['linux', {}, '/h/.local/state/velmora'],
  ['linux', { XDG_STATE_HOME: '/s' }, '/s/velmora'],
] as const)('the default folder on %s with %o', (platform, environment, folder) => {
  expect(defaultStateDirectory(environment, platform === 'win32' ? '\\h' : '/h', platform)).toBe(folder);
});

test('a blank setting names no folder; a relative one starts from here', () => {
  expect(() => resolveStateDirectory({ VELMORA_STATE_DIR: '  ' })).toThrow('This process names no state folder');
  expect(resolveStateDirectory({ VELMORA_STATE_DIR: 'here' })).toBe(resolve('here'));
});

test('a scratch folder stands while its process runs', () => {
  const scratch = new URL('../../../../scripts/use-scratch-state.mjs', import.meta.url).href;
  const script = 'const folder = process.env.VELMORA_STATE_DIR; console.log(folder, fs.existsSync(folder))';
  const told = execFileSync(process.execPath, ['--import', scratch, '-e', script], { encoding: 'utf8' });
  const [folder = '', stood] = told.trim().split(' ');
  // The child saw its folder; once execFileSync returns, the folder is gone.
  expect([stood, existsSync(folder)]).toEqual(['true', false]);
});

test('a file of the state is found in whatever case it is written', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'velmora-state-'));
  await writeFile(join(folder, 'Settings.JSON'), '{}');
  expect(stateFolder(folder, 'settings.json')).toBe(join(folder, 'Settings.JSON'));
  // A missing folder counts as empty, so the name comes back as it was asked for.
  expect(stateFolder(join(folder, 'missing'), 'settings.json')).toBe(join(folder, 'missing', 'settings.json'));
  await rm(folder, { recursive: true });
});
