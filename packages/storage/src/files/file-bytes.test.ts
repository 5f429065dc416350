/*
 * Checks that a new text reuses the encoded parts it shares with the one before, and that both
 * readers return the expected object itself only while the file holds exactly its bytes.
 */
import { appendFileSync, readFileSync, truncateSync } from 'node:fs';
import { open } from 'node:fs/promises';
import { join } from 'node:path';
import { LongText } from '@velmora/core/base/text/long-text';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { FileBytes, readFileBytes, readFileBytesSync, writeFileBytes } from './file-bytes.ts';

test('bytes in parts are those of the whole text, and taken over where it stayed', async ({ folder }) => {
  const path = join(folder, 'slides.md');
  // Sixteen pieces make a part, so piece 40 lies in the third of four. Piece 20 takes 60,000 × 11
  // = 660,000 bytes, more than one read block of 524,288, so the comparison must carry on across
  // blocks.
  const pieces = Array.from({ length: 50 }, (_, index) => `Größe ${index}\n`.repeat(index === 20 ? 60_000 : 1));
  const before = FileBytes.ofText(new LongText(pieces));
  const text = new LongText(pieces.with(40, '🌍'));
  const bytes = FileBytes.ofText(text, before);
  expect(bytes.parts.map((part, at) => part === before.parts[at])).toEqual([true, true, false, true]);

  const file = await open(path, 'wx');
  await writeFileBytes(file, bytes);
  await file.close();
  expect(readFileSync(path, 'utf8')).toBe(String(text));
  const isExpected = async () =>
    [await readFileBytes(path, bytes), readFileBytesSync(path, bytes)].map((read) => read === bytes);
  expect(await isExpected()).toEqual([true, true]);
  appendFileSync(path, '!');
  expect(await isExpected()).toEqual([false, false]);
  // Every byte still matches here; only the final length check tells the difference.
  truncateSync(path, bytes.length - 1);
  expect(await isExpected()).toEqual([false, false]);
  expect((await readFileBytes(path, before)).equals(before)).toBe(false);
});
