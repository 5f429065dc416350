/*
 * Checks where a new presentation may be made, and which existing ones are refused because they
 * lie inside another. Each test lays out entries in its own scratch folder with `write`, then
 * passes paths below it to the functions. The files are empty, so the answers rest on names, kinds
 * of entries and nesting, never on content. System folders come from a stub instead of the
 * machine.
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { checkPresentationLocation, refuseMisplacedPresentation } from './location.ts';

/**
 * A path that ends in a slash becomes an empty folder, any other an empty file. Folders above it
 * are made first.
 */
function write(folder: string, ...paths: readonly string[]): void {
  for (const path of paths) {
    mkdirSync(dirname(join(folder, path)), { recursive: true });
    if (path.endsWith('/')) mkdirSync(join(folder, path));
    else writeFileSync(join(folder, path), '');
  }
}

const pair = (folder: string) => [`${folder}/presentation.velc`, `${folder}/slides.md`];

/**
 * Knows no system folder, so that a refusal can't come from one.
 */
const nowhere = { systemFolderOf: () => undefined };

// The third value is the path that the refusal must name, and undefined means that the place is
// free. A cloud placeholder is expected under the name of the file it stands for.
test.for<[string, readonly string[], string | undefined]>([
  ['nothing', [], undefined],
  ['an empty folder', ['Talk/'], undefined],
  ['a folder of notes', ['Talk/notes.md', 'Talk/old/a.png'], undefined],
  ['a file', ['Talk'], 'Talk'],
  ['half a presentation', ['Talk/slides.md'], 'Talk/slides.md'],
  ['a presentation that is with a cloud drive', ['Talk/.presentation.velc.icloud'], 'Talk/presentation.velc'],
  ['a folder of media', ['Talk/Media/a.png'], 'Talk/Media'],
  ['a presentation further down', pair('Talk/2026/May'), 'Talk/2026/May/presentation.velc'],
])('%s stands at the new path', async ([, paths, taken], { folder }) => {
  write(folder, ...paths);
  const { refusal, standing } = await checkPresentationLocation(folder, 'Talk', nowhere);
  if (taken === undefined) {
    // Only the first case has no paths, and there `standing` must be false: nothing is at the new
    // path yet. toEqual treats an undefined `refusal` as a missing one.
    expect({ refusal, standing }).toEqual({ standing: paths.length > 0 });
  } else {
    // A file at the path itself is told relative to its parent, anything else relative to Talk:
    // the deepest case gives the name '2026/May/presentation.velc'.
    const inside = taken === 'Talk' ? folder : join(folder, 'Talk');
    const values = { name: relative(inside, join(folder, taken)), folder: inside };
    expect({ refusal, standing }).toEqual({ refusal: { code: 'file.exists-in', values }, standing: false });
  }
});

test('no folder that the system needs becomes a presentation', async ({ folder }) => {
  write(folder, 'Talk/Downloads/');
  // Talk is refused for what lies below it. The other kinds point to a path that doesn't exist,
  // which the check must bear.
  const systemFolderOf = (kind: string) => join(folder, kind === 'downloads' ? 'Talk/Downloads' : 'gone');
  const { refusal } = await checkPresentationLocation(folder, 'Talk', { systemFolderOf });
  expect(refusal?.code).toBe('file.exists-in');
});

test('the location must be a folder outside all presentations', async ({ folder }) => {
  write(folder, 'file', ...pair('Talk'), 'Talk/media/deep/');
  const check = (location: string) => checkPresentationLocation(join(folder, location), 'New', nowhere);
  const presentation = 'Talk';
  expect((await check('Talk/media/deep')).refusal).toEqual({
    code: 'file.inside-presentation',
    values: { presentation },
  });
  expect((await check('file')).refusal?.code).toBe('file.location-not-folder');
  // These are 200 characters but 400 bytes in UTF-8: the limit counts bytes.
  const long = await checkPresentationLocation(folder, 'é'.repeat(200), nowhere);
  expect(long.refusal?.code).toBe('file.name-too-long');
  // A missing location isn't answered with a refusal; the error of the file system comes through.
  await expect(check('gone')).rejects.toThrow('ENOENT');
});

test('a presentation that belongs to another one is not opened by itself', async ({ folder }) => {
  const version = 'Talk/versions/2026-03-01T09.15.00Z-0';
  write(folder, ...pair('Talk'), ...pair('Talk/media/Inner'), ...pair(version), ...pair('Rest/versions/x'));
  const open = (path: string) => refuseMisplacedPresentation(join(folder, path));
  await expect(open(version)).rejects.toMatchObject({
    authorMessage: { code: 'file.saved-version', values: { presentation: 'Talk' } },
  });
  await expect(open('Talk/media/Inner')).rejects.toMatchObject({
    authorMessage: { code: 'file.nested-presentation', values: { presentation: 'Inner', outer: 'Talk' } },
  });
  // These open without an error: the outer presentation, a plain folder inside it, a presentation
  // below a Rest that is none itself, and a missing path.
  for (const path of ['Talk', 'Talk/media', 'Rest/versions/x', 'gone']) await open(path);
});
