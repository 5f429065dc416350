import { expect, test } from 'vitest';
import { startApplication } from './start-application.ts';

test('the first window shows the application and an answer of the host', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  await window!.shows('VelMora');
  await window!.shows(`Node.js ${process.versions.node}`);
  const picture = Buffer.from(await window!.picture());
  expect(picture.subarray(1, 4).toString()).toBe('PNG');
});

test('closing the last window ends the application', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  await window!.window.page.runScript('setTimeout(() => close()); 0'); // what the close button asks
  expect(await application.ended).toBe(0);
});
