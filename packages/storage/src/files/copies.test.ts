import { copyFileSync, lstatSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { rename, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { copyFileDurably, removeOwnCopies } from './copies.ts';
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
