import { randomBytes } from 'node:crypto';
import { copyFileSync, lstatSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { open, rename, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { copyBetweenHandles, copyFileDurably, removeOwnCopies } from './copies.ts';
import { sha256 } from './digests.ts';

test('a durable copy replaces its destination only when it holds what was expected', async ({ folder }) => {
  const [source, copy] = [join(folder, 'photo.png'), join(folder, 'media/deep/photo.png')];
  writeFileSync(source, 'new');
  await copyFileDurably(source, copy, sha256('new'), { mode: 0o644 });
  expect(readFileSync(copy, 'utf8')).toBe('new');
  expect((await stat(copy)).mode & 0o777).toBe(0o644);

  writeFileSync(source, 'newer');
  await expect(copyFileDurably(source, copy, sha256('new'))).rejects.toThrow(
    '“photo.png” changed while it was being copied.',
  );
  expect(readFileSync(copy, 'utf8')).toBe('new');
  expect(readdirSync(join(folder, 'media/deep'))).toEqual(['photo.png']);
});

test('copies are taken back unless somebody changed or replaced them', async ({ folder }) => {
  const copies = ['own', 'rewritten', 'replaced', 'gone'].map((name) => {
    const file = join(folder, name);
    writeFileSync(file, 'same');
    return { file, identity: lstatSync(file, { bigint: true }), sha256: sha256('same') };
  });
  writeFileSync(copies[1]!.file, 'Same');
  copyFileSync(copies[2]!.file, join(folder, 'new'));
  await rename(join(folder, 'new'), copies[2]!.file);
  await rename(copies[3]!.file, join(folder, 'elsewhere'));
  await removeOwnCopies(copies);
  expect(readdirSync(folder)).toEqual(['elsewhere', 'replaced', 'rewritten']);
});

test('an open file is copied in chunks, in part, or until the author stops it', async ({ folder }) => {
  const bytes = randomBytes(2 ** 21 + 17);
  writeFileSync(join(folder, 'from'), bytes);
  const from = await open(join(folder, 'from'));
  const copied = async (options?: Parameters<typeof copyBetweenHandles>[2]) => {
    const to = await open(join(folder, 'to'), 'w+');
    await copyBetweenHandles(from, to, options).finally(() => to.close());
    return readFileSync(join(folder, 'to'));
  };
  expect(bytes.equals(await copied())).toBe(true);
  expect(bytes.subarray(0, 9).equals(await copied({ length: 9 }))).toBe(true);
  await expect(copied({ signal: AbortSignal.abort(new Error('stop')) })).rejects.toThrow('stop');
  await from.close();
});
