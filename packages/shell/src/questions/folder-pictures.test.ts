import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { Page, ServedRequest, Serving, ServingHandler } from '../desktop-shell.ts';
import { FolderPictures } from './folder-pictures.ts';

test('a dialog’s page gets the pictures that the dialog shows, and no other file', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'photos-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  for (const name of ['a.JPG', 'letter.txt']) await writeFile(join(folder, name), 'x');
  let answer: ServingHandler | undefined;
  const granted = new Set<string>();
  const serving: Serving = {
    serve: (_scheme, handler) => {
      answer = handler;
      return () => undefined;
    },
    grant: (_page, _scheme, key) => {
      granted.add(key);
      return () => granted.delete(key);
    },
  };
  const shown = new Set(['a.JPG', 'letter.txt']);
  const pictures = new FolderPictures(serving);
  const { key, close } = pictures.open({} as Page, {
    pathOf: (name) => (shown.has(name) ? join(folder, name) : undefined),
  });
  const statusOf = async (path: string) => {
    const { status, body } = await answer!({ key, path, signal: new AbortController().signal } as ServedRequest);
    // Reads the body to its end, so that the file's stream has finished before the folder is
    // removed.
    for await (const _ of (body ?? []) as AsyncIterable<Uint8Array>);
    return status;
  };
  expect([...granted]).toEqual([key]);
  // The ending's case doesn't matter. The letter is shown but is no picture, and the last two
  // names look like pictures but aren't shown.
  expect(await Promise.all(['a.JPG', 'letter.txt', 'b.jpg', '../a.JPG'].map(statusOf))).toEqual([200, 404, 404, 404]);
  close();
  expect(granted.size).toBe(0);
  // The file is still on disk; it is the forgotten key that gives 404.
  expect(await statusOf('a.JPG')).toBe(404);
});
