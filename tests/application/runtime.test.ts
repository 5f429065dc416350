/** An open presentation from its window to its files. */
import { cp, mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { rolldown } from 'rolldown';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { expect, onTestFinished, test } from 'vitest';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { startApplication, type StartedApplication, type TestWindow } from './start-application.ts';

const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');
const PATIENTLY = { timeout: 20_000 };

/**
 * The folder is filled before the application opens it. A test can pass its own writer, as the one
 * with two hundred slides does.
 */
async function openGallery(
  write = (folder: string): Promise<void> => cp(GALLERY, folder, { recursive: true }),
): Promise<{ application: StartedApplication; window: TestWindow; folder: string }> {
  const place = await mkdtemp(join(tmpdir(), 'velmora-runtime-'));
  const folder = join(place, 'Talk');
  await write(folder);
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const [window] = application.windows();
  await slideShows(window!, 'Shapes');
  return { application, window: window!, folder };
}

/** Runs a script with the session of the page, which a new connection has taken over. */
async function sessionIn({ window }: TestWindow, folder: string) {
  const bundle = await rolldown({ input: resolve(import.meta.dirname, 'session-in-page.ts'), platform: 'browser' });
  // The page runs the bundle as a plain script, where import statements aren't allowed, so
  // everything is packed into one function that calls itself.
  const { output } = await bundle.generate({ format: 'iife' });
  await window.page.runScript(output[0].code);
  // The promise ends in true so that a plain value comes back to the poll, whatever opening gives.
  const open = () => window.page.runScript(`store.open(${JSON.stringify(folder)}).then(() => true)`);
  await expect.poll(open, PATIENTLY).toBe(true); // refused while the window itself still opens it
  // The wrapper lets a script use await and return, which a bare script can't do at its top level.
  return (script: string) => window.page.runScript(`(async () => { ${script} })()`);
}

test('an object is moved in the window, published to it, undone, and saved with the window', async () => {
  const { application, window, folder } = await openGallery();
  const run = await sessionIn(window, folder);
  // This is source text, not a value: each script it is put into looks the frame up again in the
  // current snapshot. Spreading it in a move keeps the other sides and changes x only.
  const frame = `store.getState().snapshot.document.presentation.slides[0].objects.find(({ id }) => id === 'rectangle').frame`;
  const move = (x: number) => `store.mutate(() => ({
    type: 'transformObjects',
    slideId: 'shapes',
    transforms: [{ objectId: 'rectangle', frame: { ...${frame}, x: ${x} } }],
  }))`;
  const moved = await run(`const { status } = await ${move(321)}; return [status, ${frame}.x]`);
  expect(moved).toEqual(['applied', 321]);
  const drawn = `const { snapshot, surfaceRender } = store.getState(); return surfaceRender?.revision === snapshot.document.revision`;
  // The drawing lags behind the document. It has caught up once both have the same revision.
  await expect.poll(() => run(drawn), PATIENTLY).toBe(true);
  // Moving to 5 and undoing has to lead back to 321, not to where the gallery had the rectangle.
  // The saved file is checked for the same number.
  expect(await run(`await ${move(5)}; const { status } = await store.undo(); return [status, ${frame}.x]`)).toEqual([
    'applied',
    321,
  ]);

  // Closing is put off so that the script can return its 0 first; a page that closes at once would
  // take the answer with it.
  await window.window.page.runScript('setTimeout(() => close()); 0'); // what the close button asks
  expect(await application.ended).toBe(0);
  expect(await readFile(join(folder, 'presentation.velc'), 'utf8')).toContain('321');
});

test('a presentation whose browser dies comes back as it was left', async () => {
  const { application, window, folder } = await openGallery();
  const run = await sessionIn(window, folder);
  await run(`await store.mutate(() => ({ type: 'deleteObjects', slideId: 'shapes', objectIds: ['star'] }))`);
  const { processInfo } = await (window.window.page as ChromiumPage).browser.send('SystemInfo.getProcessInfo');
  // SIGKILL can't be caught, so the browser gets no chance to save or say goodbye.
  process.kill(processInfo.find(({ type }) => type === 'browser')!.id, 'SIGKILL');

  // While the browser is being replaced there may be no window, or a page that fails in the middle
  // of the script. Both count as undefined, and polling goes on.
  const focused = () => application.windows()[0]?.window.page.runScript('document.activeElement.localName');
  await expect.poll(() => focused()?.catch(() => undefined), PATIENTLY).toBe('velmora-questions');
  await application
    .windows()[0]!
    .press('Enter')
    .catch(() => undefined); // the question is gone before the key is released
  await expect
    .poll(() => application.windows()[0]?.window.page.runScript('document.title'), PATIENTLY)
    .toContain('Talk');
  // The new page knows nothing of the script that ran in the old one, so the session has to be set
  // up again.
  const again = await sessionIn(application.windows()[0]!, folder);
  const ids = `return store.getState().snapshot.document.presentation.slides[0].objects.map(({ id }) => id)`;
  expect(await again(ids)).not.toContain('star');
  // The history has come back too, not just the document: the deletion can still be undone.
  expect(await again(`return store.getState().snapshot.history.undoName`)).toBe('Delete');
});

test('the application ends though one of its pages hangs while it draws', async () => {
  const { application, window, folder } = await openGallery();
  const run = await sessionIn(window, folder);
  await run(`await store.mutate(() => ({ type: 'deleteObjects', slideId: 'shapes', objectIds: ['star'] }))`);
  // Listening starts before the drawing goes in, so the event can't be missed.
  const hanging = new Promise<void>((settle) => window.window.on('hang', () => settle()));
  // Each level uses the one below ten times: l1 draws 10 paths, l2 draws 100, and l9 a billion. A
  // few lines of markup thus keep the page busy.
  const levels = [1, 2, 3, 4, 5, 6, 7, 8, 9].map(
    (level) => `<g id="l${level}">${`<use href="#l${level - 1}"/>`.repeat(10)}</g>`,
  );
  const drawing = `<svg><defs><path id="l0" d="M0 0h9"/>${levels.join('')}</defs><use href="#l9"/></svg>`;
  // Nobody waits for this script, since its page is about to hang; a failure when the page goes is
  // swallowed.
  void run(`document.body.insertAdjacentHTML('beforeend', ${JSON.stringify(drawing)})`).catch(() => undefined);
  await hanging;
  application.quit();
  expect(await application.ended).toBe(0);
  // The deletion made before the hang must be in the file, so ending this way loses no edit.
  const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
  expect(slides.shapes.objects.map(({ id }: { id: string }) => id)).not.toContain('star');
});

test('an edit of one slide among two hundred costs a small part of what opening them does', async () => {
  const { window, folder } = await openGallery((place) => writeRepeatedGallery(place, { slides: 200 }));
  const { session } = window.window.page as ChromiumPage;
  let received = 0;
  session.on('Network.webSocketFrameReceived', ({ response }) => (received += response.payloadData.length));
  // Counting is on before the session opens the presentation, so that the cost of opening is part
  // of the total.
  await session.send('Network.enable');
  const run = await sessionIn(window, folder);
  const isDrawn = `const { document, render } = store.getState().snapshot; return render.status === 'ready' && render.revision === document.revision`;
  await expect.poll(() => run(isDrawn), { timeout: 60_000 }).toBe(true);
  const opened = received;
  await run(`await store.mutate(() => ({ type: 'deleteObjects', slideId: 'shapes', objectIds: ['star'] }))`);
  await expect.poll(() => run(isDrawn), PATIENTLY).toBe(true);
  // Without this, an edit for which nothing was received would pass the next check with a share of
  // 0.
  expect(received).toBeGreaterThan(opened);
  // If opening took 1,000,000 characters, the edit has to stay below 50,000.
  expect((received - opened) / opened).toBeLessThan(0.05);
}, 120_000);

async function slideShows(window: TestWindow, words: string): Promise<void> {
  // The words are inside a shadow root, which the text of the document leaves out. Before the host
  // exists the result is an empty string, so the poll just tries again.
  const shown = () =>
    window.window.page.runScript("document.querySelector('.materialized-slide-host')?.shadowRoot?.textContent ?? ''");
  await expect.poll(shown, { ...PATIENTLY, interval: 20 }).toContain(words);
}
