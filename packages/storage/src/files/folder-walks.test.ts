/*
 * Builds a small presentation with an accented folder, a cloud placeholder and a link, then looks
 * up paths in it by listings, by walking and by real path. Together the cases fix how other
 * spellings, links and missing entries are answered.
 */
import { mkdirSync, readdirSync, symlinkSync, writeFileSync } from 'node:fs';
import { lstat } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { realPathToBe } from './folder-paths.ts';
import { containedFolder, findListedFile, walkContainedPath } from './folder-walks.ts';

function makePresentation(folder: string): void {
  mkdirSync(join(folder, 'media/Café'), { recursive: true });
  writeFileSync(join(folder, 'media/Café/Photo.png'), '');
  writeFileSync(join(folder, 'media/.away.png.icloud'), '');
  // The target is relative to the link's own folder, so it leads to media/Café.
  symlinkSync('Café', join(folder, 'media/linked'));
}

// The second path differs in capitals as well as accents, which is why `listed` is given. The link
// yields "other" because its listing entry is no directory, even though a file could be reached
// through it.
test.for([
  ['media/Café/Photo.png', { kind: 'file', file: 'media/Café/Photo.png' }],
  ['media/cafe\u0301/photo.PNG', { kind: 'file', file: 'media/Café/Photo.png', listed: 'media/Café/Photo.png' }],
  ['media/away.png', { kind: 'away' }],
  ['media/gone.png', { kind: 'missing' }],
  ['gone/away.png', { kind: 'missing' }],
  ['media/Café', { kind: 'other' }],
  ['media/linked/Photo.png', { kind: 'other' }],
] as const)('the file %s is found by listings', async ([path, found], { folder }) => {
  makePresentation(folder);
  expect(await findListedFile(folder, path)).toEqual(found);
});

test('a walk ends at the first thing that is no folder', async ({ folder }) => {
  makePresentation(folder);
  const walk = async (path: string) => {
    const end = await walkContainedPath(folder, path, (each) => lstat(each, { bigint: true }));
    const stats = 'stats' in end ? end.stats : undefined;
    return [end.path.slice(folder.length), end.leaf, stats?.isFile(), stats?.isSymbolicLink()];
  };
  // Where the disk doesn't know the typed name, the folder's listing supplies its own spelling.
  expect(await walk('media/café/photo.png')).toEqual(['/media/Café/Photo.png', true, true, false]);
  expect(await walk('media/linked/Photo.png')).toEqual(['/media/linked', false, false, true]);
  // The walk stops at the first missing segment, with an error in place of a status.
  expect(await walk('media/gone/a.png')).toEqual(['/media/gone', false, undefined, undefined]);
});

test('a folder of the presentation is reached without links, and made where it may be', async ({ folder }) => {
  makePresentation(folder);
  expect(await containedFolder(folder, '.')).toBe(folder);
  // Without `create` a missing folder is no error, and nothing is made.
  expect(await containedFolder(folder, 'media/new/deep')).toBeUndefined();
  expect(await containedFolder(folder, 'media/new/deep', { create: true })).toBe(join(folder, 'media/new/deep'));
  expect(readdirSync(join(folder, 'media/new'))).toEqual(['deep']);
  // The path's form is checked before the first segment is looked at, so `create` makes nothing
  // here.
  await expect(containedFolder(folder, 'media/../x', { create: true })).rejects.toThrow(
    '"media/../x" is not a folder inside the presentation',
  );
  await expect(containedFolder(folder, 'media/linked')).rejects.toThrow(
    'Folder "media/linked" traverses a symbolic link or non-directory segment',
  );
});

test('the real path of what is still to be made follows links that lead to nothing yet', async ({ folder }) => {
  makePresentation(folder);
  symlinkSync('Café/new', join(folder, 'media/dangling'));
  // The nearest existing ancestor, media/linked, is resolved to media/Café, and the missing a/b is
  // added to it again.
  expect(await realPathToBe(join(folder, 'media/linked/a/b'))).toBe(join(folder, 'media/Café/a/b'));
  expect(await realPathToBe(join(folder, 'media/dangling/a'))).toBe(join(folder, 'media/Café/new/a'));
  // Resolving the target by spelling drops "gone/..", which leads back to the link itself. The
  // limit of 40 links ends this, and the last ENOENT is thrown.
  symlinkSync('gone/../circle', join(folder, 'circle'));
  await expect(realPathToBe(join(folder, 'circle'))).rejects.toThrow('ENOENT');
});
