/** What is wrong in a theme's files, told on the slides that show it. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

// The deck is cut down to one slide that fills its title, so the layout's wrong style is met
// through a text that does exist. Clicking that text is what brings the message up.
test('a text whose layout names an unknown style says so, also when no slide of the layout is without it', async () => {
  const { window, read, painted, placeOf } = await openGallery({
    async prepare(folder) {
      const change = async (file: string, to: (before: string) => string) => {
        const path = join(folder, file);
        await writeFile(path, to(await readFile(path, 'utf8')));
      };
      // Works on the text of the file, so it depends on this exact spelling without spaces, and
      // changes the first match only.
      await change('themes/basic/body.json', (layout) => layout.replace('"text-style":"title"', '"text-style":"huge"'));
      await change('presentation.velc', (deck) => {
        return JSON.stringify({ ...JSON.parse(deck), slides: { only: { layout: 'body' } } });
      });
      // Keeps what stands before the first comment, and puts the words of the one remaining slide
      // after it.
      await change('slides.md', (words) => {
        return `${words.split('<!--')[0]}<!-- slide: only -->\n\n<!-- text: title -->\nTold here\n`;
      });
    },
  });
  // The place of a text can be asked for only once the slide is painted.
  await painted();
  await window.click(await placeOf('Told here'));
  const told = () => read(`document.querySelector('.scene-file-issues')?.innerText ?? ''`);
  await expect.poll(told, { timeout: 20_000 }).toContain('no text style');
});
