/*
 * Stages copies of a presentation and publishes them on the real file system, in a temporary home
 * that is built anew for each test. The snapshot is disposed of before the home is listed, so the
 * listing shows whatever publishing itself left behind.
 */
import { cp, mkdir, mkdtemp, readdir, readFile, realpath, rm, symlink, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type CopySource, publishSaveCopy, stageSaveCopy } from './save-copy.ts';

const FIXTURE = new URL('../../../../core/fixtures/first-presentation/', import.meta.url);
let home: string;
let root: string;

beforeEach(async () => {
  home = await realpath(await mkdtemp(join(tmpdir(), 'copy-')));
  root = join(home, 'talk');
  await cp(FIXTURE, root, { recursive: true });
  await mkdir(join(root, 'media'));
  await writeFile(join(root, 'media', 'a.png'), 'picture');
  // Leads out of the presentation: if links were followed or copied, `media/link` would turn up in
  // the listing.
  await symlink('/etc', join(root, 'media', 'link'));
  await writeFile(join(root, 'notes.txt'), 'not a part of it');
});
afterEach(() => rm(home, { recursive: true, force: true }));

/**
 * Since `root` is given, only the theme's `edits` are written, over what came from the folder;
 * `files` counts when `root` is null.
 */
async function source(): Promise<CopySource> {
  const text = (name: string) => readFile(join(root, name), 'utf8');
  return {
    pair: { jsonText: await text('presentation.velc'), markdownText: await text('slides.md') },
    root,
    theme: { files: new Map(), edits: [{ path: 'themes/plain/layout.json', beforeText: null, text: 'edited' }] },
  };
}

test('a copy holds what belongs to the presentation and nothing else', async () => {
  const snapshot = await stageSaveCopy(await source(), home);
  const copy = await publishSaveCopy(join(home, 'copy'), snapshot);
  await snapshot.dispose();
  expect((await readdir(copy, { recursive: true })).sort()).toEqual([
    'media',
    'media/a.png',
    'presentation.velc',
    'slides.md',
    'themes',
    'themes/plain',
    'themes/plain/layout.json',
  ]);
  // Staging and publishing both put temporary folders in here, and neither may remain.
  expect((await readdir(home)).sort()).toEqual(['copy', 'talk']);
});

// The target exists, its parent doesn't, or its parent is the presentation itself.
test.each([
  ['talk', /can’t replace/],
  ['none/copy', /doesn’t exist/],
  ['talk/copy', /talk/],
])('no copy is made at %s', async (place, reason) => {
  const snapshot = await stageSaveCopy(await source(), home);
  await expect(publishSaveCopy(join(home, place), snapshot)).rejects.toThrow(reason);
  await snapshot.dispose();
  expect(await readdir(home)).toEqual(['talk']);
  expect(await readdir(root)).not.toContain('copy');
});
