/** What authors do with tables and other contents of a slide by command: from menus, the palette and keys alike. */
import { setTimeout as pause } from 'node:timers/promises';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import type { TableObject } from '../../packages/core/src/objects/records/object-record.ts';
import { found } from './found.ts';
import { openCanvas, PATIENTLY } from './open-canvas.ts';
import { openGallery } from './open-gallery.ts';
import type { PagePoint } from './start-application.ts';

/**
 * Keys from where F10 puts the focus: five steps to the right and one down. The test with rows and
 * columns adds the keys that choose an entry.
 */
const FORMAT = [...Array<string>(5).fill('ArrowRight'), 'ArrowDown'];

/** The gallery, with one of its slides on the canvas. */
async function openSlide(slideId: string, prepare?: (folder: string) => Promise<void>) {
  const { window, folder } = await openGallery({ displays: '{1440x900}', prepare });
  const { page } = window.window;
  const read = (script: string) => page.runScript(script);
  /** Of an element of the slide. */
  const onSlide = (selector: string, script: string) =>
    read(`((element) => element && (${script}))(document.querySelector('.materialized-slide-host')
      ?.shadowRoot.querySelector(${JSON.stringify(selector)}))`);
  // A point in window coordinates, ready for a click: an element at x 100 that is 40 wide gives
  // 120. The script yields nothing while the host or the element is missing, so found gets the
  // question itself and not one early answer.
  const middle = (selector: string): Promise<PagePoint> => {
    // `element` is the parameter of the function that onSlide wraps around a script, so this text
    // works only when it is passed through there.
    const place = `(({ x, y, width, height }) => ({ x: x + width / 2, y: y + height / 2 }))(element.getBoundingClientRect())`;
    return found(() => onSlide(selector, place) as Promise<PagePoint | null>);
  };
  const thumbnail = `[data-vq-slide="${slideId}"]`;
  // The thumbnail has to be in the list before the click, which also puts its slide on the canvas.
  await expect.poll(() => read(`document.querySelector('${thumbnail}') !== null`), PATIENTLY).toBe(true);
  await window.click(thumbnail);
  // An open menu holds the focus and hangs directly under the html element, beside the body. The
  // body has that same parent and is the active element when nothing else has the focus, so it is
  // ruled out first.
  const menuIsOpen = () =>
    read(
      `document.activeElement !== document.body && document.activeElement?.parentElement === document.documentElement`,
    );
  /** Goes to the first entry that begins like that, and on from there. */
  const pick = async (begins: string, on: number): Promise<void> => {
    // Letters that are pressed before the menu has the focus would go to the slide and be typed
    // there.
    await expect.poll(menuIsOpen, PATIENTLY).toBe(true);
    // The word is spread into its letters: 'add' with 1 presses a, d, d, ArrowDown and Enter,
    // which runs the entry right below the first one that begins with "add".
    for (const key of [...begins, ...Array<string>(on).fill('ArrowDown'), 'Enter']) await window.press(key);
  };
  return {
    window,
    read,
    onSlide,
    middle,
    // A click with the right button, sent as raw mouse events: move there, press, release. Then
    // pick chooses the entry by keys.
    async fromMenuAt(at: PagePoint, begins: string, on = 0) {
      for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
        const press = { type, ...at, button: 'right', clickCount: 1 } as const;
        await (page as ChromiumPage).session.send('Input.dispatchMouseEvent', press);
      }
      await pick(begins, on);
    },
    // Reads the file anew on each call, so that a poll can wait until a change has been saved.
    settings: () => readFile(join(folder, 'presentation.velc'), 'utf8'),
    /** By the keys of the menu bar, from its first menu on. */
    async fromMenuBar(keys: readonly string[]) {
      await window.press('F10');
      await expect.poll(menuIsOpen, PATIENTLY).toBe(true);
      for (const key of keys) await window.press(key);
      // The last key has to run an entry and so close the menu. Without this wait, what a test
      // types next could still land in the menu.
      await expect.poll(menuIsOpen, PATIENTLY).toBe(false);
    },
    async fromPalette(command: string) {
      await window.press('Control+/');
      await window.type(command);
      const first = () => window.text('.command-palette [role=option]');
      // Enter runs the first entry of the list, so the typed command must have come to the top
      // before it is pressed.
      await expect.poll(first, PATIENTLY).toContain(command);
      await window.press('Enter');
    },
  };
}

test('rows and columns come and go beside the cell that is clicked, or the one with the caret', async () => {
  const { window, read, onSlide, middle, fromMenuAt, fromMenuBar } = await openSlide('tables');
  const table = '[data-vq-object="plain"]';
  // The words of the cell that holds the caret, or null when nothing on the slide has the focus.
  // The caret mostly stands in a text node, which has no closest(), so the search starts from its
  // parent then.
  const caretIn = () =>
    read(`document.querySelector('.materialized-slide-host').shadowRoot.activeElement && (() => {
    const root = document.querySelector('.materialized-slide-host').shadowRoot;
    const at = root.getSelection?.().anchorNode;
    return at && (at.closest ? at : at.parentElement).closest('td, th')?.innerText;
  })()`);
  // One string for each row. Line breaks and tabs between cells become single spaces, so the
  // comparison doesn't depend on where long words break. The backslash is doubled because the
  // script stands in a template string.
  const rows = () =>
    onSlide(table, `[...element.querySelectorAll('tr')].map((row) => row.innerText.replace(/\\s+/g, ' ').trim())`);
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 1 20', 'Bold x 3']);

  // Rows and columns count from 0 and the row of headings is row 0, so this is the cell with the
  // 1. The point is kept for the whole test: later clicks hit whatever cell lies there by then.
  const cell = await middle(`${table} [data-vq-cell-row="1"][data-vq-cell-column="1"]`);
  await window.click(cell);
  await window.press('5'); // over its words
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 5 20', 'Bold x 3']);
  await window.press('Escape');
  await window.press('Control+z');
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 1 20', 'Bold x 3']);

  // The second entry that follows from "add" puts a row below the clicked cell, as the 6 further
  // down shows: it comes between the second and the third row.
  await fromMenuAt(cell, 'add', 1);
  await expect.poll(rows, PATIENTLY).toHaveLength(4);
  await window.press('Control+z');
  await expect.poll(rows, PATIENTLY).toHaveLength(3);
  await window.press('4'); // the new row is gone: into the cell that was clicked
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 4 20', 'Bold x 3']);
  await window.press('Escape');
  await window.press('Control+z');
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 1 20', 'Bold x 3']);

  await fromMenuAt(cell, 'add', 1);
  await window.press('6'); // into the new row
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 1 20', '6', 'Bold x 3']);
  await window.press('Escape');
  // Five entries further on is the one that removes the column of the clicked cell: Left, 1 and x
  // go. The cell that moves up into its place held 20, and the 7 is typed over that.
  await fromMenuAt(cell, 'add', 5);
  await expect.poll(rows, PATIENTLY).toEqual(['What Right', 'A long name that breaks 20', '', 'Bold 3']);
  await window.press('7'); // where the column was
  await expect.poll(rows, PATIENTLY).toEqual(['What Right', 'A long name that breaks 7', '', 'Bold 3']);
  await window.press('Escape');
  // Four changes are to be taken back: the new row, the 6 in it, the removed column and the 7.
  for (let undone = 0; undone < 4; undone += 1) await window.press('Control+z');
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 1 20', 'Bold x 3']);

  const corner = await onSlide(
    `${table} [data-vq-cell-row="1"][data-vq-cell-column="1"]`,
    '(({ x, y }) => ({ x, y }))(element.getBoundingClientRect())',
  );
  // The upper left corner of the cell with the 1. Two pixels below its upper edge still belong to
  // the cell itself, and two pixels left of it to its neighbour with the long name.
  const { x, y } = corner as PagePoint;
  await window.click({ x: cell.x, y: y + 2 }, { count: 2 }); // the borders are only there to be dragged
  await expect.poll(caretIn, PATIENTLY).toBe('1');
  await window.click({ x: x - 2, y: cell.y });
  await expect.poll(caretIn, PATIENTLY).toBe('A long name that breaks');
  await window.press('Escape');

  // A double-click puts a caret into the cell, where one click with a key replaces its words. So
  // the 7 behind the 1 makes 17.
  await window.click(cell, { count: 2 });
  await expect.poll(caretIn, PATIENTLY).toBe('1');
  await window.press('End');
  await window.type('7');
  await fromMenuBar([...FORMAT, 'a', 'ArrowDown', 'Enter']); // a row below
  await window.press('8'); // into the new row
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 17 20', '8', 'Bold x 3']);
  // Upwards from the first entry with an a, two steps lead to the one that removes the row. The
  // row with the 8 goes, and the 17 stays.
  await fromMenuBar([...FORMAT, 'a', 'ArrowUp', 'ArrowUp', 'Enter']); // without the row of the caret
  await expect.poll(rows, PATIENTLY).toEqual(['What Left Right', 'A long name that breaks 17 20', 'Bold x 3']);
  // The caret has moved on to the row that took the place of the removed one, before its first
  // word.
  await window.type('next ');
  await expect.poll(async () => ((await rows()) as string[])[2], PATIENTLY).toBe('next Bold x 3');
  // The first undo takes back all that was typed in one go, the second brings back the row with
  // its 8.
  for (const left of ['Bold x 3', '8']) {
    await window.press('Control+z');
    await expect.poll(async () => ((await rows()) as string[])[2], PATIENTLY).toBe(left);
  }
  // After both undos the caret still stands in a cell that has words.
  expect(await caretIn()).toBeTruthy();
}, 120_000);

test('who goes into a group by a click on a cell writes that cell', async () => {
  const { window, read, onSlide, middle } = await openSlide('tables', async (folder) => {
    const deck = join(folder, 'presentation.velc');
    const table = '{"id":"plain","type":"table",';
    // The group comes right before the table in the file, and the table names it as its parent.
    // The replacement needs exactly this beginning of the object; otherwise the file stays as it
    // is and no group is ever chosen.
    const grouped = `{"id":"around","type":"group"},${table}"parent":"around",`;
    await writeFile(deck, (await readFile(deck, 'utf8')).replace(table, grouped));
  });
  const chosen = () => read(`document.querySelector('.scene-layer.is-selected')?.dataset.vqLayer`);
  const cell = await middle('[data-vq-object="plain"] [data-vq-cell-row="1"][data-vq-cell-column="1"]');
  // The first click chooses the group as a whole. The double-click then goes into it, to the
  // table, and the cell under the mouse is the one that the 6 overwrites.
  await window.click(cell);
  await expect.poll(chosen, PATIENTLY).toBe('around');
  await window.click(cell, { count: 2 });
  await expect.poll(chosen, PATIENTLY).toBe('plain');
  await window.press('6');
  await expect
    .poll(() => onSlide('[data-vq-object="plain"]', 'element.innerText'), PATIENTLY)
    .toMatch(/breaks\s+6\s+20/);
});

test('contents come onto the slide and change by command, each in one step', async () => {
  const { window, read, onSlide, middle, fromPalette, fromMenuBar, settings } = await openSlide('charts');
  const layers = () => read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText)`);
  await expect.poll(layers, PATIENTLY).toContain('8'); // its number
  // The list as it was drawn at first. Each undo below has to lead back to exactly these entries.
  const before = (await layers()) as string[];

  await fromPalette('Insert code block');
  const code = () => onSlide('[contenteditable=true] pre', 'element.innerText.trim()');
  await expect.poll(code, PATIENTLY).toBe('');
  await window.type('let a = 1');
  await expect.poll(code, PATIENTLY).toBe('let a = 1');
  await window.press('Escape');
  // A single undo removes the block together with the words that were typed into it.
  await window.press('Control+z');
  await expect.poll(layers, PATIENTLY).toEqual(before);

  await window.click(await middle('[data-vq-object^="bar-"]'));
  await fromPalette('Convert chart to objects');
  // The group takes the place of the chart in the list, and nothing else changes there. with()
  // returns a copy, so the list from before can still be compared after the undo.
  await expect.poll(layers, PATIENTLY).toEqual(before.with(before.lastIndexOf('Chart'), 'Group'));
  await window.press('Control+z');
  await expect.poll(layers, PATIENTLY).toEqual(before);

  await window.click(await middle('[data-vq-object="heading"] p'), { count: 2 });
  await expect.poll(() => onSlide('[contenteditable=true]', 'element.innerText.trim()'), PATIENTLY).toBe('Charts');
  // The double-click selected the word. End leaves the caret behind it, so the number is added to
  // Charts instead of replacing it.
  await window.press('End');
  await fromMenuBar(['ArrowRight', 'ArrowRight', 'ArrowDown', 'n']); // the number of the slide
  const heading = () => onSlide('[data-vq-object="heading"]', 'element.innerText.trim()');
  await expect.poll(heading, PATIENTLY).toBe('Charts8');
  await window.type(' of many');
  await expect.poll(heading, PATIENTLY).toBe('Charts8 of many');

  await window.press('Escape');
  // Escape has ended the writing but the heading is still selected, and it is the text box that
  // the command takes its style from.
  await fromPalette('Use as default text box');
  await window.shows('New text boxes use the selected text box’s text style.');
  await fromPalette('Insert text');
  await pause(500); // nobody is quicker than what just appeared
  await window.press('Enter');
  await expect.poll(() => onSlide('[contenteditable=true]', 'element.innerText.trim()'), PATIENTLY).toBe('');
  await window.type('Like a heading');
  await expect.poll(() => window.text('.scene-inspector'), PATIENTLY).toContain('Heading');
  await window.press('Escape');
  await fromPalette('Clear default text box');
  await window.shows('New text boxes use no text style and the default color.');

  const mark = () => middle('[data-vq-object="base-circle"]');
  const { x } = await mark();
  await window.click('Unlock Ellipse on this slide'); // the theme has locked it
  // Clicks afresh on each try, because a click that comes while the ellipse is still drawn as
  // locked doesn't select it.
  const selected = async () => {
    await window.click(await mark());
    return window.text('.scene-layer.is-selected');
  };
  await expect.poll(selected, { ...PATIENTLY, interval: 1000 }).toBe('Ellipse'); // once it is drawn without its lock
  await window.press('Shift+ArrowRight');
  await expect.poll(async () => (await mark()).x, PATIENTLY).toBeGreaterThan(x + 1);
  // The move has to be in the file before it is reset, under the id of the object that comes from
  // the layout.
  await expect.poll(settings, PATIENTLY).toContain('base-circle');
  await fromPalette('Reset to layout');
  // Back to where it was, to within 0.05 of a pixel.
  await expect.poll(async () => (await mark()).x, PATIENTLY).toBeCloseTo(x, 1);
}, 120_000);

test('a row is dragged while the words of the table still get new lines in a wider column', async () => {
  const { run, press, drag, release, middle } = await openCanvas();
  // Reads the table from the state of the session and not from the page, so frame and row heights
  // are those of the document.
  const table = () =>
    run(`return session.runtime.getState().snapshot.document.presentation.slides
      .find(({ id }) => id === 'tables').objects.find(({ id }) => id === 'plain')`) as Promise<TableObject>;
  // The delay keeps the change of the column under way while the row is already being dragged.
  await run(`await selectSlides(['tables']); await selectObjects(['plain']); setHostDelay(700)`);
  await expect.poll(async () => (await table()).frame.height, PATIENTLY).toBeGreaterThan(0);
  const { height } = (await table()).frame;
  // Presses on the handle of the first row or column and drags it there by way of a point halfway.
  // The button stays down: the caller gets a function that lets go, and decides when.
  const grab = async (axis: 'row' | 'column', x: number, y: number) => {
    const at = await middle(`[data-vq-table-axis="${axis}"][data-vq-table-track="0"]`);
    const to = { x: at.x + x, y: at.y + y };
    await press(at);
    for (const place of [{ x: at.x + x / 2, y: at.y + y / 2 }, to]) await drag(place);
    return () => release(to);
  };
  await (
    await grab('column', 170, 0)
  )();
  // This one is held. In the wider column the long name needs fewer lines and the table gets
  // lower, which has to happen while the button is still down.
  const letGo = await grab('row', 0, 30);
  await expect.poll(async () => (await table()).frame.height, PATIENTLY).toBeLessThan(height);
  await letGo();
  // The other rows go on following their words.
  await expect.poll(async () => (await table()).minRowHeights, PATIENTLY).toEqual([expect.any(Number)]);
  // Both changes went through without a message to the author.
  expect(await run('return noticeState.getState().notice')).toBeNull();
}, 120_000);
