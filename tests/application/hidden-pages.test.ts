/** Files go into a hidden page and come out of it, however large they are. */
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { test } from '../scratch-folder.ts';
import { startApplication } from './start-application.ts';

// `await using` stops the application even when an expectation fails.
test('a hidden page reads given files, and gives no more bytes than it may', async ({ folder }) => {
  await using application = await startApplication();
  const size = { width: 320, height: 240 };
  const source = { html: '<input type="file" multiple>' };
  const page = await application.shell.hiddenPages.open({ size, source, sandbox: true });
  const [one, two] = [join(folder, 'one.bin'), join(folder, 'two.bin')];
  // The second file has two letters of two bytes each in UTF-8, so both make 20,000,004 bytes. The
  // first byte and the last four show that they were joined in order.
  await Promise.all([writeFile(one, new Uint8Array(20_000_000).fill(7)), writeFile(two, 'äö')]);
  await page.giveFiles('input', [one, two]);
  const joined = 'new Blob([...document.querySelector("input").files])';
  const bytes = await page.takeBytes(joined, 30_000_000);
  expect([bytes.length, bytes[0], Buffer.from(bytes.subarray(-4)).toString()]).toEqual([20_000_004, 7, 'äö']);
  // The same bytes are asked for with a limit below their size, which must reject and not cut them
  // off.
  await expect(page.takeBytes(joined, 1_000_000)).rejects.toThrow('more than 1000000 bytes');
  // A script that gives no blob must reject as well.
  await expect(page.takeBytes('null', 9)).rejects.toThrow();
});
