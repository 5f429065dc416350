/** What lies around the slide on the canvas, as an author uses it: menus, drops, marks on objects and media that play. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { middleOf } from './found.ts';
import { type PagePoint, startApplication } from './start-application.ts';

/**
 * Options for expect.poll, which asks again until its value fits or these twenty seconds are over.
 * Starting, rendering and writing files end in their own time, so what depends on them is polled
 * and not read once.
 */
const PATIENTLY = { timeout: 20_000 };

/**
 * `prepare` gets the copied folder before the application opens it, so what it changes is there
 * from the first rendering on. The fixture itself is never written to, which lets a test edit,
 * delete and save as it likes.
 */
async function openEditor(prepare: (folder: string) => Promise<unknown> = async () => undefined) {
  const place = await mkdtemp(join(tmpdir(), 'velmora-around-'));
  const folder = join(place, 'Talk');
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  await prepare(folder);
  const application = await startApplication({ opens: folder, displays: '{1440x900}' });
  // The order matters: the application is stopped first, so that it isn't still working in the
  // folder when that is removed.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const [window] = application.windows();
  const { page } = window!.window;
  const read = (script: string) => page.runScript(script);
  // `script` is an expression that sees the slide's shadow root as `slide`. As long as there is no
  // host element, `slide` is undefined.
  const inSlide = (script: string) =>
    read(`((slide) => ${script})(document.querySelector('.materialized-slide-host')?.shadowRoot)`);
  // Objects are looked up through the shadow root, because a query on the document doesn't reach
  // into it.
  const middle = (id: string) =>
    middleOf(
      window!,
      `document.querySelector('.materialized-slide-host')?.shadowRoot.querySelector('[data-vq-object="${id}"]')`,
    );
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  // The helpers are handed out only after a slide without `data-awaiting` is there; a test that
  // measured earlier could miss its objects.
  await expect.poll(() => read(isPainted), PATIENTLY).toBe(true);

  const { session } = page as ChromiumPage;
  // Moves the pointer to the place before pressing, as a real mouse would. `modifiers` is a bit
  // field that goes along with all three events.
  const click = async (at: PagePoint, button: 'left' | 'right' = 'left', modifiers = 0): Promise<void> => {
    for (const type of ['mouseMoved', 'mousePressed', 'mouseReleased'] as const) {
      await session.send('Input.dispatchMouseEvent', { type, ...at, button, modifiers, clickCount: 1 });
    }
  };
  // The focused element has to be a direct child of the root element, beside the body. The body is
  // itself such a child and has the focus when nothing else does, so it is ruled out first.
  const menuIsOpen = () =>
    read(
      `document.activeElement !== document.body && document.activeElement?.parentElement === document.documentElement`,
    );
  /** Opens the menu there, or by its key, and goes to an entry by its first letters, then to one of its submenu. */
  const choose = async (at: PagePoint | 'menu key', ...entries: readonly string[]): Promise<void> => {
    // Stands for the menu key: an event without a place of its own, dispatched on the viewport and
    // not on an object.
    const byKey = `new PointerEvent('contextmenu', { bubbles: true, cancelable: true })`;
    if (at === 'menu key')
      await read(`document.querySelector('.materialized-canvas-viewport').dispatchEvent(${byKey})`);
    else await click(at, 'right');
    // Letters typed before the menu has the focus would go to the canvas instead.
    await expect.poll(menuIsOpen, PATIENTLY).toBe(true);
    // Enter follows each entry, so 'combine', 'unite' opens the submenu with the first Enter and
    // chooses in it with the second. Without entries the menu is left open, and the caller has to
    // close it.
    for (const entry of entries) {
      for (const letter of entry) await window!.press(letter);
      await window!.press('Enter');
    }
  };
  /** The middle of something over the slide. */
  const markAt = (selector: string) => middleOf(window!, `document.querySelector(${JSON.stringify(selector)})`);
  // The names come in the order of the rows, not in the order of selecting: the diamond clicked
  // before the hexagon still gives Hexagon, Diamond.
  const selected = () => read(`[...document.querySelectorAll('.scene-layer.is-selected')].map((row) => row.innerText)`);
  const layers = () =>
    read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText)`) as Promise<string[]>;
  return { window: window!, folder, session, read, inSlide, middle, markAt, click, choose, selected, layers };
}

/**
 * The bit for Shift in the modifiers of DevTools input events.
 */
const SHIFT = 8;

test('a model is met before what lies behind it, and goes with what is dragged', async () => {
  const back = { id: 'back', type: 'shape', frame: { x: 300, y: 300, width: 700, height: 600 } };
  const box = { id: 'box', type: 'shape', frame: { x: 1300, y: 200, width: 200, height: 200 } };
  const [position, scale] = [
    { x: 620, y: 180, z: 0 },
    { x: 3.3, y: 3.3, z: 3.3 },
  ];
  const tree = { id: 'tree', type: 'model', file: 'media/tree.glb', position, scale };
  const { window, folder, middle, click, choose, selected } = await openEditor(async (copy) => {
    const file = join(copy, 'presentation.velc');
    const deck = JSON.parse(await readFile(file, 'utf8'));
    // The model stands between the two shapes in the list. `ways` below relies on this order when
    // it takes the second and third object from the written file.
    deck.slides.shapes.objects = [back, tree, box];
    await writeFile(file, JSON.stringify(deck));
  });
  const behind = await middle('back');
  // A secondary click selects what it meets, and Escape closes the menu again. The whole round is
  // polled, because the model can't be met before its file has loaded.
  const onTree = async (): Promise<unknown> => {
    await choose(behind);
    await window.press('Escape');
    return selected();
  };
  await expect.poll(onTree, PATIENTLY).toEqual(['Tree']); // its file takes a moment

  const from = await middle('box');
  // Shift adds the box to the tree that is already selected, so that pulling the box has to take
  // both along.
  await click(from, 'left', SHIFT);
  await window.pull(from, { x: from.x - 60, y: from.y + 40 });
  // Reads from the written file how far each has moved horizontally, rounded so that small
  // fractions don't tell the two apart.
  const ways = async (): Promise<readonly number[]> => {
    const { objects } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')).slides.shapes;
    const [, model, shape] = objects;
    return [model.position.x - position.x, shape.frame.x - box.frame.x].map(Math.round);
  };
  // Until the move is written the difference is 0, so this waits for the file. The model is
  // compared only after that.
  await expect.poll(async () => (await ways())[1], PATIENTLY).toBeLessThan(-50);
  const [model, shape] = await ways();
  expect(model).toBe(shape);
});

test('a secondary click selects what it is about, and shapes become one by its menu', async () => {
  const { window, middle, click, choose, selected, layers } = await openEditor();
  const [diamond, hexagon] = [await middle('diamond'), await middle('hexagon')];
  const before = await layers();
  await click(diamond);
  await click(hexagon, 'left', SHIFT);
  await expect.poll(selected, PATIENTLY).toEqual(['Hexagon', 'Diamond']);
  await choose(diamond, 'combine', 'unite');
  // Two rows become one, hence one less than before. The new path is selected in place of the two
  // shapes.
  await expect.poll(async () => (await layers()).length, PATIENTLY).toBe(before.length - 1);
  expect(await selected()).toEqual(['Path']);
  // Undo has to bring back both names in their old rows, not just their number.
  await window.press('Control+z');
  await expect.poll(layers, PATIENTLY).toEqual(before);

  // Nothing has clicked the ellipse with the main button: the secondary click alone selects it,
  // and locking leaves it selected.
  await choose(await middle('ellipse'), 'lock');
  await expect.poll(selected, PATIENTLY).toEqual(['Ellipse']);
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/canvas-menus.png`, await window.picture());
});

test('what is copied lands where its author asks for it, on the slide at the latest', async () => {
  const { window, read, middle, choose, click, selected, layers, markAt } = await openEditor();
  const before = (await layers()).length;
  await click(await middle('ellipse'));
  await window.press('Control+c');
  // With the selection emptied here, the selection box measured below can only belong to what was
  // pasted.
  await window.press('Escape');
  await expect.poll(selected, PATIENTLY).toEqual([]);
  const { left, top } = (await read(
    `document.querySelector('.materialized-canvas-size').getBoundingClientRect().toJSON()`,
  )) as DOMRect;
  // Ten pixels to the left of the slide, so pasting right there would put the object partly or
  // wholly outside.
  await choose({ x: left - 10, y: top + 60 }, 'paste');
  await expect.poll(async () => (await layers()).length, PATIENTLY).toBe(before + 1);
  const box = await markAt('.materialized-selection-box');
  const size = (await read(`document.querySelector('.materialized-selection-box').offsetWidth`)) as number;
  // The middle less half the width is the left edge, which has to lie on the slide's own. A
  // precision of -0.5 allows about 1.6 pixels, as half of 10 to the power of 0.5.
  expect(box.x - size / 2).toBeCloseTo(left, -0.5);

  await window.press('Escape');
  await expect.poll(selected, PATIENTLY).toEqual([]);
  await choose('menu key', 'select');
  await expect.poll(async () => ((await selected()) as string[]).length, PATIENTLY).toBeGreaterThan(5);
});

/** The first slide with a video, a picture and a text that is too long for its box. */
async function withMedia(folder: string): Promise<void> {
  const [settings, words] = [join(folder, 'presentation.velc'), join(folder, 'slides.md')];
  const file = JSON.parse(await readFile(settings, 'utf8')) as {
    slides: Record<string, { objects: { id: string; type: string }[] }>;
  };
  const { shapes } = file.slides;
  const added = [
    { id: 'film', type: 'video', file: 'media/film.webm', frame: { x: 96, y: 640, width: 560, height: 340 } },
    { id: 'window', type: 'image', file: 'media/window.jpg', frame: { x: 720, y: 640, width: 400, height: 340 } },
    { id: 'tight', type: 'text', frame: { x: 1180, y: 700, width: 500, height: 90 }, 'font-size': 60 },
  ];
  // Of the slide's own objects just the heading stays, which leaves the lower part to the three
  // new ones.
  shapes!.objects = [...shapes!.objects.filter(({ id }) => id === 'heading'), ...added];
  await writeFile(settings, JSON.stringify(file));
  const tight = '<!-- text: tight -->\nPlant where people wait for the bus.\n';
  const text = await readFile(words, 'utf8');
  // The rectangle is gone from the slide, so its words are replaced by those of the new text. The
  // match runs over line breaks up to the notes, which the lookahead leaves in place.
  await writeFile(words, text.replace(/<!-- text: rectangle -->[^]*?(?=<!-- notes -->)/, tight));
}

test('a video plays on the slide, a text gets room for its words, and a file takes the place of a picture', async () => {
  const { window, folder, session, read, inSlide, middle, markAt, click, selected } = await openEditor(withMedia);
  // `what` is put behind `?.`, so a missing video gives null for `isConnected`. For `currentTime >
  // 0.2` it gives false, as undefined is compared first, and the poll goes on.
  const video = (what: string) => inSlide(`slide.querySelector('video')?.${what} ?? null`);
  await click(await middle('film'));
  await click(await markAt('.materialized-play-button'));
  await expect.poll(() => video('currentTime > 0.2'), PATIENTLY).toBe(true);
  for (const keys of ['ArrowRight', 'ArrowRight']) await window.press(keys); // it goes on while it is moved
  // Time for the moves to be rendered; a video that got lost on the way would be missing after it.
  await new Promise((settle) => setTimeout(settle, 500));
  expect(await video('isConnected')).toBe(true);

  const tight = ['Plant where people wait for the bus.'];
  await click(await markAt('.materialized-overflow-mark'), 'right'); // the menu is about the text, not the selected film
  await expect.poll(selected, PATIENTLY).toEqual(tight);
  await window.press('Escape');
  await click(await markAt('.materialized-overflow-mark'));
  await expect.poll(() => read(`document.querySelector('.materialized-overflow-mark')`), PATIENTLY).toBeNull();
  // The click on the mark has selected the text, and with the film no longer selected its video
  // has left the slide.
  expect([await selected(), await video('isConnected')]).toEqual([tight, null]);

  const picture = await middle('window');
  const sourceOf = () => inSlide(`slide.querySelector('[data-vq-object="window"] img')?.getAttribute('src')`);
  const before = await sourceOf();
  // Lies beside the presentation and not in it, so it has to be taken in first. It is removed
  // together with the temporary folder.
  const copy = join(folder, '..', 'other.jpg');
  // The same picture would be taken for the one that is there.
  await writeFile(copy, Buffer.concat([await readFile(join(folder, 'media/window.jpg')), Buffer.alloc(9)]));
  // The drag carries an address as well as a file, as one from a browser can. The mask 1 allows
  // copying.
  const address = { mimeType: 'text/uri-list', data: 'https://pictures.example/window' };
  const data = { items: [address], files: [copy], dragOperationsMask: 1 };
  for (const type of ['dragEnter', 'dragOver'] as const) {
    await session.send('Input.dispatchDragEvent', { type, ...picture, data });
  }
  // The point isn't needed; the drop target has to show while the drag is still going on.
  await markAt('.materialized-media-drop-target');
  if (process.env.PICTURES) await writeFile(`${process.env.PICTURES}/canvas-drop.png`, await window.picture());
  await session.send('Input.dispatchDragEvent', { type: 'drop', ...picture, data });
  await expect.poll(sourceOf, PATIENTLY).not.toBe(before);
});

test('a slide without its layout says so, and doesn’t look as if it were empty', async () => {
  const { window } = await openEditor(async (folder) => {
    const settings = join(folder, 'presentation.velc');
    const file = await readFile(settings, 'utf8');
    // Only the layout's name is exchanged, `$1` keeps what stands before it. The slide now names a
    // layout that doesn't exist.
    await writeFile(settings, file.replace(/("texts": \{\s*"layout": )"blank"/, '$1"gone"'));
  });
  await window.press('PageDown');
  await window.shows('This slide can’t be shown', PATIENTLY.timeout);
  await window.press('PageDown');
  // The next slide has its layout, so the message has to go away with the slide it belongs to.
  await expect.poll(async () => (await window.text()).includes('This slide can’t be shown'), PATIENTLY).toBe(false);
});
