/** An author types right on the slide, with a real host behind the window. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { openGallery } from './open-gallery.ts';
import { slowHost } from './slow-host.ts';

const PATIENTLY = { timeout: 20_000 };

/**
 * In the page: the words of an object as they stand on the slide, and where each of their lines does. Nothing while the
 * slide is still being built, unseen.
 */
const WORDS_IN_PAGE = `(id) => {
  const root = document.querySelector('.materialized-slide-host')?.shadowRoot;
  const object = root?.querySelector('[data-vq-object="' + id + '"]');
  if (!object?.checkVisibility({ visibilityProperty: true })) return null;
  const words = object.querySelector('.vq-scene-text-content') ?? object;
  const range = document.createRange();
  const lines = [];
  const walker = document.createTreeWalker(words, NodeFilter.SHOW_TEXT);
  while (walker.nextNode()) {
    range.selectNodeContents(walker.currentNode);
    for (const { x, y, width, height } of range.getClientRects()) lines.push([x, y, width, height].map((n) => Math.round(n * 10) / 10));
  }
  const { x, y, width, height } = object.getBoundingClientRect();
  return { text: words.textContent, lines, box: [x, y, width, height], isOpen: object.hasAttribute('data-vq-text-editing') };
}`;

/**
 * What WORDS_IN_PAGE returns. It gives null for an object that isn't there or isn't visible yet,
 * which this type doesn't say, so a test polls for something other than null before it reads the
 * fields.
 */
interface Words {
  /**
   * The text nodes joined without anything between paragraphs: "shape" and a next paragraph "one"
   * read as "shapeone".
   */
  readonly text: string;
  /**
   * Each is x, y, width and height in the window, rounded to tenths, so that differences below
   * that don't count as a move.
   */
  readonly lines: readonly (readonly number[])[];
  /**
   * In the same order as a line, but not rounded.
   */
  readonly box: readonly [number, number, number, number];
  readonly isOpen: boolean;
}

/** @param prepare changes the copy of the gallery before it is opened */
async function openEditor(prepare?: (folder: string) => Promise<void>) {
  const { application, window, folder, read, painted } = await openGallery({ prepare });
  const words = (id: string) => read(`(${WORDS_IN_PAGE})(${JSON.stringify(id)})`) as Promise<Words>;
  // Writes a picture for a person to look at, and only when PICTURES names a folder. No test
  // depends on it.
  const picture = async (name: string) => {
    if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/${name}.png`, await window.picture());
  };
  await expect.poll(() => words('rectangle'), PATIENTLY).not.toBeNull();
  await expect.poll(() => read(`document.fonts.status`), PATIENTLY).toBe('loaded'); // or words change their width later
  await painted();
  return { application, window, folder, read, words, picture };
}

/** What must not move when an editor takes the place of the words. */
const placed = ({ text, lines, box }: Words) => ({ text, lines, box });

test('words are typed where they stand, from the first key, and are in the files', async () => {
  const { window, words, picture, folder, application } = await openEditor();
  const before = await words('rectangle');
  // The first line is enough to aim at a word: its middle is where the tests double-click.
  const [x, y, width, height] = before.lines[0]! as [number, number, number, number];
  // The middle of "Words in a shape" lies on "in". The double-click selects that word, and Hi
  // takes its place.
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  for (const key of 'Hi') await window.press(key); // nobody waits for an editor
  await expect.poll(async () => (await words('rectangle')).text, PATIENTLY).toBe('Words Hi a shape');
  await window.press('Control+z');
  // One undo takes back both letters, and the lines stand where they stood to a tenth of a pixel.
  // The editor stays open through it, and closing it must not move them either.
  await expect.poll(async () => placed(await words('rectangle')), PATIENTLY).toEqual(placed(before));
  expect((await words('rectangle')).isOpen).toBe(true);
  await window.press('Escape');
  expect(placed(await words('rectangle'))).toEqual(placed(before));

  // The first Enter opens the words of the selected object, the second begins a new paragraph at
  // their end. The file shows it below as an empty line between the two.
  await window.press('Enter');
  await window.press('Enter');
  await window.press('Control+b');
  for (const key of 'so') await window.press(key);
  await picture('typing');
  // Taken while the editor is still open, to be compared with the same words once it has closed.
  const typed = await words('rectangle');
  await window.press('Escape');
  expect(placed(await words('rectangle'))).toEqual(placed(typed));

  const [left, top] = typed.box;
  await window.click({ x: left + 1, y: top + 1 }, { count: 2 }); // a handle lies there
  await expect.poll(async () => (await words('rectangle')).isOpen, PATIENTLY).toBe(true);
  await window.press('Escape');

  // Selected from the list, the object isn't open yet. The letters open it and go on behind "so",
  // in bold as before, which gives the "soto" in the file.
  await window.click('[data-vq-layer=rectangle]');
  for (const key of 'to') await window.press(key); // each alone is a command
  await expect.poll(async () => (await words('rectangle')).isOpen, PATIENTLY).toBe(true);
  await window.press('Control+w');
  // The window is closed right behind the last letter. The file is read only after the program has
  // ended, so there is nothing left to wait for, and a letter that wasn't saved in time would be
  // missing.
  expect(await application.ended).toBe(0);
  expect(await readFile(join(folder, 'slides.md'), 'utf8')).toContain('Words in a shape\n\n**soto**\n');
});

test('words open by a double-click on a slide that is still being drawn, and get what is typed meanwhile', async () => {
  const { window, words } = await openEditor();
  await window.press('PageDown');
  await expect.poll(() => words('lists'), PATIENTLY).not.toBeNull();
  // The place of the line is looked up on a first visit, because on the second one the click has
  // to come before the slide can be asked for anything.
  const [x, y, width, height] = (await words('lists')).lines[0]! as [number, number, number, number];
  await window.press('PageUp');
  await expect.poll(() => words('rectangle'), PATIENTLY).not.toBeNull();
  await window.press('PageDown');
  // Nothing is awaited between the change of slides and this click, so it falls into the time in
  // which the slide is being drawn.
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  for (const key of 'Hi') await window.press(key);
  // The words can still be null here, hence the question mark. Hi has replaced the word of the
  // first line, and "Two" of the next line follows without a break, as textContent joins them.
  await expect.poll(async () => (await words('lists'))?.text, PATIENTLY).toMatch(/^HiTwo/);
});

/** In the page: only the slide is seen, without what the editor draws over it. */
const SLIDE_ALONE = `{
  const sheet = new CSSStyleSheet();
  sheet.replaceSync('*{caret-color:transparent!important}');
  const { shadowRoot } = document.querySelector('.materialized-slide-host');
  shadowRoot.adoptedStyleSheets = [...shadowRoot.adoptedStyleSheets, sheet];
  document.querySelector('.materialized-canvas-overlays').style.opacity = 0;
}`;
/** In the page: the filters that the caret is seen through. */
const CARET_FILTERS = `(() => {
  const filters = [];
  const { activeElement } = document.activeElement.shadowRoot;
  for (let at = activeElement; at && !at.matches('section'); at = at.parentElement) filters.push(getComputedStyle(at).filter);
  return filters.filter((filter) => filter !== 'none');
})()`;

test('letters keep their shadow, blur and gradient while they are edited, and the caret has none of it', async () => {
  const { window, read, words } = await openEditor(async (folder) => {
    const file = join(folder, 'presentation.velc');
    const written = await readFile(file, 'utf8');
    const gradient = `{"type":"linear","angle":45,"stops":[{"color":"accent"},{"color":"#E85D3F"}]}`;
    // In the replacement, $& stands for the text that was found, so the object keeps its id and
    // type and gets a blur and a gradient behind them.
    await writeFile(file, written.replace('"id":"shadow","type":"text",', `$&"blur":3,"color":${gradient},`));
  });
  const { session } = window.window.page as ChromiumPage;
  await window.click('[data-vq-slide=texts]');
  await expect.poll(() => words('shadow'), PATIENTLY).not.toBeNull();
  // Has to come before the first picture: a caret that blinks or a frame around the selection
  // would make two pictures differ that show the same letters.
  await read(SLIDE_ALONE);
  const { box, lines } = await words('shadow');
  // Reaches 20 pixels further to the left than the box and ends at its right edge: a box from 100
  // to 300 is taken from 80 to 300.
  const clip = { x: box[0] - 20, y: box[1], width: box[2] + 20, height: box[3], scale: 1 };
  // The picture as a string, so that comparing two of them compares the whole of what was
  // captured.
  const seen = async () => (await session.send('Page.captureScreenshot', { clip })).data;
  const closed = await seen();
  const [x, y, width, height] = lines[0]! as [number, number, number, number];
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  await expect.poll(async () => (await words('shadow')).isOpen, PATIENTLY).toBe(true);
  // The double-click has selected the word, and the mark of a selection would be in the picture.
  // End leaves a caret alone, which is made transparent.
  await window.press('End');
  await expect.poll(seen, PATIENTLY).toBe(closed);
  await window.press('s');
  await expect.poll(async () => (await words('shadow')).text, PATIENTLY).toBe('Shadows');
  const typed = await seen();
  // The new letter has to be seen, or the equal pictures before and after would prove nothing. The
  // second value lists the filters around the caret, and there must be none.
  expect([typed === closed, await read(CARET_FILTERS)]).toEqual([false, []]);
  await window.press('Escape');
  // The letters look the same once the editor has closed, now with the added s.
  await expect.poll(seen, PATIENTLY).toBe(typed);
});

test('a new text takes the keys that are pressed before it is there, grows with them, and goes when it stays empty', async () => {
  const { window, read, words, picture } = await openEditor();
  const texts = () =>
    read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText)`) as Promise<string[]>;
  const first = await texts();
  await window.click('Text');
  // Typed without waiting for the text box that the click on Text asks for. The first letters come
  // before it exists and must not be lost.
  for (const key of 'Quick') await window.press(key);
  // A new object stands at the top of the list and is called by its words.
  await expect.poll(texts, PATIENTLY).toEqual(['Quick', ...first]);
  await picture('new-text');
  // The id is made up by the editor, so it is taken from the object that is open.
  const id = (await read(
    `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-text-editing]').dataset.vqObject`,
  )) as string;
  // Measured before one more letter is added. The third number is the width, which has to grow
  // with it.
  const narrow = (await words(id)).box;
  await window.press('s');
  await expect.poll(async () => (await words(id)).box[2], PATIENTLY).toBeGreaterThan(narrow[2]);
  await window.press('Escape');
  await window.press('Escape');

  await window.click('Text');
  await window.press('Enter');
  // Two more than at first: the text from before and the one that has no words yet.
  await expect.poll(texts, PATIENTLY).toHaveLength(first.length + 2);
  // For the document, the host is the active element when the focus lies anywhere inside its
  // shadow root. So this tells that the new text can be written in before Escape is pressed.
  await expect.poll(() => read(`document.activeElement.className`), PATIENTLY).toBe('materialized-slide-host');
  await window.press('Escape');
  await expect.poll(texts, PATIENTLY).toEqual(['Quicks', ...first]);
  await window.press('Control+z'); // the box and its words are one step
  await expect.poll(texts, PATIENTLY).toEqual(first);
});

test('what is pasted before a new text is there becomes its words', async () => {
  const { window, read, words } = await openEditor();
  const texts = () =>
    read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText)`) as Promise<string[]>;
  const first = await texts();
  const [x, y, width, height] = (await words('rectangle')).lines[0]! as [number, number, number, number];
  // Opens the words so that all of them can be copied. The two Escapes then leave the object
  // before a new text is asked for.
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  for (const keys of ['Control+a', 'Control+c', 'Escape', 'Escape']) await window.press(keys);
  // Slowed down only after the copying is done. The new text then takes a while to come, and the
  // paste is pressed in that time.
  await read(slowHost(500));
  await window.click('Text');
  for (const keys of ['Enter', 'Control+v']) await window.press(keys);
  // The pasted words name the new object in the list, so they have gone into it and not into the
  // rectangle.
  await expect.poll(texts, PATIENTLY).toEqual(['Words in a shape', ...first]);
});

test('an empty place of the layout takes what is typed once it is selected, and right behind Escape', async () => {
  const { window, words } = await openEditor();
  await window.click('[data-vq-slide=shapes]');
  await window.press('Enter'); // a new slide
  await expect.poll(() => words('body'), PATIENTLY).not.toBeNull();
  const [x, y] = (await words('body')).box;
  // A little inside the upper left corner of the place, which is still without words.
  await window.click({ x: x + 30, y: y + 12 });
  // Escape ends the writing after "Po". The letters behind it open the words again and are added
  // at the end, where commands or a lost letter would leave something other than "Points".
  for (const key of ['P', 'o', 'Escape', 'i', 'n', 't', 's']) await window.press(key);
  await expect.poll(async () => (await words('body')).text, PATIENTLY).toBe('Points');
});

test('nobody waits for a slow host: a word is typed over at once, and what is pasted stands before what is typed next', async () => {
  const { window, read, words } = await openEditor();
  const text = async () => (await words('rectangle')).text;
  const [x, y, width, height] = (await words('rectangle')).lines[0]! as [number, number, number, number];
  await read(slowHost(500));
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  // Replaces "in", the word under the double-click, while the host still takes its time to answer.
  for (const key of 'under') await window.press(key);
  await expect.poll(text, PATIENTLY).toBe('Words under a shape');
  // All words are cut, then an exclamation mark, the words again and a question mark. If the paste
  // had to wait for the host, the question mark would come before the words.
  for (const keys of ['Control+a', 'Control+x', '!', 'Control+v', '?']) await window.press(keys);
  await expect.poll(text, PATIENTLY).toBe('!Words under a shape?');
  // The undo takes the question mark away and the redo brings it back, so the one typed behind
  // them is the second.
  for (const keys of ['Control+z', 'Control+y', '?']) await window.press(keys);
  await expect.poll(text, PATIENTLY).toBe('!Words under a shape??');

  // Keys of the window aren't for the selected words, and none of them is the browser's.
  await read('globalThis.isSamePage = true');
  // With everything selected, a letter that slipped through from one of these keys would replace
  // all the words.
  await window.press('Control+a');
  for (const keys of ['Control+r', 'Control+Enter', 'Control+Shift+s']) await window.press(keys);
  await window.press('Escape');
  // The mark on globalThis would be gone if Control+r had loaded the page again.
  expect([await text(), await read('globalThis.isSamePage')]).toEqual(['!Words under a shape??', true]);
});

test('what is typed before a drawn shape or its copy is there becomes its words', async () => {
  const { window, read } = await openEditor();
  const layers = () =>
    read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText)`) as Promise<string[]>;
  const before = await layers();
  // Where the slide lies in the window. The shape is drawn relative to this corner.
  const { x, y } = (await read(
    `document.querySelector('.materialized-slide-host').getBoundingClientRect().toJSON()`,
  )) as {
    readonly x: number;
    readonly y: number;
  };
  await read(slowHost(500));
  await window.press('r');
  await window.pull({ x: x + 20, y: y + 20 }, { x: x + 120, y: y + 90 });
  // The word begins with the letter that chose the tool just before. This time it has to be
  // written, even though the shape isn't there yet.
  for (const key of 'rover') await window.press(key);
  await expect.poll(layers, PATIENTLY).toEqual(['rover', ...before]);
  // Escape ends the writing and Control+d asks for a copy. Both signs come before the copy does
  // and belong to it: the list shows "rover!?" above the untouched "rover".
  for (const keys of ['Escape', 'Control+d', '!', '?']) await window.press(keys);
  await expect.poll(layers, PATIENTLY).toEqual(['rover!?', 'rover', ...before]);
});

test('what is typed right after a menu has closed stands behind the field that was chosen there', async () => {
  const { window, read, words } = await openEditor();
  const text = async () => (await words('rectangle')).text;
  const [x, y, width, height] = (await words('rectangle')).lines[0]! as [number, number, number, number];
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  await window.press('End');
  await window.press('F10');
  // The menu has the focus inside an element of its own. Until then the i would be typed into the
  // words.
  const asks = () => read(`document.activeElement.localName === 'velmora-questions'`);
  await expect.poll(asks, PATIENTLY).toBe(true);
  await window.press('i');
  // Sent together, without waiting for one another. The n chooses the field and closes the menu
  // while the two signs are already on their way, and they have to stand behind the number.
  await Promise.all(['n', '!', '?'].map((key) => window.press(key)));
  await expect.poll(text, PATIENTLY).toMatch(/shape\d+!\?$/);
});

test('an input method begins words on a new slide and on a selected object, and letters alone still run commands', async () => {
  const { window, read, words } = await openEditor();
  const { session } = window.window.page as ChromiumPage;
  // What a page sees of a key that an input method has taken: its name is Process and its key code
  // 229. Only `code` still tells which key of the keyboard it was.
  const key = (code: string) =>
    session.send('Input.dispatchKeyEvent', { type: 'rawKeyDown', key: 'Process', code, windowsVirtualKeyCode: 229 });
  const title = `document.querySelector('.scene-inspector-head h2')?.innerText`;
  const [x, y, width, height] = (await words('rectangle')).lines[0]! as [number, number, number, number];
  // One click only selects the object. Its words aren't open when the input method begins.
  await window.click({ x: x + width / 2, y: y + height / 2 });
  await expect.poll(() => read(title), PATIENTLY).toBe('Words in a shape');
  await key('KeyT');
  await session.send('Input.imeSetComposition', { text: 'ｔ', selectionStart: 1, selectionEnd: 1 });
  // On a selected object the T key runs its command even though the input method has made a wide
  // letter of it. Something waits to be placed, and Escape gives that up again.
  await expect.poll(() => read(`document.querySelector('[data-placing]') !== null`), PATIENTLY).toBe(true);
  await window.press('Escape');
  await key('KeyN');
  // The steps of one composition, of which the last is what remains. Two of them and a plain key
  // follow each other at the end of the words.
  await window.compose('n', 'に', 'にほn', '日本');
  await window.compose('g', '語');
  await window.press('!');
  await expect.poll(async () => (await words('rectangle')).text, PATIENTLY).toBe('Words in a shape日本語!');

  await window.click('.scene-thumbnail.is-active');
  // With the thumbnail in focus, Enter makes a new slide, and the composition starts there right
  // away.
  await window.press('Enter');
  await window.compose('n', 'に', '日本');
  await expect.poll(() => read(title), PATIENTLY).toBe('日本');

  await window.press('Escape');
  await window.click('Animate');
  // The focus is put on a button that disappears, so that the command has to find a new place for
  // it. Left on nothing, it would give the input method nowhere to write.
  await read(`document.querySelector('.scene-step-effects button').focus()`); // it goes with the selection
  await window.press('Control+Shift+d');
  // An element with an editContext takes text from an input method. Composing may only begin once
  // the focus is on one.
  await expect.poll(() => read(`document.activeElement.editContext != null`), PATIENTLY).toBe(true);
  await window.compose('k', 'か', '漢字');
  await expect.poll(() => read(title), PATIENTLY).toBe('漢字');
});

test('an input method puts letters together while another program changes the next paragraph', async () => {
  const { window, words, folder } = await openEditor();
  const text = async () => (await words('rectangle')).text;
  const { session } = window.window.page as ChromiumPage;
  // Replaces the letters that are being put together and sets the caret behind them. Nothing is
  // final until text is typed.
  const compose = (letters: string) =>
    session.send('Input.imeSetComposition', {
      text: letters,
      selectionStart: letters.length,
      selectionEnd: letters.length,
    });
  const slides = join(folder, 'slides.md');
  const written = () => readFile(slides, 'utf8');
  const [x, y, , height] = (await words('rectangle')).lines[0]! as [number, number, number, number];
  // Close to the start of the line, not in its middle as elsewhere. End moves the caret away again
  // before the new paragraph is written.
  await window.click({ x: x + 4, y: y + height / 2 }, { count: 2 });
  for (const keys of ['End', 'Enter', 'o', 'n', 'e']) await window.press(keys);
  // The paragraph has to be in the file first, since the change from outside looks for exactly
  // these lines.
  await expect.poll(written, PATIENTLY).toContain('Words in a shape\n\none\n');
  for (const keys of ['ArrowUp', 'Home']) await window.press(keys);
  await compose('か');
  await writeFile(slides, (await written()).replace('shape\n\none\n', 'shape\n\nonly one\n'));
  // There is nothing to poll for: the point is that the words on the slide don't change while
  // letters are being put together.
  await new Promise((changed) => setTimeout(changed, 1500));
  await compose('かん');
  // The other program's "only" isn't shown yet, although the file has it. Taking it in now would
  // disturb the open composition.
  expect(await text()).toBe('かんWords in a shapeone');
  // The final letter takes the place of the two that were being composed. With that the change
  // from outside comes in as well, and neither is lost.
  await window.type('感');
  await expect.poll(text, PATIENTLY).toBe('感Words in a shapeonly one');
  await window.press('!');
  await expect.poll(written, PATIENTLY).toContain('感!Words in a shape\n\nonly one\n');

  // An undo and the start of a new composition are sent at once, so either may be dealt with
  // first.
  await Promise.all([window.press('Control+z'), compose('か'), compose('かん')]);
  await window.type('漢');
  // Because of that the rest of the text is left open. The final letter has to be there, and none
  // of the unfinished ones may remain before or behind it.
  await expect.poll(text, PATIENTLY).toMatch(/^[^かん]*漢[^かん]*$/);
});

test('what is typed far off the slide can be seen, and Escape leads back to the slide', async () => {
  const { window, read, words } = await openEditor();
  const [x, y, width, height] = (await words('rectangle')).lines[0]! as [number, number, number, number];
  await window.click({ x: x + width / 2, y: y + height / 2 }, { count: 2 });
  await expect.poll(async () => (await words('rectangle')).isOpen, PATIENTLY).toBe(true);
  const viewport = `document.querySelector('.materialized-canvas-viewport')`;
  const top = () => read(`${viewport}.scrollTop`) as Promise<number>;
  const left = () => read(`${viewport}.scrollLeft`) as Promise<number>;
  // The position that Escape has to lead back to at the end.
  const before = await top();
  for (let line = 0; line < 60; line += 1) await window.press('Enter');
  await window.type('Below');
  const isPainted = `(() => {
    const root = document.querySelector('.materialized-slide-host').shadowRoot;
    const line = root.querySelector('[contenteditable=true]').lastElementChild.getBoundingClientRect();
    const { bottom } = document.querySelector('.materialized-canvas-reach').getBoundingClientRect();
    return line.bottom <= bottom && line.bottom <= innerHeight;
  })()`;
  // The last line has to end above the lower edge of both the area around the slide and the
  // window. Having scrolled somewhere isn't enough.
  await expect.poll(() => read(isPainted), PATIENTLY).toBe(true);
  expect(await top()).toBeGreaterThan(before);
  await window.press('Escape');
  // Exactly the place from before the typing, not merely somewhere on the slide.
  await expect.poll(top, PATIENTLY).toBe(before);

  const across = await left();
  // Leaves the rectangle, chooses the text tool with t and places a new text with Enter.
  for (const key of ['Escape', 't', 'Enter']) await window.press(key);
  const isOpen = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[contenteditable=true]') !== null`;
  await expect.poll(() => read(isOpen), PATIENTLY).toBe(true);
  // 264 letters without a line break. The box grows with them, past the side of what is seen, so
  // this time the view has to follow across.
  await window.type('A label that is long. '.repeat(12));
  await expect.poll(left, PATIENTLY).toBeGreaterThan(across);
  await window.press('Escape');
  await expect.poll(left, PATIENTLY).toBe(across);
});
