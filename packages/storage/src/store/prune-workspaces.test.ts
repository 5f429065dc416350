/*
 * Lays out workspaces in different states under a scratch state folder, prunes once and compares
 * the names that remain.
 */
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { pruneWorkspaces } from './prune-workspaces.ts';

test('only workspaces go that hold nothing of worth', async ({ folder }) => {
  const transaction = 'save-0f8fad5b-d9cb-469f-a165-70867728950e';
  const made = ['1-1-1', `1-2-2/${transaction}`, '1-3-3', '1-4-4', '1-5-5', 'notes'];
  for (const name of made) mkdirSync(join(folder, 'tvq', name), { recursive: true });
  writeFileSync(join(folder, 'tvq/1-1-1/owner-0f8fad5b'), ''); // of a save that was killed before it made its folder
  writeFileSync(join(folder, 'tvq/1-3-3/save.json'), '');
  writeFileSync(join(folder, 'tvq/1-4-4/chats.json'), '');
  // The judge gives up every identity but one, so 1-3-3 and 1-4-4 stay only because they hold a
  // file. 1-5-5 is empty and stays because it is judged kept; "notes" is empty too, but its name
  // is no identity.
  await pruneWorkspaces(folder, async (identities) => identities.map(({ ino }) => (ino === '5' ? 'kept' : 'gone')));
  expect(readdirSync(join(folder, 'tvq'))).toEqual(['1-3-3', '1-4-4', '1-5-5', 'notes']);
});
