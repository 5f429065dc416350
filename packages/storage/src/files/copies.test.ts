/*
 * Checks that a copy survives only with the expected digest, and that taking copies back spares
 * whatever was altered since. Each record in the second test holds identity and digest as they
 * were at first, and each file but the first then breaks one of these conditions.
 */
import { copyFileSync, lstatSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { rename } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { copyCheckedFile, removeOwnCopies } from './copies.ts';
import { sha256 } from './digests.ts';

test('a copy stays only when it holds what was expected', async ({ folder }) => {
  const source = join(folder, 'photo.png');
  const [copy, other] = [join(folder, 'copy.png'), join(folder, 'other.png')];
  writeFileSync(source, 'new');
  await copyCheckedFile(source, copy, sha256('new'));
  expect(readFileSync(copy, 'utf8')).toBe('new');

  writeFileSync(source, 'newer');
  await expect(copyCheckedFile(source, other, sha256('new'))).rejects.toThrow(
    '“photo.png” changed while it was being copied.',
  );
  expect(readdirSync(folder)).toEqual(['copy.png', 'photo.png']);
});

test('copies are taken back unless somebody changed or replaced them', async ({ folder }) => {
  const copies = ['own', 'rewritten', 'replaced', 'gone'].map((name) => {
    const file = join(folder, name);
    writeFileSync(file, 'same');
    return { file, identity: lstatSync(file, { bigint: true }), sha256: sha256('same') };
  });
  // Written in place with the same length: the digest alone gives this one away.
  writeFileSync(copies[1]!.file, 'Same');
  // Made while the old file still stands, so it has the same bytes but can't share its inode.
  copyFileSync(copies[2]!.file, join(folder, 'new'));
  await rename(join(folder, 'new'), copies[2]!.file);
  // The lookup fails for the missing name, which counts as not ours; the moved file isn't searched
  // for.
  await rename(copies[3]!.file, join(folder, 'elsewhere'));
  await removeOwnCopies(copies);
  expect(readdirSync(folder)).toEqual(['elsewhere', 'replaced', 'rewritten']);
});
