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
const replace = (path: string) => writeFile(`${path}~`, 'new').then(() => rename(`${path}~`, path));
const later = () => void vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 11_000);

test.runIf(process.platform === 'linux').each([
  ['reads and replaces it', [read, replace], 'surely'],
  ['reads and overwrites it', [read, (path: string) => writeFile(path, 'new')], 'surely'],
  ['writes it without a look', [replace], 'no'],
  ['writes it when only we have read it', [readFileBytes, replace], 'no'],
  ['writes an old copy over what a colleague has just saved', [read, replace, () => wait(80), replace], 'no'],
  ['takes its time', [read, () => wait(400), replace], 'perhaps'],
  ['takes its time, after the file has stood for long', [read, () => wait(400), later, replace], 'probably'],
  ['writes an old copy of a file that has stood for long', [later, replace], 'no'],
])('another program that %s knew the newest file: %#', async (_, steps, known) => {
  const folder = await mkdtemp(join(tmpdir(), 'readings-'));
  const [jsonPath, markdownPath] = [join(folder, 'json'), join(folder, 'markdown')];
  const readings = new FirstReadings(async () => false);
  for (const text of ['old', 'saved']) {
    for (const path of [jsonPath, markdownPath]) {
      await writeFile(`${path}~`, text);
      if (text === 'saved') await read(path); // as a save does
      await rename(`${path}~`, path);
    }
    await wait(20); // file times pass in steps
    await readings.stand(folder, { jsonPath, markdownPath });
  }
  for (const step of steps) await step(markdownPath);
  expect([readings.knew('markdown'), readings.knew('json')]).toEqual([known, 'no']);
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
  for (const path of [jsonPath, markdownPath]) await replace(path);
  const readings = new FirstReadings(async () => false);
  await readings.stand(folder, { jsonPath, markdownPath });
  git('checkout', '--', 'markdown');
  await replace(jsonPath);
  expect(readings.knew('markdown')).toBe('surely');
  expect(readings.knew('json')).not.toBe('surely');
  expect([readings.isCheckedOut('markdown'), readings.isCheckedOut('json')]).toEqual([true, false]);

  const lock = join(folder, '.git', 'index.lock');
  await writeFile(lock, '');
  expect(readings.knew('json')).toBe('surely'); // git is still at work
  await utimes(lock, 0, 0); // a git that crashed has left it
  expect(readings.knew('json')).not.toBe('surely');
  readings.close();
  await rm(folder, { recursive: true });
});

test('what a cloud drive brings into its folders may be made from any file', async () => {
  const readings = new FirstReadings(async () => true);
  await readings.stand(tmpdir(), { jsonPath: import.meta.filename, markdownPath: import.meta.filename });
  later();
  expect(readings.knew('json')).toBe('delivered');
  readings.close();
});
