/*
 * Checks which media files and themes are reported for saved versions, and counts calls of the
 * reader to show when a kept result is used again.
 */
import { rmSync, writeFileSync } from 'node:fs';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { readVersions, saveVersion } from './saved-versions.ts';
import { versionFileUses, VersionUses } from './version-uses.ts';

test('what versions need is told by their numbers, and read once', async ({ folder }) => {
  const read: string[] = [];
  // A simple reader: the JSON text is a list of paths, the slides text is the theme, and `broken`
  // stands for a pair with an error.
  const uses = new VersionUses(({ jsonText, markdownText }) => {
    read.push(jsonText);
    return markdownText === 'broken' ? null : { files: jsonText.split(' '), theme: markdownText };
  });
  const save = (presentation: string, slides: string) => saveVersion(folder, { presentation, slides });
  // Both spellings fold to one key, so version 1 is listed once under it.
  await save('media/A.png media/a.png', 'basic');
  await save('media/a.png media/b.png', 'dark');

  const expected = {
    used: new Map([
      ['media/a.png', [1, 2]],
      ['media/b.png', [2]],
    ]),
    themes: new Map([
      ['basic', [1]],
      ['dark', [2]],
    ]),
    complete: true,
  };
  expect(await versionFileUses(folder, uses)).toEqual(expected);
  expect(await versionFileUses(folder, uses)).toEqual(expected);
  expect(read).toHaveLength(2);

  const { versions } = await readVersions(folder);
  writeFileSync(versions[0]!.markdownPath, 'broken');
  expect(await versionFileUses(folder, uses)).toMatchObject({ complete: false, themes: new Map([['basic', [1]]]) });
  rmSync(versions[0]!.markdownPath);
  expect(await versionFileUses(folder, uses)).toMatchObject({ complete: false });
  // Only the changed slides caused a third read; without them the version is listed as unreadable
  // and never reaches the reader.
  expect(read).toHaveLength(3);
});
