/** What becomes of open presentations when their window, their folder or the whole browser goes. */
import { cp, mkdir, mkdtemp, readdir, readFile, rename, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { middleOf } from './found.ts';
import { startApplication, type StartedApplication, type TestWindow } from './start-application.ts';

/**
 * Starts the application on copies of the gallery, then takes away a window, the folder or the
 * browser process and checks that edits survive. The helpers find objects on the slide, delete
 * them, type into the heading and answer questions, each through the page of a window. Pages can
 * vanish or reload during these tests, so several helpers take a failed script as "not yet" and
 * ask again. Files are read from disk to see what was really saved.
 */
const PATIENTLY = { timeout: 20_000 };

/**
 * Needs at least one name. The first copy opens with the application, the others through later
 * launches that reach the same one. It returns once there is a window for each name and all of
 * them show a slide.
 */
async function openGalleries(...names: readonly string[]) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-open-'));
  for (const name of names) await cp(resolve('fixtures/gallery'), join(place, name), { recursive: true });
  const application = await startApplication({ opens: join(place, names[0]!), displays: '{1440x900}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  for (const name of names.slice(1)) application.launch({ arguments: [join(place, name)], folder: '/' });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(names.length);
  for (const window of application.windows()) await showsSlide(window);
  return { place, application, window: application.windows()[0]! };
}

const reads = ({ window }: TestWindow, script: string) => window.page.runScript(script);

async function showsSlide(window: TestWindow): Promise<void> {
  // A slide that still carries the waiting mark does not count as painted.
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => reads(window, isPainted).catch(() => false), PATIENTLY).toBe(true);
}

/**
 * The slide lives in a shadow root, which a query on the document does not enter. The id stands in
 * the selector without quotes, so it has to be a plain identifier such as `star`.
 */
const onSlide = (id: string) =>
  `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-object=${id}]')`;

async function deletes(window: TestWindow, id: string): Promise<void> {
  await window.click(await middleOf(window, onSlide(id)));
  await window.press('Delete');
  await isGone(window, id);
}

/**
 * A page that cannot answer gives undefined and not true, so a reload is not mistaken for a
 * deleted object.
 */
const isGone = (window: TestWindow, id: string) =>
  expect.poll(() => reads(window, `${onSlide(id)} === null`).catch(() => undefined), PATIENTLY).toBe(true);

const isAsked = (window: TestWindow) =>
  expect
    .poll(() => reads(window, `document.activeElement.localName === 'velmora-questions'`).catch(() => false), PATIENTLY)
    .toBe(true);

/** The author's answer. The question is gone before the key is released. */
const answers = async (window: TestWindow, ...keys: readonly string[]): Promise<void> => {
  // A key may close the very window it is sent to, and the press then fails although the answer
  // has arrived.
  for (const key of keys) await window.press(key).catch(() => undefined);
};

/** Adds words to the heading. The keys come faster than the host answers. */
async function types(window: TestWindow, words: string): Promise<void> {
  // The double click goes into the text, and End puts the caret behind the last word.
  await window.click(await middleOf(window, onSlide('heading')), { count: 2 });
  await window.press('End');
  // All presses are sent at once, in the order of the letters, without waiting for one to be
  // handled.
  await Promise.all(Array.from(words, (letter) => window.press(letter)));
}

test('words typed right before a window closes are in its files', async () => {
  const { place, application, window } = await openGalleries('Talk');
  await types(window, ' at last');
  // Closing a moment later lets the script return its 0 first. Otherwise the page would be gone
  // before it had answered.
  await reads(window, 'setTimeout(() => close()); 0'); // what the close button asks
  expect(await application.ended).toBe(0);
  expect(await readFile(join(place, 'Talk/slides.md'), 'utf8')).toContain('Shapes at last');
});

test('a window can be closed while its presentation still opens', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-open-'));
  await cp(resolve('fixtures/gallery'), join(place, 'Talk'), { recursive: true });
  // The helper above is of no use here, as it waits until the slide is painted and the opening
  // would be over.
  const application = await startApplication({ opens: join(place, 'Talk') });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  await reads(application.windows()[0]!, 'setTimeout(() => close(), 200); 0'); // the editor is on its way
  expect(await application.ended).toBe(0);
});

test('a presentation whose folder was deleted can be edited on, and asks before it ends', async () => {
  const { place, application, window } = await openGalleries('Talk');
  await rm(join(place, 'Talk'), { recursive: true });
  await deletes(window, 'star');
  await window.press('Control+q');
  await isAsked(window);
  // Escape has to leave the presentation open, which the next deletion proves.
  await answers(window, 'Escape');
  await deletes(window, 'diamond');
  await window.press('Control+q');
  await isAsked(window);
  await answers(window, 'Tab', 'Enter'); // "Discard and exit"
  expect(await application.ended).toBe(0);
});

test('when the browser dies, one answer brings back every presentation with all that was done', async () => {
  const names = ['First', 'Second'];
  const { place, application } = await openGalleries(...names);
  // Takes the heading line from each file on disk, or undefined where no line begins with
  // "Shapes".
  const headings = () =>
    Promise.all(
      names.map(async (name) => /^Shapes.*/m.exec(await readFile(join(place, name, 'slides.md'), 'utf8'))?.[0]),
    );
  const write = async (words: string) => {
    for (const window of application.windows()) await types(window, words);
  };
  await write(' at last');
  // These words are known to be in the files before the browser dies. The deletions that follow
  // are seen only on the slide, so they test what had perhaps not been written.
  await expect.poll(headings, PATIENTLY).toEqual(names.map(() => 'Shapes at last'));
  for (const window of application.windows()) {
    // Leaves the text first, so that Delete removes the object and not a letter.
    await window.press('Escape');
    await deletes(window, 'star');
  }
  await killBrowser(application);

  // Two presentations were open, yet a single window comes back to ask about both.
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
  const question = application.windows()[0]!;
  await isAsked(question);
  await answers(question, 'Enter');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const titles = () => Promise.all(application.windows().map((window) => reads(window, 'document.title')));
  // Sorted, because the windows may return in another order.
  await expect.poll(() => titles().then((all) => all.toSorted()), PATIENTLY).toMatchObject([/First/, /Second/]);
  for (const window of application.windows()) {
    await showsSlide(window);
    await isGone(window, 'star');
  }
  await write(', all of them');
  // The new words follow the earlier ones, so the restored windows still write to their own
  // folders.
  await expect.poll(headings, PATIENTLY).toEqual(names.map(() => 'Shapes at last, all of them'));
});

async function killBrowser(application: StartedApplication): Promise<void> {
  const { browser } = application.windows()[0]!.window.page as ChromiumPage;
  const { processInfo } = await browser.send('SystemInfo.getProcessInfo');
  // SIGKILL cannot be caught, so the browser gets no chance to save or say goodbye. Only the
  // process of type `browser` is hit, not its helpers.
  process.kill(processInfo.find(({ type }) => type === 'browser')!.id, 'SIGKILL');
}

test('a presentation follows its renamed folder, and one that went far away once somebody opens that', async () => {
  const { place, application, window } = await openGalleries('Talk');
  await rename(join(place, 'Talk'), join(place, 'Speech'));
  await expect.poll(() => reads(window, 'document.title'), PATIENTLY).toContain('Speech');
  await window.click('[aria-label^="Slide 6"]');
  // The list is empty while the object is not there, and a picture that has not loaded has width
  // 0. Only 1200 shows that it was read after the renaming.
  const widths = `(${onSlide('plain')} ? [...${onSlide('plain')}.querySelectorAll('img')] : []).map((picture) => picture.naturalWidth)`;
  await expect.poll(() => reads(window, widths), PATIENTLY).toEqual([1200]);
  await window.click('[aria-label^="Slide 1"]');
  await deletes(window, 'star');
  const written = async () => JSON.parse(await readFile(join(place, 'Speech/presentation.velc'), 'utf8'));
  const objects = async () => (await written()).slides.shapes.objects.map(({ id }: { id: string }) => id);
  await expect.poll(objects, PATIENTLY).not.toContain('star');
  // Saving must not bring back a folder under the old name.
  expect(await readdir(place)).toEqual(['Speech']);

  const far = join(place, 'this/year/in');
  await mkdir(far, { recursive: true });
  await rename(join(place, 'Speech'), join(far, 'Rome'));
  // Moved this far, the folder is not found by itself, and the window says that it holds the only
  // copy.
  await expect.poll(() => window.text(), PATIENTLY).toContain('This window has the only copy');
  application.launch({ arguments: [join(far, 'Rome')], folder: '/' });
  await expect.poll(() => reads(window, 'document.title'), PATIENTLY).toContain('Rome');
  await expect.poll(() => window.text(), PATIENTLY).not.toContain('This window has the only copy');
  // The launch led the open window to the folder's new place and did not open a second one.
  expect(application.windows()).toHaveLength(1);
});
