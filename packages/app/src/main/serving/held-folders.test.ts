import { mkdirSync, renameSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ServingHandler } from '@velmora/shell/desktop-shell';
import { expect } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { HeldFolders } from './held-folders.ts';

test('a held folder gives out its media, wherever it moves, and nothing else', async ({ folder }) => {
  let ask: ServingHandler = () => Promise.reject(new Error('Nothing is served'));
  const folders = new HeldFolders({
    serve(_scheme, handler) {
      ask = handler;
      return () => {};
    },
  });
  let place = join(folder, 'talk');
  mkdirSync(join(place, 'media'), { recursive: true });
  for (const file of ['media/a.png', 'notes.html', '../secret.png']) writeFileSync(join(place, file), file);
  symlinkSync('../../secret.png', join(place, 'media/linked.png'));

  const releases = [folders.hold('key', () => place), folders.hold('key', () => place)];
  const statusOf = async (path: string, key = 'key') => {
    const { signal } = new AbortController();
    return (await ask({ method: 'GET', key, path, query: '', range: null, signal })).status;
  };
  const paths = ['media/a.png', 'notes.html', '../secret.png', 'media/linked.png', 'media/gone.png', 'media'];
  expect(await Promise.all(paths.map((path) => statusOf(path)))).toEqual([200, 404, 404, 404, 404, 404]);
  expect(await statusOf('media/a.png', 'other')).toBe(404);

  renameSync(place, join(folder, 'moved'));
  place = join(folder, 'moved');
  releases[0]!();
  releases[0]!();
  expect(await statusOf('media/a.png')).toBe(200);
  releases[1]!();
  expect(await statusOf('media/a.png')).toBe(404);
});
