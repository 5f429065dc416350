/*
 * Runs keepPaidFile against a home whose documents can't be reached twice, then can. The folder
 * holds no presentation called gone, so the bytes end up among the documents. The waits between
 * attempts are real ones, about two seconds together.
 */
import { readdir } from 'node:fs/promises';
import { expect } from 'vitest';
import { test } from '../../../../../tests/scratch-folder.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { keepPaidFile } from './keep-paid-file.ts';

test('what was paid for waits for room on a full drive, and its author hears of that once', async ({ folder }) => {
  const told: string[] = [];
  let looks = 0;
  const home = {
    presentationId: 'gone',
    open: undefined,
    asked: { folder: { root: folder } } as DocumentHost,
    get documents() {
      // Each attempt reads this getter once, so attempts 1 and 2 fail and 3 writes. The second
      // failure is what shows that the author isn't told again.
      if ((looks += 1) < 3) throw Object.assign(new Error('no space left on device'), { code: 'ENOSPC' });
      return folder;
    },
    tell: (sentence: string) => void told.push(sentence),
  };
  expect(await keepPaidFile(home, 'Harbor.png', new Uint8Array(9))).toEqual({ outside: 'Harbor.png' });
  expect(await readdir(folder)).toEqual(['Harbor.png']);
  expect(told).toEqual([expect.stringContaining('drive is full')]);
});
