/*
 * Changes files in a watched folder and checks which kind of change each batch reports: the
 * presentation's pair, its versions, or files it depends on. A fresh watcher is prepared before
 * each test and its batches are collected in a list. How changes fall into batches depends on
 * timing, so reported merges all that came up to a marker file. The table at the end calls
 * folderBatch directly, without a disk.
 */
import { mkdir, mkdtemp, realpath, rename, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { folderBatch, FolderWatcher, type FolderBatch } from './folder-watcher.ts';

let root: string;
let batches: FolderBatch[];
const onError = vi.fn();
const onDeliveryError = vi.fn();
let watcher: FolderWatcher;

beforeEach(async () => {
  root = await realpath(await mkdtemp(join(tmpdir(), 'watched-')));
  await mkdir(join(root, 'media'));
  await mkdir(join(root, 'versions', 'one', 'media'), { recursive: true });
  await mkdir(join(root, '.git', 'objects'), { recursive: true });
  batches = [];
  watcher = new FolderWatcher({ root, onBatch: (batch) => batches.push(batch), onError, onDeliveryError });
  await watcher.prepare();
});
afterEach(async () => {
  await watcher.close();
  await rm(root, { recursive: true, force: true });
});

/** What was reported until then, as one. */
async function reported(): Promise<FolderBatch> {
  // This file is written after the changes under test; once a batch names it, the earlier ones are
  // taken as told.
  await writeFile(join(root, 'media', 'last'), 'x');
  const last = join(root, 'media', 'last');
  await vi.waitFor(() => expect(batches.some(({ dependencies }) => dependencies.includes(last))).toBe(true), 5000);
  const seen = batches.splice(0);
  // Removing the marker is reported too. That batch is awaited and dropped, or it would count
  // towards the next call.
  await rm(last);
  await vi.waitFor(() => expect(batches).not.toHaveLength(0), 5000);
  batches = [];
  return {
    pair: seen.some(({ pair }) => pair),
    versions: seen.some(({ versions }) => versions),
    dependencies: seen.flatMap(({ dependencies }) => dependencies).filter((path) => path !== last),
  };
}

test('changes of other programs are told by what they may mean', async () => {
  // Many programs save like this, under a passing name that is then renamed. The passing name must
  // not appear among the dependencies.
  await writeFile(join(root, '.vq-1'), 'words');
  await rename(join(root, '.vq-1'), join(root, 'slides.md'));
  expect(await reported()).toEqual({ pair: true, dependencies: [], versions: false });

  // Of these four files only the last may be told: one within a saved version says nothing,
  // whereas the removal of a whole version below does.
  await writeFile(join(root, '.git', 'objects', 'a'), 'x');
  await writeFile(join(root, 'versions', 'one', 'media', 'a.png'), 'x');
  await writeFile(join(root, 'notes.txt'), 'x');
  await writeFile(join(root, 'media', 'a.png'), 'x');
  expect(await reported()).toEqual({ pair: false, dependencies: [join(root, 'media', 'a.png')], versions: false });

  await rm(join(root, 'versions', 'one'), { recursive: true });
  expect(await reported()).toEqual({ pair: false, dependencies: [], versions: true });
});

test('nothing is reported after closing, and a folder that is gone is told', async () => {
  // afterEach closes this watcher once more, so closing twice has to work.
  await watcher.close();
  await writeFile(join(root, 'slides.md'), 'x');
  watcher.acceptUnnamedChange();
  // Nothing can be awaited for a report that must not come, so late events get 200 milliseconds to
  // show up.
  await new Promise((settle) => setTimeout(settle, 200));
  expect(batches).toEqual([]);

  const other = new FolderWatcher({ root: join(root, 'none'), onBatch: () => {}, onError, onDeliveryError });
  // prepare resolves even though the folder doesn't exist; the failure goes to onError instead.
  await other.prepare();
  expect(onError).toHaveBeenCalledOnce();
  await other.close();
});

test('a failing receiver stops nothing', async () => {
  const onBatch = vi.fn(() => Promise.reject(new Error('busy')));
  const handshake = { watching: vi.fn(), stopped: vi.fn() };
  const other = new FolderWatcher({ root, onBatch, onError, onDeliveryError, handshake });
  await other.prepare();
  expect(handshake.watching).toHaveBeenCalledWith(other);
  // Two changes have to give two failed deliveries: after the first rejection the watcher must
  // still hand over the second.
  other.acceptUnnamedChange();
  other.acceptUnnamedChange();
  await vi.waitFor(() => expect(onDeliveryError).toHaveBeenCalledTimes(2));
  await other.close();
  expect(handshake.stopped).toHaveBeenCalledWith(other);
});

// undefined means that no batch is made. A placeholder such as media/.a.png.icloud counts as
// media/a.png, so the two paths in the third row give one dependency.
test.each([
  [['.presentation.velc.icloud'], { pair: true, dependencies: [], versions: false }],
  [[''], { pair: true, dependencies: [], versions: false }],
  [['media/.a.png.icloud', 'media/a.png'], { pair: false, dependencies: ['/talk/media/a.png'], versions: false }],
  [['themes/basic/.vq-1', 'media/.DS_Store', 'README.md', 'other/a.png'], undefined],
])('%j', (paths, expected) => {
  // Joining '/talk' with the empty path gives '/talk' itself, so the second row is a change that
  // names just the folder, and it counts as one of the pair.
  expect(
    folderBatch(
      '/talk',
      paths.map((path) => join('/talk', path)),
    ),
  ).toEqual(expected);
});
