/*
 * Runs reads and moves of one folder against each other, holding a read open with a gate so that
 * their order is fixed, and then tries the two ways of renaming onto a folder that exists.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { moveFolder, readInFolder, renameDirectory, renameDirectoryToNew } from './folder-moves.ts';

/** A gate that work waits at until the test opens it. */
function gate(): { readonly passed: Promise<void>; open: () => void } {
  // The promise runs its callback at once, so `open` is already the real one when it is returned.
  let open = () => {};
  const passed = new Promise<void>((settle) => {
    open = settle;
  });
  return { passed, open };
}

test('a move waits for earlier reads, and later reads go on at the new place', async ({ folder }) => {
  const [old, moved] = [join(folder, 'old'), join(folder, 'new')];
  mkdirSync(old);
  writeFileSync(join(old, 'a'), 'a');
  const read = (path: string) => readInFolder(path, async (resolvePath) => readFileSync(resolvePath(path), 'utf8'));

  const reading = gate();
  const earlier = readInFolder(join(old, 'a'), async (resolvePath) => {
    await reading.passed;
    // A read inside a read must not wait for the move that waits for the outer one.
    expect(await read(join(old, 'a'))).toBe('a');
    return resolvePath(old);
  });
  // The move is registered before this call returns, but its work starts only when `earlier` has
  // ended.
  const move = moveFolder(old, async (movedTo) => {
    await renameDirectoryToNew(old, moved);
    movedTo(moved);
    return read(join(moved, 'a')); // nor does the move wait for itself
  });
  // Begun while the move is pending, this read waits, and its path old/a then resolves to new/a.
  const later = read(join(old, 'a'));
  reading.open();
  expect(await earlier).toBe(old);
  expect([await move, await later]).toEqual(['a', 'a']);
});

test('after a move that failed, reads go on at the old place', async ({ folder }) => {
  const move = moveFolder(folder, () => Promise.reject(new Error('held')));
  // A failed move names no destination, so the waiting read keeps its path.
  const later = readInFolder(join(folder, 'a'), async (resolvePath) => resolvePath(join(folder, 'a')));
  await expect(move).rejects.toThrow('held');
  expect(await later).toBe(join(folder, 'a'));
});

test('a folder replaces an empty one only when it may', async ({ folder }) => {
  const at = (name: string) => join(folder, name);
  // Parents come first, since these folders are made one level at a time.
  for (const name of ['a', 'empty', 'full', 'full/b']) mkdirSync(at(name));
  // The target is looked up before renaming, so even an empty folder is refused.
  await expect(renameDirectoryToNew(at('a'), at('empty'))).rejects.toMatchObject({ code: 'EEXIST', dest: at('empty') });
  await expect(renameDirectory(at('a'), at('full'))).rejects.toMatchObject({ code: 'ENOTEMPTY' });
  await renameDirectory(at('a'), at('empty'));
  expect(readdirSync(folder)).toEqual(['empty', 'full']);
});
