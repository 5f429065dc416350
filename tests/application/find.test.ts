/** An author finds commands and words by keys alone, with a real host behind the window. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { asks } from './export-menu.ts';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

async function openEditor() {
  const { application, window, folder, read, painted } = await openGallery();
  await painted();
  const type = async (words: string) => {
    for (const key of words) await window.press(key);
  };
  /** Where the keyboard is, the count in the bar, the number of marks and the words that an editor has open. */
  const found = () =>
    read(`(() => {
      const root = document.querySelector('.materialized-slide-host').shadowRoot;
      const open = root.querySelector('[data-vq-text-editing]')?.dataset.vqObject ?? null;
      const marks = CSS.highlights.get('vq-found')?.size ?? 0;
      return [document.activeElement.ariaLabel, document.querySelector('.scene-find .unit')?.innerText, marks, open].join();
    })()`);
  return { application, window, folder, read, type, found };
}

test('words are found on all slides, marked where they stand and replaced in one step', async () => {
  const { application, window, folder, type, found } = await openEditor();
  await window.press('Control+f');
  await type('words');
  await expect.poll(found, PATIENTLY).toBe('Find text,7 matches,1,');
  await window.press('Enter');
  await expect.poll(found, PATIENTLY).toBe('Find text,1 of 7,1,rectangle');
  // The next one stands on another slide, which has two. One of them is on a path, where only its readable twin is marked.
  await window.press('Enter');
  await expect.poll(found, PATIENTLY).toBe('Find text,2 of 7,2,grown');
  await window.press('Shift+Enter');
  await window.press('Shift+Enter'); // before the first one comes the last: the notes of a slide
  await expect.poll(found, PATIENTLY).toBe('Find text,7 of 7,3,');
  await window.press('Escape'); // to the words that were found
  await expect.poll(found, PATIENTLY).toMatch(/^Edit Presenter notes,/);
  await window.press('Alt+5'); // all slides stand where the bar was
  await expect.poll(() => window.text('.is-light-table'), PATIENTLY).not.toBe('');
  await window.press('Control+f');
  await expect.poll(found, PATIENTLY).toMatch(/^Find text,7 matches,/);

  // What is typed behind a menu beside open words is for the search all the same.
  await window.press('Enter');
  await expect.poll(found, PATIENTLY).toBe('Find text,4 of 7,3,heading');
  await window.click('Search mode');
  await asks(window, 'Find and replace');
  for (const key of ['ArrowDown', 'ArrowDown', 'Enter']) await window.press(key);
  await window.shows('Replace all');
  await type('Terms');
  await window.click('Replace all');
  await window.shows('Replaced 7 matches');
  await window.press('Control+s');
  const saved = async () => (await readFile(join(folder, 'slides.md'), 'utf8')).match(/words|terms/gi)?.join(' ');
  await expect.poll(saved, PATIENTLY).toBe('Terms '.repeat(7).trim());
  await window.press('Control+z'); // the replacement, not what was typed into the field
  await window.press('Escape');
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  expect(await saved()).toBe('Words words Words Words Words Words words');
});

test('a command is found by its name and runs by Return; the panel of keys closes by Escape', async () => {
  const { window, read, type } = await openEditor();
  const slides = () => read(`document.querySelectorAll('.scene-thumbnail').length`);
  const count = (await slides()) as number;
  await window.press('Control+/');
  await window.shows('Actual size');
  await type('new sl');
  await window.press('Enter');
  await expect.poll(slides, PATIENTLY).toBe(count + 1);

  const skipped = () => read(`document.querySelectorAll('.scene-thumbnail.is-skipped').length`);
  const before = await skipped();
  await window.press('Control+/'); // while the new slide is on its way
  await window.type('keyboard'); // by an input method, whose words can't wait
  await window.press('Enter');
  await window.shows('Nudge the selection');
  await type('h'); // a search, not the key that skips a slide
  await window.press('Escape');
  await expect.poll(() => window.text('.keyboard-shortcuts-panel'), PATIENTLY).toBe('');
  expect(await skipped()).toBe(before);
});

test('what is typed behind a shortcut goes to the place that it opens, however late the window draws', async () => {
  const { window, read, placeOf } = await openGallery();
  await window.click(await placeOf('Words'), { count: 2 });
  const field = () =>
    read(`(() => {
      const { ariaLabel, localName, value } = document.activeElement;
      return [ariaLabel || localName, value].join();
    })()`);
  const editing = `document.querySelector('.materialized-slide-host').shadowRoot.activeElement?.isContentEditable`;
  await expect.poll(() => read(editing), PATIENTLY).toBe(true);
  await read(`(() => {
    const draw = requestAnimationFrame.bind(window);
    window.requestAnimationFrame = (run) => draw((time) => setTimeout(run, 400, time));
  })()`);
  const openers = { 'Control+/': 'Search commands', 'Control+k': 'Link destination', 'Control+j': 'Slide number' };
  for (const [keys, label] of Object.entries(openers)) {
    await window.press(keys);
    await window.press('1');
    expect(await field()).toBe(`${label},1`);
    await window.press('Escape');
    await expect.poll(field, PATIENTLY).not.toContain(label);
  }
  expect(await placeOf('Words in a shape')).toBeDefined();

  await window.press('Control+Shift+d');
  await window.press('Control+f'); // while the new slide is on its way
  await window.type('語'); // by an input method, whose words can't wait
  expect(await field()).toMatch(/,語$/);
});
