import { mkdirSync, renameSync, symlinkSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { ServingHandler } from '@velmora/shell/desktop-shell';
import { expect } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import { HeldFolders } from './held-folders.ts';

/** What is served, under the key of a folder. */
function heldAt(locate: () => string) {
  // Rejects until a handler is registered, so a test that asks too early fails with a clear
  // message.
  let ask: ServingHandler = () => Promise.reject(new Error('Nothing is served'));
  const folders = new HeldFolders({
    serve(_scheme, handler) {
      ask = handler;
      return () => {};
    },
  });
  const { signal } = new AbortController();
  return {
    hold: () => folders.hold('key', locate),
    answer: (path: string, query = '', key = 'key') => ask({ method: 'GET', key, path, query, range: null, signal }),
  };
}

test('a picture that moves is also given out as it stands before', async ({ folder }) => {
  const circle = (inner: string) => `<svg xmlns="http://www.w3.org/2000/svg"><circle r="9">${inner}</circle></svg>`;
  const moving = circle('<animate attributeName="r" to="5"/>');
  writeFileSync(join(folder, 'moving.svg'), moving);
  writeFileSync(join(folder, 'plain.svg'), circle('<title>Dot</title>'));
  const { hold, answer } = heldAt(() => folder);
  hold();
  // A body may be bytes at once or a stream of chunks; both are joined into text here.
  const shown = async (path: string, query: string) => {
    const { body } = await answer(path, query);
    const chunks: Uint8Array[] = [];
    for await (const chunk of body instanceof Uint8Array ? [body] : body!) chunks.push(chunk);
    return Buffer.concat(chunks).toString();
  };
  expect(await shown('moving.svg', 'v=1')).toBe(moving);
  // The animation element is gone and the circle keeps its own radius, while the plain picture
  // below comes back unchanged.
  expect(await shown('moving.svg', 'v=1&still=first')).toBe(circle(''));
  expect(await shown('plain.svg', 'v=1&still=first')).toBe(circle('<title>Dot</title>'));
  // The group uses itself, so drawing it would never end; it is refused even when no still is
  // asked for.
  writeFileSync(join(folder, 'endless.svg'), '<svg><g id="a"><use href="#a"/></g></svg>');
  for (const query of ['', 'v=1&still=first']) expect((await answer('endless.svg', query)).status).toBe(404);
});

test('a held folder gives out its media, wherever it moves, and nothing else', async ({ folder }) => {
  let place = join(folder, 'talk');
  mkdirSync(join(place, 'media'), { recursive: true });
  // The secret file really exists beside the held folder, so its 404 can't come from a missing
  // file.
  for (const file of ['media/a.png', 'notes.html', '../secret.png']) writeFileSync(join(place, file), file);
  symlinkSync('../../secret.png', join(place, 'media/linked.png'));

  const { hold, answer } = heldAt(() => place);
  const releases = [hold(), hold()];
  const statusOf = async (path: string, key?: string) => (await answer(path, '', key)).status;
  const paths = ['media/a.png', 'notes.html', '../secret.png', 'media/linked.png', 'media/gone.png', 'media'];
  expect(await Promise.all(paths.map((path) => statusOf(path)))).toEqual([200, 404, 404, 404, 404, 404]);
  expect(await statusOf('media/a.png', 'other')).toBe(404);

  renameSync(place, join(folder, 'moved'));
  place = join(folder, 'moved');
  // Releasing twice must count once: the second hold still stands, and the file is served until
  // that one is released too.
  releases[0]!();
  releases[0]!();
  expect(await statusOf('media/a.png')).toBe(200);
  releases[1]!();
  expect(await statusOf('media/a.png')).toBe(404);
});

test('a picture is given out however an archive brought its name back', async ({ folder }) => {
  mkdirSync(join(folder, 'media'));
  // On disk the "ö" is a letter and a separate mark, while the request has it as one character;
  // the second name differs in case as well.
  writeFileSync(join(folder, 'media', 'Größe.JPG'.normalize('NFD')), 'picture');
  const { hold, answer } = heldAt(() => folder);
  hold();
  for (const name of ['Größe.JPG', 'größe.jpg']) {
    const { status, body } = await answer(`media/${name.normalize('NFC')}`);
    const chunks: Uint8Array[] = [];
    for await (const chunk of body as AsyncIterable<Uint8Array>) chunks.push(chunk);
    expect([status, Buffer.concat(chunks).toString()]).toEqual([200, 'picture']);
  }
});
