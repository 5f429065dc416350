/** An author comments on slides, with a real host behind the window: what is posted is in the files, undo takes it back. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

/**
 * Stands in the file before the editor opens, on the slide "texts". The tests count on it as the
 * first comment, ahead of those they post.
 */
const QUESTION = {
  slide: 'texts',
  author: { name: 'Mira', id: 'local:00000000-0000-4000-8000-000000000000' },
  created: '2026-03-01T09:30:00.000Z',
  text: 'Is this too small?',
  position: { x: 400, y: 300 },
};

/**
 * Only those fields of a written comment that the tests look at.
 */
interface WrittenComment {
  readonly text: string;
  readonly slide: string;
  readonly position: { readonly x: number; readonly y: number };
  readonly resolved?: boolean;
  readonly replies?: Readonly<Record<string, { readonly text: string }>>;
}

interface WrittenComments {
  /**
   * A file without comments may lack the field altogether, which saved reads as an empty list.
   */
  readonly comments?: Readonly<Record<string, WrittenComment>>;
}

async function openEditor() {
  const { window, folder, read, painted } = await openGallery({
    prepare: async (copy) => {
      const file = join(copy, 'presentation.velc');
      const written = JSON.parse(await readFile(file, 'utf8')) as object;
      // Puts the question in place of whatever comments the gallery has, so the expected lists
      // don't depend on the fixture.
      await writeFile(file, JSON.stringify({ ...written, comments: { question: QUESTION } }, null, 2));
    },
  });
  await painted();
  return {
    window,
    read,
    // Presses one key per character, so "cut this?" arrives as nine presses.
    type: async (words: string) => {
      for (const key of words) await window.press(key);
    },
    // Joins the labels of all pins into one string, which is empty when the slide has none.
    pins: () => read(`Array.from(document.querySelectorAll('.scene-comment-pin'), (pin) => pin.ariaLabel).join()`),
    // Saves on each call and reads the file right after. A read may come before the save has
    // ended, so callers poll, and every try saves again.
    saved: async () => {
      await window.press('Control+s');
      const written = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')) as WrittenComments;
      const { comments = {} } = written;
      return Object.values(comments);
    },
  };
}

test('a comment is pinned to the slide, moved, and taken back step by step', async () => {
  const { window, read, type, pins, saved } = await openEditor();
  await window.press('c');
  await window.shows('Is this too small?');
  // The layer of the pins covers the slide, so its box tells where the slide lies in the window
  // and how long one of its 1920 units is. With a width of 960 the unit is 0.5, and the point
  // 600,400 lies 300 and 200 pixels from the corner.
  const slide = (await read(`(() => {
    const { x, y, width } = document.querySelector('.scene-comment-pins').getBoundingClientRect();
    return { x, y, unit: width / 1920 };
  })()`)) as { x: number; y: number; unit: number };
  const at = (x: number, y: number) => ({ x: slide.x + x * slide.unit, y: slide.y + y * slide.unit });
  await window.click(at(600, 400));
  await type('cut this?');
  await window.press('Enter');
  // The pattern spans the whole string, so this is the only pin. The question belongs to another
  // slide and appears in the list alone.
  await expect.poll(pins, PATIENTLY).toMatch(/^Comment by .+: cut this\?$/);
  // A click hits whole pixels, which are seldom whole units of the slide: 599.3 counts as 600.
  const nearly = (length: number) => Math.round(length / 10) * 10;
  const places = async () => (await saved()).map(({ position: { x, y } }) => `${nearly(x)},${nearly(y)}`);
  await expect.poll(places, PATIENTLY).toEqual(['400,300', '600,400']);

  // Grips the pin 10 units off its point and pulls it by 300 and 100. The comment moves by that
  // distance, to 900,500, and doesn't jump to where the pointer lets go, at 910,490.
  await window.pull(at(610, 390), at(910, 490));
  await expect.poll(places, PATIENTLY).toEqual(['400,300', '900,500']);
  // Moving and posting are steps of their own: the first undo brings the comment back to its old
  // place, the second removes it.
  await window.press('Control+z');
  await expect.poll(places, PATIENTLY).toEqual(['400,300', '600,400']);
  await window.press('Control+z');
  await expect.poll(places, PATIENTLY).toEqual(['400,300']);
  expect(await pins()).toBe('');
});

test('a thread is found on its slide, answered and resolved', async () => {
  const { window, read, type, pins, saved } = await openEditor();
  await window.click('Comment');
  await window.shows('Slide 2');
  // Choosing the thread also goes to its slide, which is why its pin can be seen next.
  await window.click('.scene-thread');
  await expect.poll(pins, PATIENTLY).toBe('Comment by Mira: Is this too small?');
  await window.click('.scene-comment-composer textarea');
  await type('no');
  await window.press('Enter');
  const thread = async () => {
    // Takes the first comment. Should the file have none yet, the question stands in with no
    // reply, and the poll goes on.
    const [{ resolved = false, replies = {} } = QUESTION as WrittenComment] = await saved();
    return [resolved, ...Object.values(replies).map(({ text }) => text)];
  };
  await expect.poll(thread, PATIENTLY).toEqual([false, 'no']);
  await window.click('Resolve thread');
  await window.shows('Reopen this thread to reply.');
  await expect.poll(thread, PATIENTLY).toEqual([true, 'no']);
  await window.press('Escape'); // closes the thread, then the comments
  await window.shows('Click the slide to add a comment.');
  await window.press('Escape');
  await expect.poll(() => read(`document.querySelector('.scene-inspector') !== null`), PATIENTLY).toBe(true);

  // Lists the words of every pressed tool, so a list of exactly one shows that choosing a tool
  // releases the other.
  const pressed = `[...document.querySelectorAll('[data-placement-tool][aria-pressed]')].map((tool) => tool.innerText)`;
  await window.press('c');
  await expect.poll(() => read(pressed), PATIENTLY).toEqual(['Comment']);
  await window.click('Text');
  await expect.poll(() => read(pressed), PATIENTLY).toEqual(['Text']);
});

test('a slide that is cut while its comments are read keeps them where it is pasted', async () => {
  const { window, read, pins, saved } = await openEditor();
  const thumbnails = `[...document.querySelectorAll('[data-vq-slide]')].map((slide) => slide.dataset.vqSlide)`;
  const slides = () => read(thumbnails) as Promise<string[]>;
  const [first, second, third] = await slides();
  expect(second).toBe('texts');
  await window.press('c');
  await window.click('[data-vq-slide=texts]');
  await window.press('Control+x');
  await expect.poll(slides, PATIENTLY).not.toContain('texts');
  await window.press('ArrowDown');
  await window.press('Control+v');
  // After the cut the order is first, third. Moving down before pasting puts the slide at index 2
  // or later. Until it is there, indexOf gives -1, which keeps the poll waiting as well.
  await expect.poll(async () => (await slides()).indexOf('texts'), PATIENTLY).toBeGreaterThan(1);
  expect((await slides()).slice(0, 2)).toEqual([first, third]);
  await expect.poll(pins, PATIENTLY).toBe('Comment by Mira: Is this too small?');
  // The comment names its slide by id, so it stays attached only because the pasted slide is
  // "texts" again.
  expect((await saved()).map(({ slide }) => slide)).toEqual(['texts']);
});
