/*
 * Checks that a pair read hands back the JSON and Markdown members only when nothing touched them
 * in between. Each of the reading tests writes a small pair into its scratch folder and reads it
 * through the real file system. Where a change must fall inside an attempt, a wrapper triggers it
 * right after the Markdown bytes are read, so the second statuses or the journal check see it. The
 * last test needs no files, since it only turns errors into named ones.
 */
import { appendFileSync, existsSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { authorMessageOf } from '@velmora/core/messages/author-message';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { storeFileSystem } from './file-system.ts';
import { pairReadError, readPairStably, readPairStablySync } from './pair-reads.ts';
import type { PresentationStorePaths, StoreFileSystem } from './types.ts';

function pairIn(folder: string) {
  const paths = { root: folder, json: join(folder, 'presentation.velc'), markdown: join(folder, 'slides.md') };
  writeFileSync(paths.json, 'json');
  writeFileSync(paths.markdown, 'slides');
  // The cast leaves out the workspace fields; reading a pair uses only these three paths.
  return paths as PresentationStorePaths;
}

/** Something happens each time after the Markdown member was read. */
function disturbed(paths: PresentationStorePaths, happens: () => void): StoreFileSystem {
  return {
    ...storeFileSystem,
    async readFile(path) {
      const bytes = await storeFileSystem.readFile(path);
      if (path === paths.markdown) happens();
      return bytes;
    },
  };
}

test('both members belong to one moment', async ({ folder }) => {
  const paths = pairIn(folder);
  let times = 2;
  const { json, markdown } = await readPairStably(
    disturbed(paths, () => {
      // Two attempts are disturbed, writing "json 1" and then "json 0"; from the third on the
      // files rest, so the texts ending in 0 are the ones returned.
      if (times-- <= 0) return;
      writeFileSync(paths.json, `json ${times}`);
      writeFileSync(paths.markdown, `more slides ${times}`);
    }),
    paths,
  );
  const texts = [json, markdown].map((member) => 'bytes' in member && String(member.bytes.whole));
  expect(texts).toEqual(['json 0', 'more slides 0']);
});

test('a member that is renamed away is waited for, and one that never rests is refused', async ({ folder }) => {
  const paths = pairIn(folder);
  renameSync(paths.markdown, `${paths.markdown}~`);
  // Both statuses are absent and so agree, which the synchronous reader takes as an answer without
  // waiting.
  expect(readPairStablySync(storeFileSystem, paths).markdown.status).toBe('missing');
  const reading = readPairStably(storeFileSystem, paths);
  setTimeout(() => renameSync(`${paths.markdown}~`, paths.markdown), 20);
  expect((await reading).markdown.status).toBe('present');

  // Every attempt leaves the file one byte longer than its first status said, so all six fail.
  const restless = disturbed(paths, () => appendFileSync(paths.markdown, '!'));
  await expect(readPairStably(restless, paths)).rejects.toThrow(
    'Presentation pair changed repeatedly while it was being read',
  );
});

test('a reader passes over a save that begins and ends meanwhile', async ({ folder }) => {
  const paths = pairIn(folder);
  const journal = join(folder, 'journal');
  const recoveries: boolean[] = [];
  let isFirst = true;
  const files = disturbed(paths, () => {
    // A journal after every read would spoil every attempt, and the call would throw.
    if (isFirst) writeFileSync(journal, '');
    isFirst = false;
  });
  await readPairStably(
    files,
    paths,
    {},
    {
      recover: async () => {
        recoveries.push(existsSync(journal));
        if (existsSync(journal)) renameSync(journal, `${journal}.done`);
      },
      isSaving: async () => existsSync(journal),
    },
  );
  // Freshly written files may need further attempts until their times settle, so only the first
  // two recoveries are certain.
  expect(recoveries.slice(0, 2)).toEqual([false, true]);
});

test('a failure names the member, and keeps the system’s code', () => {
  const paths = { json: '/talk/presentation.velc', markdown: '/talk/slides.md' } as PresentationStorePaths;
  // The message holds no path, so the member is found only by resolving `path`, which drops the
  // "./".
  const failure = Object.assign(new Error('EACCES: no'), { code: 'EACCES', path: '/talk/./slides.md' });
  const named = pairReadError(paths, failure);
  expect(authorMessageOf(named)).toEqual({ code: 'file.read-failed', values: { file: 'slides.md' } });
  expect(named).toMatchObject({ code: 'EACCES', cause: failure });
  expect(authorMessageOf(pairReadError(paths, new Error('no')))).toEqual({
    code: 'file.pair-read-failed',
    values: { file: 'presentation.velc' },
  });
});
