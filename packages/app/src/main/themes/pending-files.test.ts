/*
 * Takes pending theme edits through their life: they are recorded, brought together with changed
 * files on disk, and saved. The steps share one collection and build on each other, so their order
 * matters.
 */
import { expect, test } from 'vitest';
import { PendingThemeFiles, UNPLACED } from './pending-files.ts';

test('edits follow what other programs make of the files', () => {
  const files = new PendingThemeFiles();
  expect(files.digest).toBeUndefined();
  for (const path of ['title.json', 'gone.json', 'master.json', 'away.json']) files.record(path, 'old', `${path} new`);
  // The base stays `old`, as the first edit set it.
  files.record('title.json', 'title.json new', 'newer');
  const disk = new Map<string, string | null | typeof UNPLACED>([
    ['title.json', 'other'],
    ['gone.json', null],
    ['master.json', 'old'],
    ['away.json', UNPLACED],
  ]);
  files.meet(
    (path) => disk.get(path)!,
    ({ text }, now) => `${now} ${text}`,
  );
  expect(files.entries).toEqual([
    { path: 'away.json', base: 'old', text: 'away.json new' },
    { path: 'master.json', base: 'old', text: 'master.json new' },
    { path: 'title.json', base: 'other', text: 'other newer' },
  ]);

  // Kept from before the next edit, so `saved` must leave `master.json` pending.
  const written = files.entries;
  files.record('master.json', 'ignored', 'newest');
  files.saved(written);
  expect(files.entries).toEqual([{ path: 'master.json', base: 'old', text: 'newest' }]);
  // Back at its base text, the file has nothing left to write.
  files.record('master.json', 'ignored', 'old');
  expect(files.size).toBe(0);
});
