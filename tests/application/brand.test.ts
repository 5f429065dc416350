/** A brand in a theme: its own font, a logo for each scheme and a footer. Slides of an old deck take all of it over. */
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { createPresentationFolder } from '../../packages/storage/src/new-presentations/create.ts';
import { startApplication, type TestWindow } from './start-application.ts';

/**
 * Takes one brand through the whole application in a single long run. Two folders are created on
 * disk, a branded theme is set up in the first window, and slides from a second window are pasted
 * into it. Then the application is started anew to see that all of it was saved. Every part builds
 * on the state that the one before left behind, so the order can't be changed. `application` and
 * `window` are reassigned at the restart, and the helpers follow them.
 */
const PATIENTLY = { timeout: 30_000 };
const BUNDLED = resolve(import.meta.dirname, '../../packages/app/bundled');

/**
 * A plain filled rectangle: the two logos differ in colour, and the test tells them apart by file
 * name.
 */
const logo = (color: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="240" height="80"><path fill="${color}" d="M0 0h240v80H0z"/></svg>`;

/** What stands on the canvas: the font of the title, the logo, and all that is said. */
const SLIDE = `(() => {
  const slide = document.querySelector('.materialized-slide-host')?.shadowRoot;
  const title = slide?.querySelector('[data-vq-object="title"] p');
  return {
    font: title && getComputedStyle(title).fontFamily.split(',')[0],
    logo: slide?.querySelector('[data-vq-object^="image-"] img')?.src.split(/[/?]/).at(-2),
    words: slide?.querySelector('.vq-scene-slide')?.innerText,
  };
})()`;

test('a brand owner gives a theme its font, logo and footer, and brings an old deck over', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-brand-'));
  const [brand, old] = [join(place, 'Brand'), join(place, 'Old deck')];
  // Brand starts from `basic` without example slides, the old deck from `briefing` with them, so
  // the paste has to cross from one theme to another.
  const create = (name: string, themeKey: string, createExampleSlides: boolean) =>
    createPresentationFolder(place, name, BUNDLED, {
      theme: { themeKey },
      createExampleSlides,
      systemFolderOf: () => undefined,
    });
  await create('Brand', 'basic', false);
  await create('Old deck', 'briefing', true);
  await writeFile(join(place, 'logo.svg'), logo('#0B6E4F'));
  await writeFile(join(place, 'logo-dark.svg'), logo('#F2F7F4'));
  let application = await startApplication({ opens: brand, displays: '{1440x900}' });
  // Reads `application` when the test finishes, so it stops the second one after the restart. The
  // folder is removed after that, once the application no longer works in it.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true, maxRetries: 5 });
  });
  let window = application.windows()[0]!;
  // The default is evaluated at each call, so after the restart it reads from the new window
  // without further change.
  const read = (script: string, from: TestWindow = window) => from.window.page.runScript(script);
  const master = async () => JSON.parse(await readFile(join(brand, 'themes/basic/master.json'), 'utf8'));
  // Waits until the question has the focus. Keys pressed earlier would go to the editor behind it.
  const asked = (from: TestWindow = window) =>
    expect.poll(() => read('document.activeElement?.localName', from), PATIENTLY).toBe('velmora-questions');
  const choose = async (file: string) => {
    await asked();
    await window.press('Control+l');
    await window.type(join(place, file));
    await window.press('Enter');
  };

  await window.click('[role=tab][id$="-presentation"]');
  await window.click('input[aria-label="Footer"]');
  await window.type('Havn & Tide');
  await window.press('Enter');
  await window.click('Edit theme');
  await window.shows('Text styles', PATIENTLY.timeout);
  await window.click('.scene-inspector [role=combobox]'); // the display font
  const fonts = `[...document.querySelectorAll('.scene-font-menu [role=option]')].map((each) => each.innerText)`;
  await expect.poll(async () => ((await read(fonts)) as string[]).length, PATIENTLY).toBeGreaterThan(8);
  // Picked from the list because the fonts differ between computers. The poll above waits for more
  // than eight entries, since the last one is meaningful only when the list is filled.
  const font = ((await read(fonts)) as string[]).at(-1)!; // those of the computer come last
  await window.type(font);
  await window.press('Enter');
  await expect.poll(async () => (await master()).fonts.display, PATIENTLY).toBe(font);

  await window.click('Media');
  await choose('logo.svg');
  await window.shows('Artwork per scheme', PATIENTLY.timeout);
  // Both schemes have a button with the same words, so the second one, for dark, is clicked by its
  // index.
  await read(
    `[...document.querySelectorAll('.scene-inspector button')].filter((each) => each.innerText === 'Choose…')[1].click()`,
  );
  await choose('logo-dark.svg');
  const artwork = async () => (await master()).objects.at(-1).file;
  await expect.poll(artwork, PATIENTLY).toEqual({ light: 'media/logo.svg', dark: 'media/logo-dark.svg' });
  await window.click('Done');

  // A second launch opens the old deck in another window of the running application, which lets
  // the two share a clipboard.
  application.launch({ arguments: [old], folder: '/' });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const other = application.windows()[1]!;
  const thumbnail = '.scene-thumbnail-preview';
  await expect.poll(() => read(`document.querySelector('${thumbnail}') !== null`, other), PATIENTLY).toBe(true);
  await other.click(thumbnail);
  await other.press('Control+a');
  await other.press('Control+c');
  const copied = `navigator.clipboard.read().then(([item]) => item.types.join())`;
  // The copy is complete only when the clipboard offers a type with "slides" in its name. Changing
  // windows before that could paste nothing.
  await expect.poll(() => read(copied, other), PATIENTLY).toContain('slides');
  await window.window.focus();
  await window.click(thumbnail);
  await window.press('Control+v');
  await asked();
  await window.press('Tab');
  await window.press('Enter'); // "Bring the layouts over"
  // Index 3 is the fourth slide, so more than three thumbnails must be there before it is clicked.
  const showChart = async () => {
    const count = `document.querySelectorAll('${thumbnail}').length`;
    await expect.poll(() => read(count), PATIENTLY).toBeGreaterThan(3);
    await read(`document.querySelectorAll('${thumbnail}')[3].click()`);
  };
  await showChart();
  // The font's family on a slide is its name in lower case behind "slide ". `[^]*` also spans line
  // breaks, so the footer and the chart's words may lie any distance apart, in this order.
  const branded = {
    font: `"slide ${font.toLowerCase()}"`,
    logo: 'logo.svg',
    words: expect.stringMatching(/Havn & Tide[^]*We spend as planned/),
  };
  await expect.poll(() => read(SLIDE), PATIENTLY).toEqual(branded);
  await window.click('Dark');
  await expect.poll(() => read(SLIDE), PATIENTLY).toEqual({ ...branded, logo: 'logo-dark.svg' });
  // Takes back the change to dark. The check after the restart relies on it, as it expects the
  // light logo again.
  await window.press('Control+z');

  application.quit();
  await application.ended;
  await application.stop();
  // A new process on the same folder: what it shows can come only from what was saved.
  application = await startApplication({ opens: brand, displays: '{1440x900}' });
  window = application.windows()[0]!;
  await showChart();
  await expect.poll(() => read(SLIDE), PATIENTLY).toEqual(branded);

  await window.click('[role=tab][id$="-presentation"]');
  await window.click('Change theme…');
  // Yields undefined until the dialog's button exists, so the poll waits both for the button and
  // for it to be enabled.
  const closed = `[...document.querySelectorAll('[role=dialog] button')].find((each) => each.innerText === 'Export theme…')?.disabled`;
  await expect.poll(() => read(closed), PATIENTLY).toBe(false);
  await window.click('Export theme…');
  await window.shows('is embedded in this theme'); // before it asks for a file
}, 240_000);
