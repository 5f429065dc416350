/*
 * Publishes a picture address that ends in v=copy- and a digest, then checks that the file in the
 * publication folder holds the bytes shownPictures gave.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { expect, onTestFinished, test } from 'vitest';
import { PublishedFiles } from './published-files.ts';

test('viewers load the smaller copy of a picture that has one', async () => {
  const folder = await mkdtemp(join(tmpdir(), 'published-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  // Makes 64 hex digits, the length STILL matches; photo.jpg needn't exist, because its own bytes
  // are never read.
  const name = 'c0'.repeat(32);
  const shownPictures = { read: async (asked: string) => (asked === name ? TINY_PICTURES.jpeg : undefined) };
  const files = new PublishedFiles({ fileKey: 'talk', fileRoot: folder, folder, shownPictures });
  const address = await files.publish(`vq-file/talk/stills/photo.jpg?v=copy-${name}`);
  expect(address).toMatch(/\.jpg$/);
  expect(await readFile(join(folder, address))).toEqual(Buffer.from(TINY_PICTURES.jpeg));
});
