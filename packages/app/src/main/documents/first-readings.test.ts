/*
 * Plays the other program that writes over a presentation's files, and asks FirstReadings whether
 * it knew the newest one. Real files in a temporary folder are made to stand first, since knew
 * compares what happens later with the file that stand remembered. Then come readings,
 * replacements, a git checkout or a jump of the clock, and knew is asked at the end. The last test
 * takes the way of a cloud drive, where no file is remembered at all.
 */
import { execFileSync } from 'node:child_process';
import { mkdtemp, readFile, rename, rm, utimes, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { readFileBytes } from '@velmora/storage/files/file-bytes';
import { afterEach, expect, test, vi } from 'vitest';
import { FirstReadings } from './first-readings.ts';

afterEach(() => void vi.restoreAllMocks());

const read = (path: string) => readFile(path);
/**
 * The rename puts a new file at the path, while a descriptor that is held still shows the old one,
 * now without a name.
 */
const replace = (path: string) => writeFile(`${path}~`, 'new').then(() => rename(`${path}~`, path));
const saveOver = (path: string, readings: FirstReadings) => replace(path).then(() => readings.savedOver());
/**
 * Eleven seconds ahead is past the ten after which a file counts as read where readings aren't
 * noted. Here they are noted, so the wait alone must not count.
 */
const later = () => void vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 11_000);

test.runIf(process.platform === 'linux').each([
  ['reads and replaces it', [read, replace], true],
  ['reads and overwrites it', [read, (path: string) => writeFile(path, 'new')], true],
  ['takes its time', [read, () => wait(400), replace], true],
  ['writes it without a look', [replace], false],
  ['writes it when only we have read it', [(path: string) => readFileBytes(path), replace], false],
  ['writes it twice', [read, replace, () => wait(80), replace], true],
  ['writes an old copy over what a colleague has just saved', [read, saveOver, () => wait(80), replace], false],
  ['writes an old copy of a file that has stood for long', [later, replace], false],
])('another program that %s knew the newest file: %#', async (_, steps, known) => {
  const folder = await mkdtemp(join(tmpdir(), 'readings-'));
  const [jsonPath, markdownPath] = [join(folder, 'json'), join(folder, 'markdown')];
  const readings = new FirstReadings(async () => false);
  // The second round replaces the files of the first. Reading the old file just before moves its
  // access time past its change time, which is how stand learns, on leaving it, that this drive
  // notes readings.
  for (const text of ['old', 'saved']) {
    for (const path of [jsonPath, markdownPath]) {
      await writeFile(`${path}~`, text);
      if (text === 'saved') await read(path); // as a save does
      await rename(`${path}~`, path);
    }
    await wait(20); // file times pass in steps
    await readings.stand(folder, { jsonPath, markdownPath });
  }
  for (const step of steps) await step(markdownPath, readings);
  // No step touches the json file, so its answer shows that a reading of one member isn't taken
  // for the other.
  expect([readings.knew('markdown'), readings.knew('json')]).toEqual([known, false]);
  readings.close();
  await rm(folder, { recursive: true });
});

test('whoever checks a file out with git wants all of it, though git reads nothing', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'readings-'));
  const [jsonPath, markdownPath] = [join(folder, 'json'), join(folder, 'markdown')];
  const git = (...words: readonly string[]) => execFileSync('git', ['-C', folder, ...words]);
  for (const path of [jsonPath, markdownPath]) await writeFile(path, 'old');
  git('init', '--quiet');
  git('add', '.');
  // The index holds 'old' and the folder now says 'new', so the checkout below has something to
  // write.
  for (const path of [jsonPath, markdownPath]) await replace(path);
  const readings = new FirstReadings(async () => false);
  await readings.stand(folder, { jsonPath, markdownPath });
  git('checkout', '--', 'markdown');
  await replace(jsonPath);
  expect(readings.knew('markdown')).toBe(true);
  expect(readings.knew('json')).toBe(false);
  expect([readings.isCheckedOut('markdown'), readings.isCheckedOut('json')]).toEqual([true, false]);

  const lock = join(folder, '.git', 'index.lock');
  await writeFile(lock, '');
  expect(readings.knew('json')).toBe(true); // git is still at work
  await utimes(lock, 0, 0); // a git that crashed has left it
  expect(readings.knew('json')).toBe(false);
  readings.close();
  await rm(folder, { recursive: true });
});

test('what a cloud drive brings into its folders may be made from any file', async () => {
  const readings = new FirstReadings(async () => true);
  // The callback answers true, so stand returns before it looks at either path.
  await readings.stand(tmpdir(), { jsonPath: import.meta.filename, markdownPath: import.meta.filename });
  later();
  expect(readings.areDelivered).toBe(true);
  readings.close();
});
