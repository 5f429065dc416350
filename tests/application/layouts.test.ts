/** Slides from layouts that are chosen by their pictures, and a slide that becomes a layout itself. */
import { readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

test('slides get layouts by their pictures, keep their words in another one, and become one, until all is undone', async () => {
  const { window, folder, read } = await openGallery({ displays: '{1440x900}' });
  // What undoing has to restore: the deck, the lines of `slides.md` that begin with a comment, and
  // the files of the themes. The list is sorted because the order in which a folder is read isn't
  // fixed.
  const written = async () => [
    await readFile(join(folder, 'presentation.velc'), 'utf8'),
    (await readFile(join(folder, 'slides.md'), 'utf8')).match(/^<!-- .*$/gm),
    (await readdir(join(folder, 'themes'), { recursive: true })).sort(),
  ];
  const shownLayout = () => read(`document.querySelector('.scene-inspector h3 > em')?.innerText`);
  const shownWords = () =>
    read(`document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector('.vq-scene-slide')?.innerText`);
  // Waits until each tile shows a drawn slide before clicking. `every` is true for an empty list,
  // so the chooser must also have at least one tile. It returns when the chooser has gone, so the
  // next click can't land in it.
  const choose = async (layout: string, count = 1) => {
    const isDrawn = `[...document.querySelectorAll('.layout-tile')].every((tile) =>
      tile.querySelector('.scene-thumbnail-slide')?.shadowRoot.querySelector('.vq-scene-slide'))`;
    await expect
      .poll(() => read(`document.querySelector('.layout-tile') !== null && ${isDrawn}`), PATIENTLY)
      .toBe(true);
    await window.click(layout, { count });
    await expect.poll(() => read(`document.querySelector('.layout-chooser') === null`), PATIENTLY).toBe(true);
  };
  // The inspector shows the layout only once the deck is open, so the state to return to is read
  // after that.
  await expect.poll(shownLayout, PATIENTLY).toBe('Blank');
  const before = await written();

  for (const layout of ['Quote', 'Number', 'Text']) {
    await window.click('Add slide');
    await choose(`${layout}, light`, 2); // one click is enough, and the second one reaches nothing
    await expect.poll(shownLayout, PATIENTLY).toBe(layout);
  }
  // Sent as single keys, the way an author types. The first letter has to begin the title of the
  // new slide instead of choosing a tool.
  for (const key of 'Rather so') await window.press(key); // its title, though R makes rectangles
  await window.press('Escape');
  await window.press('Escape');
  await expect.poll(shownWords, PATIENTLY).toContain('Rather so');

  await window.click('[data-info-title="Change layout"]');
  await choose('Two columns, light');
  await expect.poll(shownLayout, PATIENTLY).toBe('Two columns');
  expect(await shownWords()).toContain('Rather so');

  await window.press('Control+/');
  await window.type('save slide as layout');
  await window.press('Enter');
  // The field comes with a proposed name. Waiting for it keeps `Mine` from being typed elsewhere,
  // and the typed name then replaces the proposal.
  await expect.poll(() => read(`document.activeElement.value`), PATIENTLY).toBe('Custom layout');
  await window.type('Mine');
  await window.press('Enter');
  await window.shows('Saved the layout “Mine”.');
  await window.press('Control+Shift+n');
  await choose('Mine, light');
  await expect.poll(shownLayout, PATIENTLY).toBe('Mine');
  // Makes sure that the changes have reached the files. Otherwise the comparison at the end could
  // succeed before anything was undone.
  await expect.poll(written, PATIENTLY).not.toEqual(before);

  // Each try undoes one step and then compares, so the number of steps needn't be known and
  // undoing stops at the first match. The 500 ms between tries give the files time to follow,
  // which leaves room for about 40 steps in 20 seconds.
  await expect
    .poll(
      async () => {
        await window.press('Control+z');
        return written();
      },
      { ...PATIENTLY, interval: 500 },
    )
    .toEqual(before);
}, 120_000);
