/*
 * Checks the ways a finished file reaches its name: replacing what is there, or refusing to.
 * Content goes to a staged file in the same folder first, so many tests end by listing the folder:
 * a leftover staged file would show up there. Failures are provoked through the hooks that callers
 * can pass, namely the content writer, the placing step, the admission and the abort signal.
 */
import { existsSync, renameSync } from 'node:fs';
import { readdir, readFile, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import {
  publishFileAtOnce,
  publishFileByClaim,
  replaceFile,
  writeFileDurably,
  writeFileExclusive,
  writeOutputFile,
} from './durable-writes.ts';

test('a file is replaced whole, with the rights asked for', async ({ folder }) => {
  const path = join(folder, 'a.txt');
  await writeFile(path, 'a much longer old text');
  await writeFileDurably(path, 'über', { mode: 0o666 });
  expect(await readFile(path, 'utf8')).toBe('über');
  // With a common mask of 022, opening the file alone would give 0o644; the chmod on the open file
  // brings the missing bits back.
  expect((await stat(path)).mode & 0o777).toBe(0o666); // whatever the process's mask takes away
  expect(await readdir(folder)).toEqual(['a.txt']);
});

test('a failure while writing or placing leaves the old file alone, and nothing beside it', async ({ folder }) => {
  const path = join(folder, 'a.txt');
  await writeFile(path, 'old');
  // Serves as content and as placing step. In the first role it fails inside writeFileExclusive,
  // which removes the staged file itself; in the second the staged file is complete, and
  // writeFileDurably has to remove it.
  const failing = async () => Promise.reject(new Error('no room'));
  await expect(writeFileDurably(path, failing)).rejects.toThrow('no room');
  await expect(writeFileDurably(path, 'new', { place: failing })).rejects.toThrow('no room');
  expect(await readFile(path, 'utf8')).toBe('old');
  expect(await readdir(folder)).toEqual(['a.txt']);
});

test('a new file that fails is gone, one that stood before stays', async ({ folder }) => {
  const path = join(folder, 'a.txt');
  await expect(writeFileExclusive(path, async () => Promise.reject(new Error('no room')))).rejects.toThrow('no room');
  await writeFileExclusive(path, 'first', 0o600); // a failure that left its file behind would refuse this one
  // Opening fails before the part that cleans up, so the file of the earlier call isn't deleted.
  await expect(writeFileExclusive(path, 'second')).rejects.toMatchObject({ code: 'EEXIST' });
  expect(await readFile(path, 'utf8')).toBe('first');
});

test('an output file replaces another one only where it may, and comes only while it is wanted', async ({ folder }) => {
  const path = join(folder, 'a.png');
  const [first, second] = [Buffer.from('first'), Buffer.from('second')];
  await writeOutputFile(path, first, { newFile: true });
  await expect(writeOutputFile(path, second, { newFile: true })).rejects.toMatchObject({ code: 'EEXIST' });
  const signal = AbortSignal.abort(new Error('canceled'));
  // The admission runs once the staged file is written and before the rename, so a refusal costs
  // only the staged file.
  await expect(writeOutputFile(path, second, { admit: () => signal.throwIfAborted() })).rejects.toThrow('canceled');
  expect(await readFile(path, 'utf8')).toBe('first');
  await writeOutputFile(path, second);
  expect(await readFile(path, 'utf8')).toBe('second');
  expect(await readdir(folder)).toEqual(['a.png']);
});

test('a file moves only while it is admitted', async ({ folder }) => {
  const [from, to] = [join(folder, 'from'), join(folder, 'to')];
  await writeFile(from, 'new');
  // A refused admission is an answer, not a failure: the result is false. An aborted signal,
  // below, rejects instead.
  expect(await replaceFile(from, to, { admit: async () => false })).toBe(false);
  expect(await readdir(folder)).toEqual(['from']);
  await expect(replaceFile(from, to, { signal: AbortSignal.abort(new Error('stop')) })).rejects.toThrow('stop');
  expect(await replaceFile(from, to, { admit: async () => true })).toBe(true);
});

test.for([publishFileByClaim, publishFileAtOnce])(
  '%o takes no name that somebody else has',
  async (publish, { folder }) => {
    const [staged, target] = [join(folder, 'staged'), join(folder, 'target')];
    await writeFile(staged, 'ours');
    await writeFile(target, 'theirs');
    // One refuses when it claims the name, the other when it makes the link. EEXIST isn't among
    // the codes that make the link version fall back to a claim.
    await expect(publish(staged, target)).rejects.toMatchObject({ code: 'EEXIST' });
    expect([await readFile(staged, 'utf8'), await readFile(target, 'utf8')]).toEqual(['ours', 'theirs']);

    const free = join(folder, 'free');
    await publish(staged, free);
    expect(await readFile(free, 'utf8')).toBe('ours');
  },
);

test('a claim that another program replaces is theirs', async ({ folder }) => {
  const path = (name: string) => join(folder, name);
  await writeFile(path('staged'), 'ours');
  await writeFile(path('other'), 'theirs');
  // Stands in for a signal because it is asked at two known moments. Before the claim the target
  // doesn't exist, so nothing happens; after it, the other file is renamed over the claim. The
  // identity check that follows then finds a different file and refuses the move.
  const signal = {
    // Asked when the name is claimed and the file about to move.
    throwIfAborted: () => existsSync(path('target')) && renameSync(path('other'), path('target')),
  } as unknown as AbortSignal;
  await expect(publishFileByClaim(path('staged'), path('target'), { signal })).rejects.toThrow(
    'target was taken while it was claimed',
  );
  // The cleanup compares identities again before it unlinks, so it leaves a file that isn't the
  // claim.
  expect(await readFile(path('target'), 'utf8')).toBe('theirs');
});
