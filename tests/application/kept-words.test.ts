/** What an author types stays as typed, wherever the next press or key goes. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

/**
 * Passed to each `expect.poll` here, so a slow save or repaint is tried again for up to 20 seconds
 * before it counts as a failure.
 */
const PATIENTLY = { timeout: 20_000 };

test('comments and link targets stay, and what is typed takes the place of the pressed word', async () => {
  const { window, folder, painted, placeOf } = await openGallery({
    async prepare(folder) {
      const file = join(folder, 'slides.md');
      // The deck is changed in `prepare`, with the path built from the folder that it is handed.
      // The comment stands before the words and the link target after them, so edits at both ends
      // could damage them.
      const written = await readFile(file, 'utf8');
      const words = '<!-- for Ana -->\n\ndeploy first\n\nendpoints last\n\n[1]: https://example.org';
      await writeFile(file, written.replace('Words in a shape', words));
    },
  });
  await painted();
  // `[^]` also matches line breaks, and the lazy `*?` stops at the first text marker after the
  // rectangle. Without a match this gives `undefined`, and the poll tries again.
  const written = async () =>
    /rectangle -->\n([^]*?)\n<!-- text/.exec(await readFile(join(folder, 'slides.md'), 'utf8'))?.[1];
  // The double click selects the whole word, so `s` replaces `deploy` and the other keys follow
  // it, while ` first` stays.
  await window.click(await placeOf('deploy'), { count: 2 });
  for (const key of 'ship') await window.press(key);
  await expect.poll(written, PATIENTLY).toContain('<!-- for Ana -->\n\nship first\n\nendpoints last\n');
  await window.press('Control+End');
  await window.press('!');
  // Leaving the words and opening them again with Enter has to put the caret back at their end:
  // the `?` is expected right after the `!`.
  await window.press('Escape');
  await window.press('Enter');
  await window.press('?');
  // The line break within the typed text becomes a new paragraph, which is why the file is
  // expected to have an empty line between `Two` and `lines.`.
  await window.type(' Two\nlines'); // as input methods do
  await window.press('.');
  await expect.poll(written, PATIENTLY).toContain('endpoints last!? Two\n\nlines.\n\n[1]: https://example.org');
});

test('a number typed in the inspector is for the object that was selected, also when the next press selects another', async () => {
  const { window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  const heading = () => read(`document.querySelector('.scene-inspector h2').innerText`);
  const written = async (id: string) => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    return slides.shapes.objects.find((object: { readonly id: string }) => object.id === id);
  };
  const star = await placeOf('7');
  for (const [tab, field, typed, value] of [
    ['style', 'Opacity %', '72', { opacity: 0.72 }],
    ['arrange', 'Rotation', '30', { rotation: 30 }],
  ] as const) {
    await window.click(await placeOf('Words'));
    await expect.poll(heading, PATIENTLY).toBe('Words in a shape');
    await window.click(`[role=tab][id$="-${tab}"]`);
    // A range input can bear the same label, so it is excluded and the number is typed into the
    // field.
    await window.click(`.scene-inspector input[aria-label="${field}"]:not([type=range])`);
    await window.press('Control+a');
    await window.type(typed);
    // No Enter is pressed before this click, so the click itself has to bring the typed value to
    // the rectangle, and not to the star that it selects. `72` percent is stored as `0.72`.
    await window.click(star);
    await expect.poll(heading, PATIENTLY).toBe('7');
    await expect.poll(() => written('rectangle'), PATIENTLY).toMatchObject(value);
  }
  expect(await written('star')).not.toHaveProperty('opacity');
});
