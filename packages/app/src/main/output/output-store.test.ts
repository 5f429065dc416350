/*
 * Runs the store, the staging of files and the comparison of copies against real files on the
 * disk. Each test opens a store in a temporary folder of its own, which is removed when the test
 * ends. What was claimed and released shows in what the folder lists afterwards, so the order of
 * the steps within a test matters.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readCompositePresentation } from '@velmora/core/presentation/file/read-pair';
import { DependencyStaleError } from '@velmora/core/render/files';
import { joinCompositeRender } from '@velmora/core/render/join';
import { renderFiles } from '@velmora/storage/resources/render-files';
import { expect, onTestFinished, test } from 'vitest';
import { ScratchFolders } from '../run-folders.ts';
import { HeldFolders } from '../serving/held-folders.ts';
import { OutputStore } from './output-store.ts';
import { sameFileBytes } from './same-bytes.ts';
import { stageOutputFiles } from './stage-files.ts';

async function openStore(): Promise<OutputStore> {
  const folder = await mkdtemp(join(tmpdir(), 'output-store-'));
  onTestFinished(() => rm(folder, { recursive: true, force: true }));
  // Nothing is served here: registering a folder only gives back a function that does nothing.
  const heldFolders = new HeldFolders({ serve: () => () => undefined });
  return OutputStore.open({ heldFolders, scratch: new ScratchFolders(folder) });
}

test('a file goes with the last output that shows it, and the folder with the last output', async () => {
  const store = await openStore();
  const [first, second] = [store.hold(), store.hold()];
  for (const name of ['own', 'shared']) {
    await first.claim(name);
    await mkdir(join(store.folder, name));
    await writeFile(join(store.folder, name, 'file'), name);
  }
  await second.claim('shared');

  // Not awaited yet: the release notes down the removal of “own” before it first waits, so the
  // claim that follows finds that removal and waits for it.
  const released = first.release();
  await second.claim('own'); // waits until it is gone, so it can be copied again
  expect(await readdir(store.folder)).toEqual(['shared']);
  await released;
  // A second release gives back the promise of the first and lets go of nothing more, so “shared”
  // stays for its other holder.
  await first.release();
  expect(await readdir(store.folder)).toEqual(['shared']);

  await second.release();
  await expect(readdir(store.folder)).rejects.toThrow('ENOENT');
  expect(() => store.hold()).toThrow('The output store has gone with its last holder');
});

test('files that change while they are copied never reach the other outputs', async () => {
  const root = resolve('fixtures/gallery');
  const textOf = (name: string) => readFile(join(root, name), 'utf8');
  const texts = { jsonText: await textOf('presentation.velc'), markdownText: await textOf('slides.md') };
  const joined = await joinCompositeRender(readCompositePresentation({ root, ...texts }), '1', renderFiles);
  if (joined.status === 'refused') throw new Error('The gallery can’t be drawn');
  const store = await openStore();
  const stage = (files: Pick<typeof renderFiles, 'verifyRenderDependencies'>) =>
    stageOutputFiles(joined.dependencies, { files, folder: store.folder, hold: store.hold(), isShown: () => true });

  // Takes the place of the check whether files have changed, and says each time that they have.
  const stale = { verifyRenderDependencies: () => Promise.reject(new DependencyStaleError('changed')) };
  await expect(stage(stale)).rejects.toThrow(AuthorError);
  // The folder itself must still be there, only empty: listing it would fail otherwise.
  expect(await readdir(store.folder)).toEqual([]);

  await stage(renderFiles);
  const copies = await readdir(store.folder, { recursive: true });
  expect(copies.filter((path) => path.includes('/')).map((path) => path.split('/')[1])).toEqual(
    expect.arrayContaining(['film.webm', 'sound.ogg', 'window.jpg']),
  );
});

test('a copy is compared to its last byte', async () => {
  const { folder: root } = await openStore();
  const [source, copy] = [join(root, 'source'), join(root, 'copy')];
  // 3 MiB make three of the chunks that are compared at a time, and the other bytes differ only at
  // the very end of the third.
  const bytes = Buffer.alloc(3 << 20, 7);
  const other = Buffer.from(bytes);
  other[other.length - 1] = 8;
  const isSame = async (original: Uint8Array, copied: Uint8Array) => {
    await writeFile(source, original);
    await writeFile(copy, copied);
    return sameFileBytes(source, copy, { root });
  };
  expect(await isSame(bytes, bytes)).toBe(true);
  expect(await isSame(bytes, other)).toBe(false);
  // One byte shorter, so the sizes settle it before any bytes are compared.
  expect(await isSame(bytes, bytes.subarray(1))).toBe(false);
  // Two empty files are the same: there is no chunk that could differ.
  expect(await isSame(new Uint8Array(), new Uint8Array())).toBe(true);
});
