/** Somebody presents a slide whose model moves: it is filmed first, plays, and rests. The next show films nothing. */
import { mkdtemp, readdir, rm, stat } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { tellPage } from '../../packages/app/src/main/requests/page-events.ts';
import { windowCommandsContract } from '../../packages/app/src/shared/contracts/window-commands.ts';
import { copySpace } from './copy-space.ts';
import { startApplication, type TestWindow } from './start-application.ts';

/**
 * Filming takes far longer than drawing, so these polls may last two minutes each, within the five
 * minutes of the whole test.
 */
const PATIENTLY = { timeout: 120_000, interval: 200 };

/** The audience's 3D layer in few colours, once a film of 1080 lines shows there. */
const FILMED_LAYER = `(() => {
  const stage = document.querySelector('.show-stage')?.shadowRoot;
  const layer = stage?.querySelector('.layer:not([inert]) canvas.vq-scene-3d');
  if (layer?.height !== 1080) return null;
  const context = new OffscreenCanvas(64, 36).getContext('2d');
  context.drawImage(layer, 0, 0, 64, 36);
  const { data } = context.getImageData(0, 0, 64, 36);
  return Array.from(data, (value) => value >> 3).join(' ');
})()`;

test('a moving model is filmed before the show, plays and rests; a second show films nothing', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-presenting-3d-'));
  await copySpace(join(place, 'Talk'));
  const application = await startApplication({ opens: join(place, 'Talk'), displays: '{1280x800}{1024x768}' });
  onTestFinished(async () => {
    // The application stops before its folder goes, so it doesn't lose files that it still has
    // open.
    await application.stop();
    await rm(place, { recursive: true });
  });
  const editor = application.windows()[0]!;
  await editor.shows('Present');
  // A page that can't run the script, for example because its window is closing, counts as one
  // without a film.
  const layerOf = ({ window }: TestWindow) => window.page.runScript(FILMED_LAYER).catch(() => null);
  const audience = async (): Promise<TestWindow> => {
    let shown: TestWindow | undefined;
    const find = async () => {
      for (const window of application.windows().slice(1)) {
        // The colours are cut to 0 to 31, so an empty layer reads as zeros alone and has no digit
        // from 1 to 9. A missing layer gives null, which the test reads as the word "null", again
        // without a digit.
        if (/[1-9]/.test((await layerOf(window)) as string)) shown = window; // something is painted
      }
      return shown !== undefined;
    };
    await expect.poll(find, PATIENTLY).toBe(true);
    await new Promise((settle) => setTimeout(settle, 400)); // until it counts as seen
    return shown!;
  };
  const folder = join(application.state, '3d-movies');
  const films = async () => {
    // The names are relative to the folder and include subfolders, so joining them to it gives the
    // path for stat.
    const names = await readdir(folder, { recursive: true });
    const files = names.filter((name) => /(?<!-small)\.mp4$/.test(name)); // some computers make small ones beside
    return Promise.all(
      files.map(async (name) => {
        // Size alone wouldn't tell a film from one made again with the same length; with the
        // inode, a file that was replaced shows up in the comparison at the end.
        const { ino, size } = await stat(join(folder, name));
        return [name, ino, size];
      }),
    );
  };

  // The author has all of it filmed, and one film is lost.
  const marks = () => editor.window.page.runScript(`document.querySelectorAll('.scene-thumbnail-unrendered').length`);
  tellPage(editor.window.page, windowCommandsContract.onCommand, { command: 'render-all', activationId: '1' });
  // The one mark is awaited first, since a wait for none could succeed before the filming has
  // begun.
  await expect.poll(marks, PATIENTLY).toBe(1);
  await expect.poll(marks, PATIENTLY).toBe(0);
  // Sorts by size, the third entry of each film, from large to small. Removing the first leaves
  // the show something to make, which is why the editor has to say that it prepares.
  const [largest] = (await films()).toSorted((a, b) => Number(b[2]) - Number(a[2]));
  await rm(join(folder, String(largest![0])));

  await editor.click('Present');
  await editor.shows('Preparing presentation…');
  const window = await audience();
  const before = await layerOf(window);
  await window.press('ArrowRight');
  await expect.poll(() => layerOf(window), PATIENTLY).not.toBe(before);
  // After a second the movement should be over. Two looks 300 ms apart must then be equal, and
  // differ from the look before the key, so the model has both moved and come to rest.
  await new Promise((settle) => setTimeout(settle, 1000));
  const rest = await layerOf(window);
  expect(rest).not.toBe(before);
  await new Promise((settle) => setTimeout(settle, 300));
  expect(await layerOf(window)).toBe(rest);
  const end = async (shown: TestWindow) => {
    await shown.press('Escape').catch(() => undefined); // its page goes at once
    await expect.poll(() => application.windows().length).toBe(1);
  };
  // The lost film is back beside the others before the show ends; this list is what the second
  // show is measured against.
  await expect.poll(async () => (await films()).length, PATIENTLY).toBe(3);
  await end(window);

  const filmed = await films();
  await editor.click('Present');
  const again = await audience();
  // Names, inodes and sizes are all as before, so the second show has neither added a film nor
  // replaced one.
  expect(await films()).toEqual(filmed);
  await end(again);
}, 300_000);
