/*
 * Tries the checks on output places against real folders and links in a scratch folder. The first
 * test builds one presentation and sends names through a single helper, expecting either the full
 * path back or the words of the refusal. The second hands over its own environment, so that the
 * state folder is one the test has made.
 */
import { mkdir, symlink, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { outsidePresentation, outsideState } from './output-places.ts';
import { PRIVATE_STATE_ENV } from './state-folder.ts';

test('an output goes to a new place outside every presentation, also by way of a link', async ({ folder }) => {
  const talk = join(folder, 'Talk');
  await mkdir(join(talk, 'media'), { recursive: true });
  await writeFile(join(talk, 'presentation.velc'), '{}');
  // Seen by its own name, a path through this link has no presentation around it; only its real
  // path does.
  await symlink(join(talk, 'media'), join(folder, 'link'));
  await mkdir(join(folder, 'empty'));
  const place = (name: string, kind: 'file' | 'folder') => outsidePresentation(join(folder, name), kind);

  expect(await place('new.png', 'file')).toBe(join(folder, 'new.png'));
  expect(await place('empty', 'folder')).toBe(join(folder, 'empty'));
  const inside = `is inside the presentation at ${talk}; name a`;
  await expect(place('Talk/media/new.png', 'file')).rejects.toThrow(`${inside} file outside it`);
  await expect(place('link/new.png', 'file')).rejects.toThrow(inside);
  // Neither `new` nor `pictures` exists, yet the link before them must still be seen through.
  await expect(place('link/new/pictures', 'folder')).rejects.toThrow(`${inside} folder outside it`);
  await expect(place('empty', 'file')).rejects.toThrow('already exists; name a new file');
  await expect(place('none/new.png', 'file')).rejects.toThrow(`There is no folder ${join(folder, 'none')}`);
  await expect(place('x'.repeat(300), 'file')).rejects.toThrow('is too long; choose a shorter one');
  // An empty name joins to the scratch folder itself, which already holds `Talk`.
  await expect(place('', 'folder')).rejects.toThrow('is not an empty folder; name a new or empty one');
});

test('nothing that a request writes lands beside the application’s settings', async ({ folder }) => {
  await mkdir(join(folder, 'state'));
  await symlink(join(folder, 'state'), join(folder, 'link'));
  const environment = { [PRIVATE_STATE_ENV]: join(folder, 'state') };
  await expect(outsideState(join(folder, 'link', 'settings.json'), environment)).rejects.toThrow('keeps its settings');
  // Passes by not throwing.
  await outsideState(join(folder, 'other', 'settings.json'), environment);
});
