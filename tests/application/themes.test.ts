/** Another theme and another slide size for a whole presentation, and both undone, down to the files. */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { rescaleThemeFiles } from '../../packages/app/src/main/themes/operations/slide-size.ts';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };
const ROOT = resolve(import.meta.dirname, '../..');
const BUNDLED = join(ROOT, 'packages/app/bundled');

const gallery = (folder: string) => cp(join(ROOT, 'fixtures/gallery'), folder, { recursive: true });

/** The example of "Basic", with another theme beside it that is 4:3 and has no layout for quotes. */
async function exampleWithSquareTheme(folder: string): Promise<void> {
  const theme = { themeKey: 'basic' };
  const options = { theme, createExampleSlides: true, systemFolderOf: () => undefined };
  // The function wants the parent folder and the name separately, so the path is taken apart
  // again.
  await createPresentationFolder(dirname(folder), basename(folder), BUNDLED, options);
  const square = join(folder, 'themes/square');
  await cp(join(BUNDLED, 'themes/stage'), square, { recursive: true });
  // This is the gap that the second test is about. It is made before the rescaling, so that the
  // removed layout can't come back among the changes written below.
  await rm(join(square, 'quote.json'));
  // 1440 by 1080 is 4:3. The call returns the new texts instead of writing them, and their paths
  // count from the presentation's folder, not from the theme's.
  const { changes } = await rescaleThemeFiles(square, { width: 1440, height: 1080 }, 'fit');
  for (const { path, text } of changes) {
    // The name occurs in the master, and the replacement leaves texts without it as they are. A
    // name of its own lets the test find the tile "Square" beside "Stage".
    await writeFile(join(folder, path), text!.replace('"name": "Stage"', '"name": "Square"'));
  }
}

/**
 * Prepares the folder before the application starts, so that it opens the finished files. The
 * readers it returns look at the two sides of a change: files() at the disk and slide() at the
 * canvas.
 */
async function openPresentation(prepare: (folder: string) => Promise<void>) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-themes-'));
  const folder = join(place, 'Talk');
  await prepare(folder);
  const application = await startApplication({ opens: folder, displays: '{1440x900}' });
  // Stopping comes first, so that nothing is still written into the folder while it is removed.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  const shown = `document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector('.vq-scene-slide')`;
  // From here on there is a slide, so a test can call slide() once, without polling, to remember
  // how it looked.
  await expect.poll(() => read(`Boolean(${shown})`), PATIENTLY).toBe(true);
  return {
    window,
    read,
    /** Every file that isn't hidden, with what it holds. */
    async files() {
      // The keys are paths within the folder, without the leading slash, so tests can name a file
      // such as "themes/stage/master.json". Being sorted, they also come in a steady order.
      const entries = await readdir(folder, { recursive: true, withFileTypes: true });
      const paths = entries.filter((entry) => entry.isFile()).map(({ parentPath, name }) => join(parentPath, name));
      const shown = paths.filter((path) => !path.slice(folder.length).includes('/.')).sort();
      // One character for each byte, so that binary files compare exactly as well.
      const read = shown.map(async (path) => [path.slice(folder.length + 1), await readFile(path, 'latin1')] as const);
      return Object.fromEntries(await Promise.all(read));
    },
    /** The colours and the shape of the slide on the canvas. */
    slide: () =>
      read(`(() => {
        const slide = ${shown};
        if (!slide) return null;
        const { width, height } = slide.getBoundingClientRect();
        const { backgroundColor, color } = getComputedStyle(slide);
        return { backgroundColor, color, ratio: Math.round((width / height) * 100) / 100 };
      })()`),
  };
}

test('a presentation gets another theme and another size, and has its old files when both are undone', async () => {
  const { window, read, files, slide } = await openPresentation(gallery);
  // Both are taken before the first change, and each undo below has to lead back to both.
  const [before, look] = [await files(), await slide()];
  // The ratio doesn't depend on how far the canvas is zoomed. A slide of 16:9 gives 1.777…,
  // rounded to 1.78, and one of 4:3 gives 1.33.
  expect(look).toMatchObject({ backgroundColor: 'rgb(255, 255, 255)', ratio: 1.78 });
  await window.click('[role=tab][id$="-presentation"]');

  await window.click('Change theme…');
  await expect.poll(() => read(`document.querySelectorAll('.theme-chooser .theme-tile').length`), PATIENTLY).toBe(7);
  await window.click('Stage');
  // A click on a disabled button does nothing, so the test waits until the choice can be made.
  await expect.poll(() => read(`document.querySelector('.theme-chooser .primary').disabled`), PATIENTLY).toBe(false);
  await window.click('Choose');
  // Both themes have the same shape, so the change goes through without a question. The second
  // test meets one here.
  await expect.poll(slide, PATIENTLY).toMatchObject({ color: 'rgb(247, 245, 242)', ratio: 1.78 });
  // The chosen theme is copied into the presentation, and the undo has to remove those files
  // again, not just name the old theme.
  await expect.poll(async () => Object.keys(await files()), PATIENTLY).toContain('themes/stage/master.json');
  await window.press('Control+z');
  await expect.poll(slide, PATIENTLY).toEqual(look);
  await expect.poll(files, PATIENTLY).toEqual(before);

  // Setting the value from a script fires no event, so one is sent by hand. The setter comes from
  // the prototype, to get past one that a framework may have put on the element itself to track
  // its value.
  await read(`(() => {
    const select = document.querySelector('.scene-inspector select[aria-label="Slide size"]');
    Object.getOwnPropertyDescriptor(HTMLSelectElement.prototype, 'value').set.call(select, 'standard');
    select.dispatchEvent(new Event('change', { bubbles: true }));
  })()`);
  // Another size leaves open how the contents should follow, so the author is asked. Enter takes
  // the answer that has the focus.
  await expect.poll(() => read(`document.activeElement?.localName`), PATIENTLY).toBe('velmora-questions');
  await window.press('Enter'); // "Fit"
  await expect.poll(slide, PATIENTLY).toMatchObject({ ratio: 1.33 });
  await window.press('Control+z');
  await expect.poll(slide, PATIENTLY).toEqual(look);
  await expect.poll(files, PATIENTLY).toEqual(before);
}, 120_000);

test('slides go to a theme of another shape as the author says, with the layout that it lacks', async () => {
  const { window, read, files, slide } = await openPresentation(exampleWithSquareTheme);
  const [before, look] = [await files(), await slide()];
  await window.click('[role=tab][id$="-presentation"]');
  await window.click('Change theme…');
  await window.shows('Square');
  await window.click('Square');
  await expect.poll(() => read(`document.querySelector('.theme-chooser .primary').disabled`), PATIENTLY).toBe(false);
  await window.click('Choose');
  // The theme is 4:3 and the presentation isn't, so choosing it asks the same question as a new
  // slide size does.
  await expect.poll(() => read(`document.activeElement?.localName`), PATIENTLY).toBe('velmora-questions');
  await window.press('Enter'); // "Fit"
  await expect.poll(slide, PATIENTLY).toMatchObject({ color: 'rgb(247, 245, 242)', ratio: 1.33 });

  const quote = 'themes/square/quote.json';
  // The canvas can be ahead of the disk. Waiting for the deck to name the new theme keeps the
  // snapshot below from being taken too early.
  await expect.poll(async () => (await files())['presentation.velc'], PATIENTLY).toContain('"theme": "square"');
  const after = await files();
  // A file that wasn't there before counts as changed, because before[file] is undefined. So the
  // deck is rewritten, the missing layout is added, and the theme's other files stay untouched.
  expect(Object.keys(after).filter((file) => after[file] !== before[file])).toEqual(['presentation.velc', quote]);
  await window.press('Control+z');
  await expect.poll(slide, PATIENTLY).toEqual(look);
  await expect.poll(files, PATIENTLY).toEqual(before);
  // Redo has to bring back the same bytes, the added layout included.
  await window.press('Control+y');
  await expect.poll(files, PATIENTLY).toEqual(after);
}, 120_000);
