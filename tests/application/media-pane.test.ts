/** The media library beside the slides: its files are put on slides, get names and folders, go and are found again. */
import { readdir, readFile, rename, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { middleOf } from './found.ts';
import { openGallery } from './open-gallery.ts';
import type { PagePoint } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

async function openLibrary() {
  const { application, window, folder, read, painted } = await openGallery({
    displays: '{1440x900}',
    // Runs on the copy before it is opened. Nine zero bytes behind the end of a JPEG don't change
    // what it shows, but make "door.jpg" a file with other content than "window.jpg".
    prepare: async (copy) => {
      const [door, picture] = [join(copy, 'media/door.jpg'), join(copy, 'media/window.jpg')];
      await writeFile(door, Buffer.concat([await readFile(picture), Buffer.alloc(9)]));
    },
  });
  await painted();
  await window.press('Control+Shift+M');
  // A row that still moves would be somewhere else by the time of the click.
  await window.restingMiddleOf('.scene-media-list'); // it slides in

  // Paths are relative to the media folder, and those of folders end with a slash, as in "Doors/".
  const row = (path: string) => middleOf(window, `document.querySelector('[data-vq-media="media/${path}"]')`);
  // The selector is put between single quotes, so it can't contain any.
  const onSlide = (selector: string) =>
    middleOf(window, `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('${selector}')`);
  const rows = () => read(`[...document.querySelectorAll('.scene-media-label')].map((name) => name.innerText)`);
  /** Menus and questions of the shell stand beside the page. */
  const isAsked = async () => {
    // The focus tells it: it is then in an element directly below the root, and not in the body.
    const isOpen = `document.activeElement !== document.body && document.activeElement?.parentElement === document.documentElement`;
    await expect.poll(() => read(isOpen), PATIENTLY).toBe(true);
  };
  // Opens the menu at a point with the right button, then picks entries by typing how they begin.
  // Several entries go through several lists, one after the other.
  const choose = async (at: PagePoint, ...entries: readonly string[]): Promise<void> => {
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
      const { session } = window.window.page as ChromiumPage;
      await session.send('Input.dispatchMouseEvent', { type, ...at, button: 'right', clickCount: 1 });
    }
    // Letters typed before the menu has the focus would go to the page.
    await isAsked();
    for (const entry of entries) {
      for (const letter of entry) await window.press(letter);
      await window.press('Enter');
    }
  };
  // Nothing here presses Control+s, so polling this also shows that the application saves by
  // itself.
  const written = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  const layers = () => read(`[...document.querySelectorAll('.scene-layer')].map((layer) => layer.innerText)`);
  const media = join(folder, 'media');
  return { application, window, media, read, row, onSlide, rows, isAsked, choose, written, layers };
}

test('files go from the library onto the slide, and slides follow when they get other names and folders', async () => {
  const { window, media, read, row, onSlide, rows, choose, written, layers } = await openLibrary();
  await expect.poll(rows, PATIENTLY).toEqual(['door.jpg', 'film.webm', 'sound.ogg', 'tree.glb', 'window.jpg']);
  const before = (await layers()) as string[];
  // The diamond isn't a picture, so the file becomes an object of its own and the layers grow by
  // one.
  await window.drag(await row('door.jpg'), await onSlide('[data-vq-object=diamond]'));
  await expect.poll(async () => ((await layers()) as string[]).length, PATIENTLY).toBe(before.length + 1);
  await expect.poll(written, PATIENTLY).toContain('media/door.jpg');

  // Dropped onto a picture, a file takes its place.
  await window.drag(await row('window.jpg'), await onSlide('.vq-scene-media'));
  // The number of layers stays, and the slide names the other file. Undoing puts "door.jpg" back,
  // which the renaming below needs: it has to change a file that a slide uses.
  await expect.poll(written, PATIENTLY).not.toContain('media/door.jpg');
  expect(((await layers()) as string[]).length).toBe(before.length + 1);
  await window.press('Control+z');
  await expect.poll(written, PATIENTLY).toContain('media/door.jpg');

  // Nobody waits for the next frame.
  await read(`{
    const draw = (window.drawFrame = requestAnimationFrame.bind(window));
    window.requestAnimationFrame = (run) => draw((time) => setTimeout(run, 200, time));
  }`);
  await window.click(await row('door.jpg'));
  await window.press('F2');
  // Waits for one of the delayed frames, then puts the browser's own function back. By then the
  // field for the name has to be open and focused, although frames come late.
  await read(`new Promise(requestAnimationFrame).then(() => void (window.requestAnimationFrame = drawFrame))`);
  expect(await read(`document.activeElement?.value`)).toContain('door');
  // Typed without an ending; the file keeps its ".jpg".
  await window.type('Old gate');
  await window.press('Enter');
  await expect.poll(written, PATIENTLY).toContain('media/Old gate.jpg');
  // The focus returns to the same file under its new name, so that keys go on working on it.
  await expect.poll(() => read(`document.activeElement?.dataset.vqMedia`), PATIENTLY).toBe('media/Old gate.jpg');

  // The library is read again before the first answer is there.
  await read(`{
    const { send } = WebSocket.prototype;
    WebSocket.prototype.send = function (data) {
      const isReading = new TextDecoder('latin1').decode(data).includes('media-inventory');
      setTimeout(() => send.call(this, data), isReading ? 400 : 0);
    };
  }`);
  // The row lends its horizontal place alone. The menu is opened 600 pixels down, and "new" picks
  // the entry that makes a folder.
  await choose({ ...(await row('window.jpg')), y: 600 }, 'new');
  // The answer that lists the library is late by 400 milliseconds, and the new folder must still
  // get its field.
  await expect.poll(() => read(`document.activeElement?.value`), PATIENTLY).toBe('untitled folder');
  await window.type('Doors');
  await window.press('Enter');
  await window.drag(await row('Old gate.jpg'), await row('Doors/'));
  await expect.poll(written, PATIENTLY).toContain('media/Doors/Old gate.jpg');
  expect(await readdir(join(media, 'Doors'))).toEqual(['Old gate.jpg']);
  // The folder comes first, followed by what is in it, then the files beside it.
  expect(await rows()).toEqual(['Doors', 'Old gate.jpg', 'film.webm', 'sound.ogg', 'tree.glb', 'window.jpg']);

  // A film shows its beginning until it plays.
  await window.click(await row('film.webm'), { count: 2 });
  await onSlide('[data-vq-movie-still]');
  // With PICTURES set to a folder, the run leaves pictures there to look at.
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/media-pane.png`, await window.picture());
});

test('a missing file is replaced by its namesake, and unused ones go after a look', async () => {
  const { window, media, read, row, rows, isAsked, choose, written } = await openLibrary();
  // Renamed behind the application's back. The old name stays in the list because a slide still
  // uses it, and the new one joins it.
  await rename(join(media, 'sound.ogg'), join(media, 'sound.opus'));
  await expect
    .poll(rows, PATIENTLY)
    .toEqual(['door.jpg', 'film.webm', 'sound.ogg', 'sound.opus', 'tree.glb', 'window.jpg']);
  // "locate" is an entry of the menu, and "sound" picks the file in the list that follows.
  await choose(await row('sound.ogg'), 'locate', 'sound');
  await expect.poll(written, PATIENTLY).toContain('media/sound.opus');
  await expect.poll(rows, PATIENTLY).toEqual(['door.jpg', 'film.webm', 'sound.opus', 'tree.glb', 'window.jpg']);

  await window.press('Control+/');
  await window.type('clean up');
  await window.press('Enter');
  // No slide of this copy uses "door.jpg", so it is the one file offered for deletion.
  await window.shows('1 checked file');
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/clean-up.png`, await window.picture());
  await window.click('Delete');
  await expect.poll(rows, PATIENTLY).toEqual(['film.webm', 'sound.opus', 'tree.glb', 'window.jpg']);
  // The dialog has to be gone before the next click, which is meant for the list behind it.
  await expect.poll(() => read(`document.querySelector('.clean-up-dialog') === null`), PATIENTLY).toBe(true);

  // What slides use goes only when its author says so.
  await window.click(await row('film.webm'));
  await window.press('Delete');
  await isAsked();
  // The focus begins on the answer that changes nothing. One Tab leads to "Leave empty frames",
  // two lead to "Remove from slides".
  await window.press('Enter'); // "Cancel"
  expect(await rows()).toContain('film.webm');
  await window.press('Delete');
  await isAsked();
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/delete-media.png`, await window.picture());
  await window.press('Tab');
  await window.press('Enter'); // "Leave empty frames"
  await expect.poll(rows, PATIENTLY).toEqual(['sound.opus', 'tree.glb', 'window.jpg']);
});

test('a deleted picture comes back with its places on slides, and then never goes to the trash', async () => {
  const { application, window, media, row, rows, isAsked, written } = await openLibrary();
  await window.click(await row('window.jpg'));
  await window.press('Delete');
  await isAsked();
  for (const key of ['Tab', 'Tab', 'Enter']) await window.press(key); // "Remove from slides"
  await expect.poll(written, PATIENTLY).not.toContain('media/window.jpg');
  expect(await rows()).not.toContain('window.jpg');
  // One step brings back both the file in the library and its places on the slides.
  await window.press('Control+z');
  await expect.poll(written, PATIENTLY).toContain('media/window.jpg');
  await expect.poll(rows, PATIENTLY).toContain('window.jpg');
  await window.press('Control+q').catch(() => undefined); // the page is gone before the key is released
  // Waits for the end of the program. A deletion that was undone must not be carried out while
  // quitting, so the folder is read afterwards.
  expect(await application.ended).toBe(0);
  expect(await readdir(media)).toContain('window.jpg');
});
