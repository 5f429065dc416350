/** Somebody presents: on two displays, on one, and in the window in which the slides are made. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { ShowController } from '../../packages/app/src/main/show/show-controller.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { PageServer } from '../../packages/shell/src/chromium/page-server.ts';
import { Protocol, type ProtocolSession } from '../../packages/shell/src/chromium/protocol.ts';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { SLIDES_ARE_DRAWN } from './drawn-thumbnails.ts';
import { asks } from './export-menu.ts';
import { dropBrowsers } from './kept-browsers.ts';
import { showWindows } from './shown-pictures.ts';
import { startApplication, type StartedApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
const COUNT = 13;

/** The gallery without videos of the web, about which its author would be asked. */
async function openTalk() {
  // The test changes the deck's file, so it works on a copy and leaves the fixture as it is.
  const place = await mkdtemp(join(tmpdir(), 'velmora-presenting-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  const { objects } = deck.slides.pictures;
  deck.slides.pictures.objects = objects.filter(({ type }: { readonly type: string }) => type !== 'web-video');
  await writeFile(file, JSON.stringify(deck));
  const application = await startApplication({
    opens: folder,
    displays: '{1280x800}{1024x768}',
  });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const editor = application.windows()[0]!;
  // Keys and clicks come only after the thumbnails are drawn, so the waits of the tests don't
  // include the work of opening.
  await expect.poll(() => editor.window.page.runScript(SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);
  return { application, editor };
}

/**
 * Counts the editor too: 3 is the editor with an audience and a presenter window, 2 is the editor
 * with a single show window, and 1 means that no show is left.
 */
const windowsOf = (application: StartedApplication, count: number) =>
  expect.poll(() => application.windows().length, PATIENTLY).toBe(count);

/**
 * The left edge tells which display a window is on: 0 for the first, 1280 for the second, which
 * begins where the first one ends.
 */
const placeOf = async ({ window }: TestWindow) => {
  const { x, width, height } = await window.bounds();
  return [x, width, height];
};

test('a show fills the second display, its presenter has the first, and unplugging it ends the show', async () => {
  const { application, editor } = await openTalk();
  // A window may close while its text is read, as windows of a replaced show do; it then counts as
  // empty, and the others are still searched.
  const tells = async (words: string) =>
    (await Promise.all(application.windows().map((window) => window.text().catch(() => '')))).join().includes(words);
  const presented = async () => {
    await editor.click('Present');
    // The click returns before the windows are there. The button is busy during the start, so
    // "false" is the sign that the windows can be listed.
    const isStarting = `document.querySelector('.scene-present-main').getAttribute('aria-busy')`;
    await expect.poll(() => editor.window.page.runScript(isStarting), PATIENTLY).toBe('false');
    return application.windows().slice(1);
  };
  // The editor goes to slide 2 before the first start and back to slide 1 before the second. The
  // show must still say slide 2 afterwards, so it goes on from its own place and not from the
  // editor's.
  await editor.press('PageDown');
  const first = await presented();
  const begun = performance.now();
  await editor.press('PageUp');
  await presented(); // in place of what is shown already, and on the same slide
  // The windows of the first start have to be gone, or the count of three below would be wrong.
  // The poll ends when none of them is left undestroyed.
  await expect.poll(() => first.some(({ window }) => !window.isDestroyed), PATIENTLY).toBe(false);
  await expect.poll(() => tells(`Slide 2 of ${COUNT}`), PATIENTLY).toBe(true);
  await windowsOf(application, 3);
  const shown = application.windows().slice(1);
  const isPresenter = async (window: TestWindow) => (await window.text()).includes('Presenter notes');
  await expect.poll(async () => (await Promise.all(shown.map(isPresenter))).includes(true), PATIENTLY).toBe(true);
  // Which of the two windows comes first in the list isn't relied on; the one with the heading for
  // notes is the presenter's.
  const [one, other] = shown as [TestWindow, TestWindow];
  const [presenter, audience] = (await isPresenter(one)) ? [one, other] : [other, one];
  const [minutes, seconds] = String(
    await presenter.window.page.runScript(`document.querySelector('[role=timer]').textContent`),
  ).split(':');
  // One second is taken off for rounding and for the time that reading takes. After 7.4 seconds
  // this gives 7 - 1 = 6, so the timer must read at least 0:06; one that had started anew with the
  // second show could fall below that.
  const since = Math.floor((performance.now() - begun) / 1000) - 1;
  expect(60 * Number(minutes) + Number(seconds)).toBeGreaterThanOrEqual(since); // the same talk goes on
  const shows = (slide: number) => presenter.shows(`Slide ${slide} of ${COUNT}`);
  await shows(2);
  expect(await Promise.all([audience, presenter].map(placeOf))).toEqual([
    [1280, 1024, 768],
    [0, 1280, 800],
  ]);

  const isShown = `document.querySelector('.show-stage')?.shadowRoot.querySelector('.layer:not([inert])') !== null`;
  await expect.poll(() => audience.window.page.runScript(isShown), PATIENTLY).toBe(true);
  await new Promise((settle) => setTimeout(settle, 400)); // until it counts as seen
  // One key goes to the audience and the next to the presenter, and the number is read at the
  // presenter both times: either window moves the one show.
  await audience.press('ArrowRight');
  await shows(3);
  await presenter.press('ArrowLeft');
  await shows(2);
  await presenter.press('b');
  const isBlank = `document.querySelector('.vq-blank').classList.contains('is-shown')`;
  await expect.poll(() => audience.window.page.runScript(isBlank)).toBe(true);
  await presenter.shows('Black screen'); // beside the slide, which only the audience doesn't see
  await presenter.press('ArrowRight'); // only brings the slide back
  await expect.poll(() => audience.window.page.runScript(isBlank)).toBe(false);
  await shows(2);
  // Digits are collected until Enter, which then jumps to that slide.
  await presenter.press('7');
  await presenter.press('Enter');
  await shows(7);
  for (const [key, x] of [
    ['x', 0],
    ['x', 1280],
  ] as const) {
    // Each press swaps the two displays. First the audience goes to 0 and the presenter to 1280 -
    // 0 = 1280; the second press brings them back to 1280 and 0. Since the places are polled one
    // after the other, the test doesn't depend on which window moves first.
    await audience.press(key);
    await expect.poll(async () => (await placeOf(audience))[0]).toBe(x);
    await expect.poll(async () => (await placeOf(presenter))[0]).toBe(1280 - x);
  }

  // The displays belong to the browser and not to a page, so the commands go through the browser's
  // session. The casts let them pass the typed list of commands and give the answer the two fields
  // that are used here.
  const { browser } = editor.window.page as ChromiumPage;
  const { screenInfos } = (await browser.send('Emulation.getScreenInfos' as never)) as never as {
    readonly screenInfos: readonly { readonly id: string; readonly left: number }[];
  };
  dropBrowsers(); // the next test finds both displays
  // The second entry is the display of the audience. Without it both windows of the show have to
  // close, and the editor stands on slide 7, where the show was.
  await browser.send('Emulation.removeScreen' as never, { screenId: screenInfos[1]!.id } as never);
  await windowsOf(application, 1);
  await editor.shows('Slide 7');

  // One display is left, so the notes lie over the slides.
  await editor.click('Present');
  await windowsOf(application, 2);
  const only = application.windows()[1]!;
  await expect
    .poll(() => only.window.page.runScript(`Boolean(document.querySelector('.vq-show-controls'))`), PATIENTLY)
    .toBe(true);
  await expect
    .poll(async () => {
      // The key is pressed again with each try, so one that arrives before the page can take it
      // doesn't decide the test.
      await only.press('n');
      return only.text();
    }, PATIENTLY)
    .toContain('What to look for: tables.');

  // Who leaves a show wants no other one, though it is on its way.
  const present = vi.spyOn(ShowController.prototype, 'present');
  onTestFinished(() => present.mockRestore());
  await editor.click('Present');
  await expect.poll(() => present.mock.results.length).toBe(1);
  await only.press('Escape').catch(() => undefined); // its page goes at once
  // Waits until the second start has run to its end. Counting windows earlier could find one only
  // because the new show had not opened its own yet.
  await present.mock.results[0]!.value;
  await windowsOf(application, 1);
});

test('a show in the window goes on with a click, but not with the one that brings the window forward', async () => {
  // Attaching to the show's frame further down makes the protocol open a session, and this spy is
  // how the test gets hold of it. It has to be set before the application starts using the
  // protocol.
  const opened = vi.spyOn(Protocol.prototype, 'open');
  onTestFinished(() => opened.mockRestore());
  const { application, editor } = await openTalk();
  // The show in the window is an iframe within a dialog of the editor, so its presence tells
  // whether a show is laid over the slides.
  const isLaid = () => editor.window.page.runScript(`document.querySelector('dialog iframe') !== null`);
  const present = async () => {
    await editor.window.page.runScript(`document.querySelector('.scene-present-options').focus()`);
    await editor.press('Enter');
    await asks(editor, 'Present in window');
    await editor.press('ArrowDown');
    await editor.press('Enter');
    // Looks every 10 ms, so that the Escape which follows arrives while the show is still on its
    // way.
    await expect.poll(isLaid, { ...PATIENTLY, interval: 10 }).toBe(true);
  };
  await present();
  await editor.press('Escape'); // nothing is shown yet
  await expect.poll(isLaid).toBe(false);
  // Besides the dialog, the button has to leave its starting state, or the next call would come
  // upon a start that isn't over.
  await expect
    .poll(() => editor.window.page.runScript(`document.querySelector('.scene-present .is-starting') === null`))
    .toBe(true);
  await present();
  const { browser } = editor.window.page as ChromiumPage;
  // The frame runs as a target of its own, so scripts in the editor's page don't reach its
  // document. It is found by its kind and by the name of its page.
  const frames = async () => {
    const { targetInfos } = await browser.send('Target.getTargets');
    return targetInfos.filter(({ type, url }) => type === 'iframe' && url.includes('show-page'));
  };
  await expect.poll(async () => (await frames()).length, PATIENTLY).toBe(1);
  expect(application.windows()).toHaveLength(1);
  await browser.send('Target.attachToTarget', { targetId: (await frames())[0]!.targetId, flatten: true });
  // The newest session is the one that the attaching has just opened, so nothing else may open a
  // session between these two lines.
  const frame = opened.mock.results.at(-1)!.value as ProtocolSession;
  const run = async (expression: string) =>
    (await frame.send('Runtime.evaluate', { expression, returnByValue: true })).result.value as unknown;
  // The first line of text on the layer that isn't inert, which is the number of the slide here.
  // The doubled backslash leaves an escaped line break in the script that the page gets.
  const number = `document.querySelector('.show-stage')?.shadowRoot.querySelector('.layer:not([inert])')?.innerText.trim().split('\\n')[0]`;
  await expect.poll(() => run(number), PATIENTLY).toBe('1');
  await new Promise((settle) => setTimeout(settle, 400)); // until it counts as seen

  // The window comes forward with the very press, however busy the computer is.
  await run(
    `void addEventListener('pointerdown', () => dispatchEvent(new FocusEvent('focus')), { capture: true, once: true })`,
  );
  // The listener above turns this press into the one that also brings focus, before the page's own
  // listeners see it. It is removed after one use, so the second click at the same place is an
  // ordinary one.
  await editor.click({ x: 400, y: 30 });
  // A wrong step would need a moment to show, so the number is read only after this pause.
  await new Promise((settle) => setTimeout(settle, 300));
  expect(await run(number)).toBe('1');
  await editor.click({ x: 400, y: 30 });
  await expect.poll(() => run(number)).toBe('2');

  // A crashed page may leave the command without an answer, so it isn't awaited and its failure is
  // dropped. The editor must take the dialog away and stand on slide 2, the last one shown.
  void frame.send('Page.crash').catch(() => undefined);
  await expect.poll(isLaid).toBe(false);
  await editor.shows('Slide 2');
});

// Holds back the font files at the page server, starts a show and looks at both of its windows: no
// slide may appear while the files are awaited, and afterwards each has its letters.
test('a show begins when the letters of its words are there, not with boxes', async () => {
  // The letters of Korean words can be held back, as a busy computer does.
  const korean = { asked: 0, coming: Promise.resolve() };
  // Taken before the spy replaces it. Calling the method by its name from inside the replacement
  // would lead back into the replacement without end.
  const { serve } = PageServer.prototype;
  const served = vi.spyOn(PageServer.prototype, 'serve').mockImplementation(function (
    this: PageServer,
    scheme,
    handler,
    rules,
  ) {
    // Wraps the handler that the application registers, which works only because the spy stands
    // before the start. Requests other than those for the Korean font go straight through.
    const late: typeof handler = async (request) => {
      if (request.path.includes('NotoSansKR')) {
        korean.asked += 1;
        // The promise is read anew with each request. At first it is settled, so the editor loads
        // its letters without delay; once the test puts a pending one in its place, later requests
        // wait for that.
        await korean.coming;
      }
      return handler(request);
    };
    return serve.call(this, scheme, late, rules);
  });
  onTestFinished(() => served.mockRestore());
  const place = await mkdtemp(join(tmpdir(), 'velmora-letters-'));
  const bundled = resolve(import.meta.dirname, '../../packages/app/bundled');
  const korea = { createExampleSlides: true, locale: 'ko', systemFolderOf: () => undefined };
  await createPresentationFolder(place, 'Talk', bundled, korea);
  const application = await startApplication({ opens: join(place, 'Talk'), displays: '{1280x800}{1024x768}' });
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const editor = application.windows()[0]!;
  await expect.poll(() => editor.window.page.runScript(SLIDES_ARE_DRAWN), PATIENTLY).toBe(true);

  // The function given to a promise runs at once, so the real one has replaced this empty function
  // before the next line.
  let come = () => {};
  korean.coming = new Promise((settle) => (come = settle));
  // The editor may have asked for the font already. Starting from zero counts only what is asked
  // from here on.
  korean.asked = 0;
  await editor.press('F5');
  const { presenter, audience } = await showWindows(application);
  // Tells four states apart: no visible slide, a slide whose Korean faces still load, one with at
  // least one face loaded, and one for which none was loaded. The last keeps a show that used
  // another font from passing.
  const letters = `(() => {
    const slides = [...document.querySelectorAll('.show-stage, .slide')];
    if (!slides.some(({ shadowRoot }) => shadowRoot?.querySelector('.layer:not([inert])'))) return 'no slide yet';
    const faces = [...document.fonts].filter(({ family }) => family.includes('slide noto sans kr'));
    if (faces.some(({ status }) => status === 'loading')) return 'boxes';
    return faces.some(({ status }) => status === 'loaded') ? 'letters' : 'none';
  })()`;
  const shown = () => Promise.all([presenter, audience].map(({ window }) => window.page.runScript(letters)));
  // At least two requests have to be held before the pause begins; otherwise the show might be
  // late for some other reason than its letters.
  await expect.poll(() => korean.asked, PATIENTLY).toBeGreaterThan(1);
  await new Promise((settle) => setTimeout(settle, 3500)); // by then a browser draws boxes for letters that load
  expect(await shown()).toEqual(['no slide yet', 'no slide yet']);
  come();
  await expect.poll(shown, PATIENTLY).toEqual(['letters', 'letters']);
});
