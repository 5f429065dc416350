import { lstat, symlink } from 'node:fs/promises';
import { hostname } from 'node:os';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { prepareProfile } from './profile.ts';

test('a computer that got another name may use its profile again', async ({ folder }) => {
  const lock = join(folder, 'SingletonLock');
  const isLocked = () => lstat(lock).then(Boolean, () => false);
  await symlink('its-old-name-4242', lock);
  await prepareProfile(folder);
  expect(await isLocked()).toBe(false);

  await symlink(`${hostname()}-4242`, lock);
  await prepareProfile(folder);
  expect(await isLocked()).toBe(true);
});
