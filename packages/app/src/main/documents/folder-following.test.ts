/*
 * Moves real folders away and back, or to a new name, and checks what availableRoot returns, how
 * often relocated is called, and that a second caller waits until the move has been told.
 */
import { mkdir, mkdtemp, realpath, rename, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { FolderFollowing } from './folder-following.ts';

test('a folder that was away is taken anew when it is back, since the watch on it is dead', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'away-')));
  onTestFinished(() => rm(home, { recursive: true }));
  const root = join(home, 'drive/talk');
  await mkdir(root, { recursive: true });
  const relocated = vi.fn();
  const following = new FolderFollowing({ root, isOurs: async () => true, relocated });
  expect(await following.availableRoot()).toBe(root);
  // The parent is renamed, as when a drive goes: the folder isn't found again, so the answer is
  // null and the absence is remembered.
  await rename(join(home, 'drive'), join(home, '.ejected'));
  expect(await following.availableRoot()).toBeNull();
  expect(relocated).not.toHaveBeenCalled();
  await rename(join(home, '.ejected'), join(home, 'drive'));
  // The first look tells of the return and clears the absence; the second finds nothing new, so
  // relocated is called just once.
  for (const _look of [1, 2]) expect(await following.availableRoot()).toBe(root);
  expect(relocated.mock.calls).toEqual([[root]]);
});

test('whoever asks for a folder that has just moved waits until all know its place', async () => {
  const home = await realpath(await mkdtemp(join(tmpdir(), 'moved-')));
  onTestFinished(() => rm(home, { recursive: true }));
  const [root, next] = [join(home, 'talk'), join(home, 'next')];
  await mkdir(root);
  // The 20 milliseconds keep the move unfinished long enough for a second caller to come in
  // between.
  const relocated = () => new Promise<void>((resolve) => setTimeout(resolve, 20));
  const following = new FolderFollowing({ root, isOurs: async () => true, relocated });
  const told = vi.fn();
  following.onRelocated(told);
  await rename(root, next);
  const first = following.availableRoot();
  // The new root is set before anybody is told, so seeing it here means the telling has begun.
  await vi.waitFor(() => expect(following.root).toBe(next));
  expect(await following.availableRoot()).toBe(next);
  expect(told).toHaveBeenCalledWith(next);
  await first;
});
