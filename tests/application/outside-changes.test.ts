/** Somebody else writes the files while an author types. */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { openGallery } from './open-gallery.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('what another program writes while a word is typed stands beside it, in the window and in the files', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-outside-'));
  const folder = join(place, 'Talk');
  const [wordsFile, deckFile] = [join(folder, 'slides.md'), join(folder, 'presentation.velc')];
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  const gallery = await readFile(wordsFile, 'utf8');
  // A second paragraph in the same shape lets both sides change one object at once: the author
  // types in the first paragraph, the other program rewrites the second. It is written before the
  // application starts, so both begin from it.
  const words = gallery.replace('Words in a shape', 'Words in a shape\n\nand below');
  await writeFile(wordsFile, words);
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const type = async (keys: string) => {
    for (const key of keys) await window.press(key);
  };
  const root = `document.querySelector('.materialized-slide-host')?.shadowRoot`;
  const onSlide = () => window.window.page.runScript(`${root}?.textContent ?? ''`);
  const slideCount = () => window.window.page.runScript(`document.querySelectorAll('.scene-thumbnail').length`);
  await expect.poll(onSlide, PATIENTLY).toContain('and below');
  expect(await slideCount()).toBe(14);

  // The point lies just inside the left edge of the first paragraph, halfway down, so the double
  // click selects its first word, "Words", and typing replaces it.
  const word = (await window.window.page.runScript(`(() => {
    const { x, y, height } = ${root}.querySelector('[data-vq-object=rectangle] p').getBoundingClientRect();
    return { x: x + 2, y: y + height / 2 };
  })()`)) as { x: number; y: number };
  await window.click(word, { count: 2 });
  await type('Ha');
  const added = '<!-- slide: added -->\n\n<!-- text: heading -->\nAdded\n\n';
  // Their text is made from what was there before the typing, so it knows nothing of "Ha". It
  // changes the same shape, another shape on the slide and other words, and adds a slide before
  // "growth".
  const theirWords = words
    .replace('and below', 'and under it')
    .replace('“Speak”', '“Listen”')
    .replace('Gradient letters', 'Colourful letters')
    .replace('<!-- slide: growth -->', (marker) => added + marker);
  const deck = await readFile(deckFile, 'utf8');
  const theirDeck = deck.replace('"shapes": {', (slide) => `"added": { "layout": "blank" },\n    ${slide}`);
  // The files are written one after the other, so for a moment the words hold a slide that the
  // deck does not have yet.
  await writeFile(wordsFile, theirWords);
  await writeFile(deckFile, theirDeck);
  await type('lf');
  // Fifteen thumbnails mean that the other program's slide has arrived. The letters so far were
  // typed around that moment, and the rest of the word comes surely after it.
  await expect.poll(slideCount, PATIENTLY).toBe(15);
  await type('way'); // the caret is where it was
  await expect.poll(onSlide, PATIENTLY).toMatch(/Halfway in a shape.*and under it.*“Listen”/s);

  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  // Apart from the typed word the file must be exactly theirs, and the deck below must be
  // untouched: typing words gives no reason to rewrite it.
  expect(await readFile(wordsFile, 'utf8')).toBe(theirWords.replace('Words in a shape', 'Halfway in a shape'));
  expect(await readFile(deckFile, 'utf8')).toBe(theirDeck);
});

test('a presentation gets the whole name that is typed while another program moves the shown slide far down', async () => {
  const { window, place, folder, read, painted } = await openGallery();
  await painted();
  await window.click('.scene-document-words', { count: 2 });
  await expect.poll(() => read(`document.activeElement.matches('.scene-document-rename input')`), PATIENTLY).toBe(true);
  await window.press('Control+a');
  // Half of the name is typed before the files change and half after, so a field that was closed
  // or filled anew in between would not give "Spring".
  for (const key of 'Spr') await window.press(key);
  const wordsFile = join(folder, 'slides.md');
  // The first group is the shown slide, the second runs from "texts" to the section marker, and
  // the two change places. The marker is matched by a lookahead and stays where it is. "Theirs"
  // lets the test see when the change has arrived.
  const theirs = (await readFile(wordsFile, 'utf8'))
    .replace('Words in a shape', 'Theirs')
    .replace(/(<!-- slide: shapes -->.*)(<!-- slide: texts -->.*)(?=<!-- section: together -->)/s, '$2$1');
  await writeFile(wordsFile, theirs);
  const root = `document.querySelector('.materialized-slide-host')?.shadowRoot`;
  await expect.poll(() => read(`${root}?.textContent ?? ''`), PATIENTLY).toContain('Theirs');
  const placeOf = (selector: string) => `document.querySelector('${selector}').getBoundingClientRect()`;
  // The active thumbnail has to end above the lower edge of the list, which means that the list
  // has followed the slide down.
  const isListed = `${placeOf('.scene-thumbnail.is-active')}.bottom < ${placeOf('.scene-slide-list')}.bottom`;
  expect(await read(isListed)).toBe(true);
  for (const key of 'ing') await window.press(key);
  await window.press('Enter');
  // The folder itself takes the name. A list with one entry also shows that nothing is left under
  // the old one.
  await expect.poll(() => readdir(place), PATIENTLY).toEqual(['Spring']);
});
