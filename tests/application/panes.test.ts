/** What an author does in the panes around the slide, by mouse and keys. */
import { setTimeout as pause } from 'node:timers/promises';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { openGallery } from './open-gallery.ts';
import type { PagePoint } from './start-application.ts';

/**
 * Three tests drive the editor with simulated mouse and key input and read the outcome back from
 * the page's DOM. Each begins with openEditor, which hands out the window along with readers that
 * boil layers and slides down to short strings. The interface answers input in its own time, so
 * outcomes are mostly polled for, up to the 20 seconds set here, before the next input goes out.
 * Steps within a test build on one another: an undo often restores the order that the following
 * step starts from.
 */
const PATIENTLY = { timeout: 20_000 };

/**
 * Resolves once more than three layers are listed, so no test sends input to a window that has yet
 * to show the gallery. The readers query the page anew at each call, which lets them be handed to
 * expect.poll as they are.
 */
async function openEditor() {
  const { window, read } = await openGallery();
  /** The rows from the first one on, with a sign for each selected one and a dash for each level. */
  const layers = async () =>
    (await read(`[...document.querySelectorAll('.scene-layer')].map((row) =>
      '-'.repeat(row.ariaLevel - 1) + row.ariaLabel + (row.matches('.is-selected') ? '*' : ''))`)) as readonly string[];
  // Ids in document order, so a moved slide shows up as a changed position in the array.
  const slides = () => read(`[...document.querySelectorAll('.scene-thumbnail')].map((row) => row.dataset.vqSlide)`);
  /** A point of an element, by its selector; `down` from 0 at its top to 1 at its bottom. */
  const pointOf = (selector: string, down = 0.5) =>
    read(`(() => {
      const { x, y, width, height } = document.querySelector(${JSON.stringify(selector)}).getBoundingClientRect();
      return { x: x + width / 2, y: y + height * ${down} };
    })()`) as Promise<PagePoint>;
  await expect.poll(async () => (await layers()).length, PATIENTLY).toBeGreaterThan(3);
  return { window, read, layers, slides, pointOf };
}

/**
 * The name has to match the whole aria-label and may not hold a straight double quote, which would
 * end the attribute string. The curly quotes of “Speak” do no harm.
 */
const layer = (name: string) => `.scene-layer[aria-label="${name}"]`;

test('layers are grouped, dragged out of their group, found and renamed', async () => {
  const { window, layers, pointOf } = await openEditor();
  await window.click(layer('7'));
  // Extends the selection from 7 to the row below it, so that Control+g has two objects to group.
  await window.press('Shift+ArrowDown');
  await expect.poll(layers, PATIENTLY).toEqual(expect.arrayContaining(['7*', '“Speak”*']));
  await window.press('Control+g');
  await expect.poll(async () => (await layers())[0], PATIENTLY).toBe('Group*');
  // Opens the selected group. Its members are at level 2, which layers writes as one dash:
  // '-'.repeat(2 - 1).
  await window.press('ArrowRight');
  await expect.poll(async () => (await layers()).slice(0, 3), PATIENTLY).toEqual(['Group*', '-7', '-“Speak”']);

  // The drop at 0.9 of the row's height aims below Double arrow. 7 then follows it without a dash,
  // which shows that it has left the group.
  await window.drag(await pointOf(layer('7')), await pointOf(layer('Double arrow'), 0.9));
  await expect
    .poll(async () => (await layers()).slice(0, 4), PATIENTLY)
    .toEqual(['Group', '-“Speak”', 'Double arrow', '7*']);
  await window.press('Control+z');
  // toMatch with a string looks for a part, so both '-7' and '-7*' pass: whether undo also selects
  // the layer is left open.
  await expect.poll(async () => (await layers())[1], PATIENTLY).toMatch('-7');

  await window.click('.scene-dock-tool');
  // The typed letters narrow the list to the rows that match them, here a single one.
  await window.type('hex');
  await expect.poll(layers, PATIENTLY).toEqual(['Hexagon']);
  await window.press('ArrowDown');
  await window.click(layer('Hexagon'));
  await window.press('F2');
  // Selects the old name within the field, so that typing replaces it instead of adding to it.
  await window.press('Control+a');
  await window.type('Hex nut');
  await window.press('Enter');
  // The renamed row stays in the narrowed list because "Hex nut" still contains "hex".
  await expect.poll(layers, PATIENTLY).toEqual(['Hex nut*']);

  // The search has to end first: the Group row clicked next doesn't match "hex" and so isn't in
  // the narrowed list.
  await window.click('.scene-dock-tool');
  await window.click(layer('Group'));
  await window.press('Delete');
  await expect.poll(layers, PATIENTLY).not.toContain('Group*');
  await window.press('ArrowDown'); // the keyboard is still in the list
  // Any name will do for the first row, as long as it ends in the sign for a selected layer.
  await expect.poll(async () => (await layers())[0], PATIENTLY).toMatch(/\*$/);
});

test('slides are dragged together, and the light table shows the one that is opened there', async () => {
  const { window, read, slides, pointOf } = await openEditor();
  // The order at the start is the yardstick: later expectations are permutations of these names,
  // and each undo has to lead back to it.
  const [first, second, third, ...others] = (await slides()) as readonly string[];
  const slide = (id: string | undefined) => `[data-vq-slide="${id}"]`;

  // What comes onto the slide takes the keyboard from the list, where Delete is about slides.
  const selected = () => read(`document.querySelector('.scene-layer.is-selected')?.innerText ?? null`);
  await window.click(slide(second));
  await window.click('Chart');
  await expect.poll(selected, PATIENTLY).toBe('Chart');
  await window.press('Delete');
  await expect.poll(selected, PATIENTLY).toBe(null);
  // Delete took the chart alone. Had the list of slides kept the keyboard, the second slide would
  // be gone here.
  expect(await slides()).toEqual([first, second, third, ...others]);

  await window.click(slide(second));
  await window.press('Shift+ArrowDown');
  // Dragging one of two selected slides carries both. The drop at 0.2 of the first slide's height
  // lands before it, so first, second, third becomes second, third, first.
  await window.drag(await pointOf(slide(third)), await pointOf(slide(first), 0.2));
  await expect.poll(slides, PATIENTLY).toEqual([second, third, first, ...others]);
  await window.press('Control+z');
  await expect.poll(slides, PATIENTLY).toEqual([first, second, third, ...others]);

  // One that wasn't selected is selected with it, and undo comes back to it.
  await window.drag(await pointOf(slide(first)), await pointOf(slide(third), 0.8));
  // The same order as before, reached from the other side: a single slide dropped at 0.8 of the
  // third one lands after it.
  await expect.poll(slides, PATIENTLY).toEqual([second, third, first, ...others]);
  await window.press('Control+z');
  await expect.poll(slides, PATIENTLY).toEqual([first, second, third, ...others]);
  expect(await read(`document.querySelector('.scene-thumbnail.is-active').dataset.vqSlide`)).toBe(first);

  // Three of them go into the next section, and the picture under the pointer says how many they are.
  const sections = () =>
    read(
      `[...document.querySelectorAll('.scene-slide-section')].map((section) => section.querySelectorAll('.scene-thumbnail').length).slice(0, 2)`,
    );
  // The number of slides in each of the first two sections. Only the differences matter later, so
  // the test doesn't depend on how many slides the gallery holds.
  const [inFirst = 0, inSecond = 0] = (await sections()) as readonly number[];
  // Has to watch before the drag begins, as the badge belongs to the picture that follows the
  // pointer. Its text is kept in a global of the page, where it can be read after the drop.
  await read(`new MutationObserver((changes) => {
    const badge = changes.flatMap(({ addedNodes }) => [...addedNodes]).find((node) => node.querySelector?.('.drag-badge'));
    if (badge) globalThis.dragged = badge.querySelector('.drag-badge').textContent;
  }).observe(document.body, { childList: true, subtree: true })`);
  await window.click(slide('pictures'));
  // Two extensions from pictures select three slides: pictures, tables and charts.
  await window.press('Shift+ArrowDown');
  await window.press('Shift+ArrowDown');
  // pointOf measures within the viewport, so the slide to drop on has to be scrolled into view
  // before its point is taken.
  await read(`document.querySelector('[data-vq-slide=groups]').scrollIntoView({ block: 'end' })`);
  await window.drag(await pointOf(slide('charts')), await pointOf(slide('groups'), 0.8));
  await expect.poll(sections, PATIENTLY).toEqual([inFirst - 3, inSecond + 3]);
  // Dropped in the lower part of groups, the three follow it in their old order, at positions 5 to
  // 8 counted from 0.
  expect(((await slides()) as string[]).slice(5, 9)).toEqual(['groups', 'pictures', 'tables', 'charts']);
  expect(await read('globalThis.dragged')).toBe('3');
  // The label of the undo button serves as a fingerprint of the history: it changes when a step is
  // recorded and returns when that step is undone.
  const undo = () => read(`document.querySelector('button[aria-label^="Undo"]').ariaLabel`);
  const moved = await undo();
  await window.press('h'); // they still have the keyboard
  await expect.poll(undo, PATIENTLY).not.toBe(moved);
  await window.press('Control+z');
  await expect.poll(undo, PATIENTLY).toBe(moved);
  // A single h recorded a step above. This text holds two of them, yet as part of typed words they
  // must leave the history alone.
  for (const key of 'the house') await window.press(key); // no commands
  const remains = () =>
    read(`[document.querySelectorAll('[data-placing], .scene-notice').length, document.activeElement.className]`);
  // Nothing is waiting to be placed, no notice is up, and the focus is still on a thumbnail.
  await expect.poll(remains, PATIENTLY).toEqual([0, expect.stringContaining('scene-thumbnail')]);
  expect(await undo()).toBe(moved);
  // One undo brings all three slides back, so the drag counts as a single step.
  await window.press('Control+z');
  await expect.poll(sections, PATIENTLY).toEqual([inFirst, inSecond]);
  expect(await slides()).toEqual([first, second, third, ...others]);

  // Switches to the light table, which takes the place of the canvas. Tools that need a canvas
  // then give a reason for being unavailable.
  await window.press('Alt+5');
  await expect.poll(() => read(`document.querySelector('.scene-canvas-pane') === null`), PATIENTLY).toBe(true);
  const why = () => read(`document.querySelector('[data-placement-tool=table]').dataset.infoReason`);
  await expect.poll(why, PATIENTLY).toBe('Show the slide on the canvas first.');

  // Undo comes back to what it moves, though its author has scrolled away.
  const [secondSlide, firstSlide] = [await pointOf(slide(second)), await pointOf(slide(first))];
  // Slides lie side by side here, so the horizontal place decides: 20 pixels left of the first
  // slide's middle means before it.
  await window.drag(secondSlide, { ...firstSlide, x: firstSlide.x - 20 });
  await expect.poll(slides, PATIENTLY).toEqual([second, first, third, ...others]);
  // A distance far beyond the end is clamped by the browser, so this reaches the bottom whatever
  // the list's height.
  await read(`document.querySelector('.scene-slide-list').scrollTo(0, 1e6)`);
  // The distance from the list's upper edge to the slide's. Below zero, the slide begins above the
  // visible part.
  const shownBelow = () =>
    read(`document.querySelector('${slide(second)}').getBoundingClientRect().top -
      document.querySelector('.scene-slide-list').getBoundingClientRect().top`);
  expect(await shownBelow()).toBeLessThan(0);
  await window.press('Control+z');
  await expect.poll(shownBelow, PATIENTLY).toBeGreaterThanOrEqual(0);
  expect(await slides()).toEqual([first, second, third, ...others]);

  await window.press('Home'); // the slides have the keyboard
  await window.press('ArrowRight');
  await window.press('Enter');
  // While there is no canvas pane the script yields null, so the poll ends only when the pane is
  // back and the second slide is the active one.
  await expect
    .poll(
      () =>
        read(`document.querySelector('.scene-canvas-pane') && document.querySelector('.is-active').dataset.vqSlide`),
      PATIENTLY,
    )
    .toBe(second);
});

test('after a click in the list of slides keys draw, folded sections tell what they hold, and the menu opens the layout', async () => {
  const { window, read, layers, pointOf } = await openEditor();
  await window.click('[data-vq-slide="shapes"]');
  // Taken after the slide is chosen, since the layers belong to the slide on the canvas.
  const before = (await layers()).length;
  // The keyboard was last in the list of slides, yet r still picks a drawing tool, and the click
  // on the slide then adds exactly one object.
  await window.press('r');
  await window.click(await pointOf('.materialized-slide-host', 0.9));
  await expect.poll(async () => (await layers()).length, PATIENTLY).toBe(before + 1);

  await window.press('Control+Shift+M');
  await expect.poll(() => read(`!!document.querySelector('[data-vq-media="media/film.webm"]')`), PATIENTLY).toBe(true);
  await pause(500); // nobody is quicker than what just appeared
  await window.click('[data-vq-media="media/film.webm"]');
  await expect.poll(() => read(`!!document.querySelector('.scene-thumbnail.uses-media')`), PATIENTLY).toBe(true);
  // Folds the section that uses the film. With its thumbnails out of sight, the section itself has
  // to tell how many slides use it.
  await read(`document.querySelector('.scene-slide-section:has(.uses-media) .scene-section-disclosure').click()`);
  await expect
    .poll(() => read(`document.querySelector('.scene-section-media')?.ariaLabel`), PATIENTLY)
    .toBe('1 slide uses the selected media');
  // Unfolds the section again, found by its summary this time, so that the shapes thumbnail has a
  // place to be clicked.
  await read(
    `document.querySelector('.scene-slide-section:has(.scene-section-media) .scene-section-disclosure').click()`,
  );

  const slide = await pointOf('[data-vq-slide="shapes"]');
  const { session } = window.window.page as ChromiumPage;
  // The right button goes straight through the browser session, in the order a mouse produces:
  // move, press, release.
  for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
    await session.send('Input.dispatchMouseEvent', { type, ...slide, button: 'right', clickCount: 1 });
  }
  // The open menu has the focus and hangs directly on the html element, outside the body. The body
  // has that same parent, so it must be ruled out first, or an unfocused page would pass.
  const hasMenu = `document.activeElement !== document.body && document.activeElement?.parentElement === document.documentElement`;
  await expect.poll(() => read(hasMenu), PATIENTLY).toBe(true);
  // Typing picks the menu entry by the start of its name, and Enter runs it.
  for (const letter of 'edit') await window.press(letter);
  await window.press('Enter');
  await expect
    .poll(() => read(`document.querySelector('.scene-theme-breadcrumb')?.innerText.replace(/\\s+/g, ' ')`), PATIENTLY)
    .toContain('Layout');
});
