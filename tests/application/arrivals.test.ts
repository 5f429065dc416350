/** What lands on a slide long after its author asked for it. */
import { readdir, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { openGallery } from './open-gallery.ts';
import { slowHost } from './slow-host.ts';

/**
 * Puts delays between page and host, then acts before the answer can have come: dropped files wait
 * through `SLOW_FILES`, other requests through `slowHost`. The tests go on typing, undoing,
 * changing slides or closing the window in that gap. What counts in the end is mostly the saved
 * presentation on disk, read after a poll or after the application has ended. The delay has to be
 * set up in the page before the action that it should hold back.
 */
const PATIENTLY = { timeout: 20_000 };
const MEDIA = resolve(import.meta.dirname, '../../fixtures/gallery/media');
const PICTURE = join(MEDIA, 'window.jpg');

/** In the page: from now on a dropped file takes its time to the host. */
const SLOW_FILES = `globalThis.fileTime = 1500;
{
  const { send } = WebSocket.prototype;
  const isFile = (data) => /import-dropped-file|copy-into-media/.test(new TextDecoder('latin1').decode(data));
  WebSocket.prototype.send = function (data) {
    if (isFile(data)) setTimeout(() => send.call(this, data), fileTime);
    else send.call(this, data);
  };
}`;

test('pictures land where they were dropped, undo and closing know of them, and their author goes on elsewhere', async () => {
  const { application, window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  await read(SLOW_FILES);
  const { session } = window.window.page as ChromiumPage;
  // Sends the three events of a real drag through the browser's debugging session. `from` is a
  // share of the slide's width, 0.5 being its middle, and the point lies 4 pixels above the lower
  // edge.
  const drop = async (from = 0.5) => {
    const at = (await read(`(() => {
      const { x, y, width, height } = document.querySelector('.materialized-canvas-slide').getBoundingClientRect();
      return { x: x + width * ${from}, y: y + height - 4 };
    })()`)) as { readonly x: number; readonly y: number };
    const data = { items: [], files: [PICTURE], dragOperationsMask: 1 };
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, ...at, data });
    }
  };
  // Counts in the saved file, so a picture that only the page shows does not count yet.
  const pictures = async (slide: string) => {
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    return slides[slide].objects.filter(({ type }: { readonly type: string }) => type === 'image').length as number;
  };
  const before = await pictures('shapes');

  // The file needs 1.5 s to leave the page, and the author changes slides and types meanwhile. The
  // picture must still reach `shapes`, the slide that was shown when it was dropped.
  await drop();
  await window.click('[data-vq-slide=texts]');
  await window.click(await placeOf('Texts'), { count: 2 });
  await window.press('End');
  for (const key of ' All') await window.press(key);
  await expect.poll(() => pictures('shapes'), PATIENTLY).toBe(before + 1);
  // Typed after the picture has arrived on the other slide. "Texts All of it" in one piece proves
  // that its arrival did not end the typing or move the caret.
  for (const key of ' of it') await window.press(key);
  await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toContain('Texts All of it\n');

  await window.press('Escape');
  const redo = () => read(`document.querySelector('button[aria-label^="Redo"]').ariaLabel`);
  await drop();
  // Pressed while the picture is still on its way. Undo has to wait for it and take back the
  // insertion, and the label of Redo names the step that was undone.
  await window.press('Control+z');
  await expect.poll(redo, PATIENTLY).toBe('Redo insert image');
  await drop();
  // Here a move follows the drop, so the one undo belongs to the move and the picture stays. The
  // first picture on this slide was undone, hence a count of 1.
  await window.press('Tab');
  await window.press('ArrowRight');
  await window.press('Control+z'); // the newer step
  await expect.poll(redo, PATIENTLY).toMatch(/move/);
  await expect.poll(() => pictures('texts'), PATIENTLY).toBe(1);
  await read('fileTime = 6000'); // more than the host waits at once
  await drop(0.02); // beside the other one
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  // The picture that stayed plus the one that was still on its way when the window was told to
  // close.
  expect(await pictures('texts')).toBe(2);
});

test('undo and closing wait for sounds and for files of the library as well', async () => {
  const { application, window, place, folder, read, painted } = await openGallery({ displays: '{1440x900}' });
  await painted();
  await read(SLOW_FILES);
  const { session } = window.window.page as ChromiumPage;
  const drop = async (file: string, onto: string) => {
    const at = await window.restingMiddleOf(onto);
    const data = { items: [], files: [file], dragOperationsMask: 1 };
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, ...at, data });
    }
  };
  const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  const sound = join(place, 'song.ogg');
  // The nine extra bytes make its contents differ from the `sound.ogg` that it is made from.
  await writeFile(sound, Buffer.concat([await readFile(join(MEDIA, 'sound.ogg')), Buffer.alloc(9)]));

  await window.click('[role=tab][id$="-presentation"]');
  await drop(sound, '[data-info-title="Choose soundtrack"]');
  await window.press('Control+z');
  const redo = () => read(`document.querySelector('button[aria-label^="Redo"]')?.ariaLabel ?? ''`);
  await expect.poll(redo, PATIENTLY).toBe('Redo change presentation');
  // The name is absent from the saved presentation too, so the undone soundtrack was not written
  // after all.
  expect(await written()).not.toContain('song.ogg');

  await window.press('Control+Shift+M');
  await drop(PICTURE, '.scene-media-list');
  await drop(sound, '[data-info-title="Choose soundtrack"]');
  // Two files are on their way at this moment, one for the library and one as soundtrack. Closing
  // must keep the second both in the presentation and in its `media` folder.
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  expect(await written()).toContain('song');
  expect(await readdir(join(folder, 'media'))).toContain('song.ogg');
});

// Steps that start with `[` are clicked as selectors, the others pressed as keys. The numbers are
// distances from the slide `texts`: `[1]` means that the words left it for the next slide, `[0,
// 1]` that the slide and its copy both have them.
test.each([
  // On the new slide, right behind the one that it left.
  ['objects', ['Control+x', 'Control+Shift+d', 'Control+v'], [1]],
  ['slides', ['[data-vq-slide=texts]', 'Control+c', 'Control+v'], [0, 1]],
])('%s are carried with their last letters, to where their author means', async (_, steps, places) => {
  const { window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  await window.click('[data-vq-slide=texts]');
  await window.click(await placeOf('Texts'), { count: 2 });
  await window.press('End');
  // Set before the typing, so that the last letters can still be on their way when the object or
  // slide is cut or copied.
  await read(slowHost(300));
  for (const key of [...' of mine', 'Escape']) await window.press(key);
  for (const step of steps) await (step.startsWith('[') ? window.click(step) : window.press(step));
  const slidesWithIt = async () => {
    // What stands before the first slide marker is dropped, so each remaining piece starts with
    // its slide's id.
    const [, ...slides] = (await readFile(join(folder, 'slides.md'), 'utf8')).split('<!-- slide: ');
    const texts = slides.findIndex((slide) => slide.startsWith('texts'));
    return slides.flatMap((slide, index) => (slide.includes('Texts of mine') ? [index - texts] : []));
  };
  await expect.poll(slidesWithIt, PATIENTLY).toEqual(places);
});

test('keys that follow a new slide are for that one, however late it comes', async () => {
  const { application, window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  await window.click(await placeOf('Words'));
  const objects = () =>
    read(`[...document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('[data-vq-object]')]
      .map((each) => each.dataset.vqObject)`) as Promise<readonly string[]>;
  await read(slowHost(300));
  for (const keys of ['Control+Shift+d', 'Control+a', 'Delete']) await window.press(keys);
  // No `rectangle` means that the old slide is no longer shown; no `title` and `body` means that
  // the new one was emptied.
  const isEmptied = (shown: readonly string[]) => !['rectangle', 'title', 'body'].some((id) => shown.includes(id));
  await expect.poll(async () => isEmptied(await objects()), PATIENTLY).toBe(true);
  await window.press('Control+w');
  expect(await application.ended).toBe(0);
  // Had the keys acted at once, they would have emptied the old slide, and its rectangle would be
  // gone from the file.
  expect(await readFile(join(folder, 'presentation.velc'), 'utf8')).toContain('"id":"rectangle"');
});
