/*
 * Runs `prepareProfile` on a scratch folder and checks what it leaves there: the lock link and the
 * preferences.
 */
import { lstat, readFile, symlink, writeFile } from 'node:fs/promises';
import { hostname } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { prepareProfile } from './profile.ts';

test('a computer that got another name may use its profile again', async ({ folder }) => {
  const lock = join(folder, 'SingletonLock');
  // `lstat` looks at the link itself; its target is no file, so following it would find nothing.
  const isLocked = () => lstat(lock).then(Boolean, () => false);
  await symlink('its-old-name-4242', lock);
  await prepareProfile(folder, 'de');
  expect(await isLocked()).toBe(false);

  // Cut at its last hyphen, the owner is this computer's name, so the lock stays.
  await symlink(`${hostname()}-4242`, lock);
  await prepareProfile(folder, 'de');
  expect(await isLocked()).toBe(true);
});

test('windows open where the last one stood', async ({ folder }) => {
  const file = join(folder, 'Default', 'Preferences');
  const places = async () => JSON.parse(await readFile(file, 'utf8')).browser.app_window_placement;
  await prepareProfile(folder, 'de');
  expect((await places())['velmora.localhost_/'].left).toBe(80);
  const last = { left: 300, top: 150 };
  // Only the nested place is given, and no flat one; preparing copies it, so `left` is 300 rather
  // than the default 80.
  const written = {
    kept: 1,
    spellcheck: { dictionaries: [] },
    browser: { app_window_placement: { velmora: { 'localhost_/': last } } },
  };
  await writeFile(file, JSON.stringify(written));
  await prepareProfile(folder, 'de');
  expect((await places())['velmora.localhost_/']).toEqual(last);
  expect(JSON.parse(await readFile(file, 'utf8'))).toMatchObject({ kept: 1, spellcheck: { dictionaries: ['de'] } });
});
