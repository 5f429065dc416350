/** An author looks at the presentation as it was, goes back to it, and changes their mind. */
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

/**
 * One editor goes through the life of a version: save it, delete an object, look at the version,
 * leave it, restore it and undo that. The number of layers tells which state is on show: `all`
 * with the star, one less without it. Each stage starts from the state that the one before left,
 * so their order can't be changed.
 */
const PATIENTLY = { timeout: 20_000 };

test('a version from before is looked at, restored, and the restoring is undone', async () => {
  const { window, folder, read, painted } = await openGallery();
  const objects = () => read(`document.querySelectorAll('.scene-layer').length`);
  await painted();
  const run = async (command: string) => {
    await window.press('Control+/');
    // Without the focus in the palette, the letters of the command would go to the editor.
    await expect.poll(() => read(`document.activeElement?.closest('.command-palette') !== null`)).toBe(true);
    await window.type(command);
    await expect.poll(() => window.text('.command-palette [role=option]')).toContain(command);
    await window.press('Enter');
  };
  const all = (await objects()) as number;

  await run('Save version');
  await window.shows('Save version 1');
  await window.type('Before the cuts');
  await window.press('Enter');
  // The folder `versions` may not exist yet, which counts as empty.
  await expect.poll(() => readdir(join(folder, 'versions')).catch(() => [])).toHaveLength(1);
  await expect.poll(() => read(`document.querySelector('.dialog-backdrop') === null`)).toBe(true);
  await window.shows('(v1)');
  await window.click('[data-vq-layer=star]');
  await window.press('Delete');
  await expect.poll(objects, PATIENTLY).toBe(all - 1);

  await run('Version history');
  await window.shows('Before the cuts');
  await window.click('.scene-version');
  await expect.poll(objects, PATIENTLY).toBe(all);
  await window.shows('(v1 read-only)');
  await window.click('Done');
  // Looking changed nothing: the deletion is still there after Done.
  await expect.poll(objects, PATIENTLY).toBe(all - 1);

  await run('Version history');
  await window.click('.scene-version');
  await window.shows('(v1 read-only)');
  await window.click('Restore');
  await expect.poll(() => window.text(), PATIENTLY).not.toContain('(v1 read-only)');
  await expect.poll(objects, PATIENTLY).toBe(all);
  // Restoring adds a version of its own to the one saved by hand.
  expect(await readdir(join(folder, 'versions'))).toHaveLength(2);

  await window.press('Control+z');
  await expect.poll(objects, PATIENTLY).toBe(all - 1);
  await window.press('Control+s');
  await expect.poll(() => readFile(join(folder, 'presentation.velc'), 'utf8'), PATIENTLY).not.toContain('"id":"star"');
});
