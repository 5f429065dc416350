/** A theme edited in place: its master and a layout, which the slides follow, until all of it is undone. */
import { readFile, readdir } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { found } from './found.ts';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

// Edits go layout first, then master: a shape, the words of the title, the size of its letters.
// Undo takes them back in the opposite order, which is why the size is looked at after the first
// undo and the number of shapes after the third.
test('slides show what is changed on the master and drawn on a layout, until all is undone', async () => {
  const { window, folder, read } = await openGallery({ displays: '{1440x900}' });
  // Reads the presentation and whatever lies in the theme's folder, as pairs of name and text, so
  // a file that was added or removed shows up as a difference too. The names are sorted because
  // readdir promises no order.
  const files = async () => {
    const themes = (await readdir(join(folder, 'themes', 'basic'))).map((name) => join('themes', 'basic', name));
    const names = ['presentation.velc', 'slides.md', ...themes.sort()];
    return Promise.all(names.map(async (name) => [name, await readFile(join(folder, name), 'utf8')]));
  };
  // The script has to be a single expression. It finds the shadow root under the name slide, which
  // is undefined while no slide is on the canvas, so scripts that are polled early use slide?. to
  // come back empty instead of throwing.
  const onCanvas = (script: string) =>
    read(
      `(() => { const slide = document.querySelector('.materialized-slide-host')?.shadowRoot; return ${script}; })()`,
    );
  const titleSize = () =>
    onCanvas(`(() => {
    const words = slide?.querySelector('[data-vq-object="title"] p');
    return words && getComputedStyle(words).fontSize;
  })()`);
  // Each thumbnail has a shadow root of its own, so the sizes are gathered one by one. Those
  // without a title give an empty entry.
  const inRail = () =>
    read(`Array.from(document.querySelectorAll('.layout-rail .scene-thumbnail-slide'), ({ shadowRoot }) => {
      const words = shadowRoot?.querySelector('[data-vq-object="title"] p');
      return words && getComputedStyle(words).fontSize;
    })`);
  const shapes = () => onCanvas(`slide?.querySelectorAll('[data-vq-object]').length`);
  // The backslash is doubled because the script is itself a template string: the page gets \s+.
  // Line breaks between the parts become single spaces, which lets the header be compared as
  // 'Layout Text'.
  const header = () => read(`document.querySelector('.scene-theme-breadcrumb')?.innerText.replace(/\\s+/g, ' ')`);

  await expect.poll(shapes, PATIENTLY).toBeGreaterThan(0);
  await window.click('Add slide');
  await expect.poll(() => read(`document.querySelectorAll('.layout-tile').length`), PATIENTLY).toBeGreaterThan(2);
  await window.click('[data-layout-tile-key="body"]');
  await expect.poll(titleSize, PATIENTLY).toBe('80px');
  await expect.poll(async () => JSON.stringify(await files()), PATIENTLY).toMatch(/<!-- slide: slide-/); // saved
  // Has to wait until the added slide is saved. Read earlier, the files would lack it, and the
  // three undos at the end, which take back theme edits alone, could never lead to them.
  const [before, objects] = [await files(), await shapes()];

  await window.press('Control+/');
  await window.type('edit theme');
  await window.press('Enter');
  await expect.poll(header, PATIENTLY).toBe('Layout Text');
  await window.press('r');
  const middle = (await read(`(() => {
    const { x, y, width, height } = document.querySelector('.materialized-slide-host').getBoundingClientRect();
    return { x: x + width / 2, y: y + height / 2 };
  })()`)) as { x: number; y: number };
  await window.click(middle);
  await expect.poll(shapes, PATIENTLY).toBe((objects as number) + 1);

  await window.press('Escape');
  // A point 20 pixels inside the title's upper left corner, measured in the window as the click
  // needs it.
  const title = (await onCanvas(`(() => {
    const { x, y } = slide.querySelector('[data-vq-object="title"]').getBoundingClientRect();
    return { x: x + 20, y: y + 20 };
  })()`)) as { x: number; y: number };
  await window.click(title, { count: 2 });
  await window.press('Control+a');
  await window.type('What this is about');
  await window.press('Escape');
  await window.press('Escape');

  await window.click('Master');
  await expect.poll(header, PATIENTLY).toBe('Master Basic');
  await read(`document.querySelector('input[aria-label="Font size"]').scrollIntoView()`);
  await window.click('input[aria-label="Font size"]', { count: 2 });
  await window.type('64');
  await expect.poll(inRail, PATIENTLY).toContain('64px'); // before it is written
  await window.press('Enter');
  // A placeholder shows while a field has no value of its own, so this reads the spacing that is
  // worked out: 32 for letters of 64.
  const spacing = `document.querySelector('input[aria-label="Paragraph spacing"]').placeholder`;
  await expect.poll(() => read(spacing), PATIENTLY).toBe('32'); // it follows the letters
  await window.click('Done');
  // Nothing was set on the slide itself, so its title can have gone from 80 to 64 only by
  // following the master.
  await expect.poll(titleSize, PATIENTLY).toBe('64px');
  await expect
    .poll(() => read(`document.querySelector('.materialized-canvas-pasteboard').dataset.infoTitle`))
    .toBe('Slide');
  // The one shape more is the one drawn on the layout. The new words went into the title that was
  // there and add no object.
  expect(await shapes()).toBe((objects as number) + 1);
  await expect.poll(async () => JSON.stringify(await files()), PATIENTLY).toContain('What this is about');

  await window.press('Control+z');
  await expect.poll(titleSize, PATIENTLY).toBe('80px');
  await window.press('Control+z');
  await window.press('Control+z');
  await expect.poll(shapes, PATIENTLY).toBe(objects);
  await expect.poll(files, PATIENTLY).toEqual(before);
}, 120_000);

test('guides come out of the rulers onto the master, and go off the slide again', async () => {
  const { window, folder, read, painted } = await openGallery({ displays: '{1440x900}' });
  await painted();
  await window.press('Control+/');
  await window.type('edit theme');
  await window.press('Enter');
  const header = () => read(`document.querySelector('.scene-theme-breadcrumb')?.innerText.replace(/\\s+/g, ' ')`);
  await expect.poll(header, PATIENTLY).toMatch(/^Layout/);
  await window.click('Master');
  await expect.poll(header, PATIENTLY).toMatch(/^Master/);
  await window.press('Control+r');
  // Gives null while the element is missing or has no width. The empty object stands in for a
  // missing box, so that taking it apart does not throw. The selector sits in single quotes and
  // must hold none.
  const boxOf = (selector: string) => {
    const box = `(() => {
      const { x, y, width, height } = document.querySelector('${selector}')?.getBoundingClientRect() ?? {};
      return width ? { x, y, width, height } : null;
    })()`;
    return found(() => read(box) as Promise<Pick<DOMRect, 'x' | 'y' | 'width' | 'height'> | null>);
  };
  // A master without guides counts as having none. Values come in the order their keys were added,
  // unless the keys look like whole numbers, so the last one is the guide just made.
  const guides = async (): Promise<readonly unknown[]> =>
    Object.values(JSON.parse(await readFile(join(folder, 'themes/basic/master.json'), 'utf8')).guides ?? {});
  const before = (await guides()).length;

  const slide = await boxOf('.materialized-slide-host');
  const ruler = await boxOf('.scene-ruler-strip.is-y.gives-guides');
  const middle = { x: slide.x + slide.width / 2, y: slide.y + slide.height / 2 };
  // Has to be in place before the pull: it keeps the last text the readout showed on the way,
  // which can then still be read when the pull is over.
  await read(`new MutationObserver((changes) => (globalThis.told = changes.at(-1).target.textContent))
    .observe(document.querySelector('.materialized-readout'), { childList: true, characterData: true, subtree: true })`);
  // Let go half way down the slide. The offset is counted in the slide's own units, not in pixels
  // of the window: 540 is half of a height of 1080, however large the slide is shown.
  await window.pull({ x: middle.x, y: ruler.y + 10 }, middle);
  expect(await read('globalThis.told')).toBe('Y 540');
  await expect.poll(async () => (await guides()).at(-1), PATIENTLY).toMatchObject({ axis: 'y', offset: 540 });
  await window.pull(middle, { x: middle.x, y: ruler.y + 10 });
  // Compared with the count from the start instead of zero, since the master may bring guides of
  // its own.
  await expect.poll(async () => (await guides()).length, PATIENTLY).toBe(before);
});

test('what is drawn right after a layout was left stands on the slide, and moves nothing there', async () => {
  const { window, read, painted, placeOf } = await openGallery();
  await painted();
  const layers = () => read(`document.querySelectorAll('.scene-layer').length`) as Promise<number>;
  const [before, words] = [await layers(), await placeOf('Words')];
  await window.press('Control+/');
  await window.type('edit theme');
  await window.press('Enter');
  const header = () => read(`document.querySelector('.scene-theme-breadcrumb')?.innerText`);
  await expect.poll(header, PATIENTLY).toMatch(/^Layout/);
  await window.press('Escape');
  // Nothing waits for the slide to be back after Escape, because drawing at once is what is
  // tested. Both pulls begin on the words, where a pull without a drawing tool could move them.
  // They end 40 and 60 pixels lower, so the two shapes differ in height.
  for (const [index, tool] of ['r', 'o'].entries()) {
    await window.press(tool);
    await window.pull(words, { x: words.x + 60, y: words.y + 40 + index * 20 });
    await window.press('Escape');
  }
  await expect.poll(layers, PATIENTLY).toBe(before + 2);
  expect(await placeOf('Words')).toEqual(words);
});
