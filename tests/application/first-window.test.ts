/*
 * Starts the real application anew for each test and checks that its first window opens, closes
 * and recovers. The recovery tests break something on purpose, a browser process, the page's
 * thread or a component, then answer the question that appears with Enter and wait for the start
 * page. Scripts run in the page both cause the damage and observe the result. Declaring the
 * application with “await using” stops it when a test ends, even a failed one.
 */
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { startApplication } from './start-application.ts';

test('the first window shows the application and its themes', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  await window!.shows('New presentation');
  await window!.shows('Editorial');
  const picture = Buffer.from(await window!.picture());
  // A PNG begins with one byte that isn't text, followed by these three letters.
  expect(picture.subarray(1, 4).toString()).toBe('PNG');
});

test('closing the last window ends the application', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  // The timer lets the script return 0 before the window closes and takes the page with it.
  await window!.window.page.runScript('setTimeout(() => close()); 0'); // what the close button asks
  expect(await application.ended).toBe(0);
});

test('a window whose browser dies comes back when the author wants it', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  const { processInfo } = await (window!.window.page as ChromiumPage).browser.send('SystemInfo.getProcessInfo');
  process.kill(processInfo.find(({ type }) => type === 'browser')!.id, 'SIGKILL');

  // Between the crash and the new window there may be no window, or a page that can't answer. Both
  // give undefined, so the poll tries again.
  const shown = (script: string) =>
    application
      .windows()[0]
      ?.window.page.runScript(script)
      .catch(() => undefined);
  await expect.poll(() => shown('document.activeElement.localName'), PATIENTLY).toBe('velmora-questions');
  const press = application.windows()[0]!.press('Enter');
  await press.catch(() => undefined); // the question is gone before the key is released
  await expect.poll(() => shown('document.body.innerText'), PATIENTLY).toContain('New presentation');
});

test('a window whose page hangs is asked about, and loads anew', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  // The endless loop starts after the script has answered. The global marks this page; a page
  // loaded anew doesn't have it.
  await window!.window.page.runScript('globalThis.hangs = true; setTimeout(() => { for (;;); }); 0');
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2); // the page can't draw the question
  const question = application.windows()[1]!;
  await expect
    .poll(() => question.window.page.runScript('document.activeElement.localName'), PATIENTLY)
    .toBe('velmora-questions');
  await question.press('Enter').catch(() => undefined); // the question is gone before the key is released
  const isNew = () => window!.window.page.runScript(`!('hangs' in globalThis)`).catch(() => false);
  await expect.poll(isNew, PATIENTLY).toBe(true);
  await window!.shows('New presentation');
  await expect.poll(() => application.windows().length).toBe(1);
});

test('a window in which a component fails says so, and loads anew', async () => {
  await using application = await startApplication();
  const [window] = application.windows();
  await window!.shows('New presentation');
  // Only fields fail, so the rest of the window can still draw the message. The patch lives in
  // this document and goes with it on loading.
  await window!.window.page.runScript(`(() => {
    const create = document.createElement.bind(document);
    document.createElement = (name, ...more) => {
      if (name === 'input') throw new Error('Broken on purpose');
      return create(name, ...more);
    };
  })()`);
  await window!.press('Control+/'); // the command palette begins with a field
  await window!.shows('The window stopped working.');
  await window!.press('Enter').catch(() => undefined); // the page is gone before the key is released
  await window!.shows('New presentation');
});

/**
 * The tests can use this constant although it stands below them, because their bodies run after
 * the module has been evaluated.
 */
const PATIENTLY = { timeout: 20_000 };
