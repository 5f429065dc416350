/*
 * Moves a real folder into a trash laid out inside the scratch folder and checks that the folder's
 * identity, not its name, decides whether it is found there.
 */
import { mkdirSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { identityNameAt } from './folder-following.ts';
import { liesInTrash } from './trashed-folder.ts';

test('a folder is found in the trash of its drive, whatever its name is there', async ({ folder }) => {
  const root = join(folder, 'talks/Talk');
  const trash = join(folder, `.Trash-${process.getuid!()}/files`);
  mkdirSync(root, { recursive: true });
  mkdirSync(join(trash, 'Talk'), { recursive: true }); // another one of that name
  // Taken before the rename, since afterwards nothing stands at `root` to identify.
  const key = identityNameAt(root)!;
  expect(await liesInTrash(root, key)).toBe(false);
  renameSync(root, join(trash, 'Talk.2'));
  expect(await liesInTrash(root, key)).toBe(true);
});
