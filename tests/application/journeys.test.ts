/** What an author does from the welcome screen to a finished deck, and what becomes of a deck from a stranger. */
import { createHash, randomUUID } from 'node:crypto';
import { cp, mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { Readable } from 'node:stream';
import { expect, onTestFinished, test } from 'vitest';
import { dispatchToolCommand } from '../../packages/cli/src/dispatch.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { middleOf } from './found.ts';
import { type PagePoint, startApplication, type StartedApplication, type TestWindow } from './start-application.ts';

/**
 * Limit for each single wait. `expect.poll` takes the whole object, `shows` only its number.
 */
const PATIENTLY = { timeout: 30_000 };
/**
 * Limit for a whole test. It equals eight waits of 30 seconds that run to their end, so a step
 * that hangs fails at its own poll, with what was last seen, before the test as a whole runs out.
 */
const LONG = 240_000;
const GALLERY = resolve(import.meta.dirname, '../../fixtures/gallery');
/**
 * Its file name matters: the layer made from it is expected to be called "Window", and
 * `staysAsItIs` expects exactly `window.jpg` in the deck's media folder.
 */
const PICTURE = join(GALLERY, 'media/window.jpg');

test(
  'a deck is made by mouse, undone and redone as a whole, closed, and looks the same when it is opened again',
  async () => {
    const { place, application, window } = await welcomed();
    const folder = join(place, 'Garden');
    await window.click('Create example slides');
    await window.click('input[value="editorial"]');
    await nameFolder(window, folder);
    const deck = await shownDeck(window);
    // Taken before the first edit, since undoing everything must later bring back exactly these
    // texts.
    const empty = await filesOf(folder);

    await window.click(await deck.placeOf('title'), { count: 2 });
    await window.type('A garden for everyone');
    for (const layout of ['Blank', 'Picture and text', 'Quote']) {
      // Counted anew in each round. The next round starts only once the slide is there and no
      // dialog is left, because the next click on "Add slide" needs the window behind the dialog.
      const before = await deck.slides();
      await window.click('Add slide');
      await deck.click(`${layout}, light`);
      await expect.poll(deck.slides, PATIENTLY).toBe(before + 1);
      await expect.poll(() => deck.texts('[role=dialog]'), PATIENTLY).toEqual([]);
    }
    // The deck began with one slide and the layouts were added in order, so 3 is "Picture and
    // text", the one with an `image` object to drop on.
    await deck.goTo(3);
    await deck.drop(PICTURE, await deck.placeOf('image'));
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Window']);

    await deck.goTo(2);
    // Everything drawn on this slide is placed relative to its middle: the ellipse spans 60 pixels
    // to each side, and the text later has to be caught by the same selection.
    const { x, y } = await deck.middle();
    await window.click('Shape');
    await deck.click('Ellipse');
    await window.pull({ x: x - 60, y: y - 60 }, { x: x + 60, y: y + 60 });
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Ellipse']);
    await deck.click('[aria-label^="Fill:"]');
    await deck.click('.color-swatches [aria-label="Muted"]');
    await window.press('Escape');
    await deck.click('Shadow');
    await window.click('Text');
    for (const key of 'Sun') await window.press(key);
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Sun']);
    await window.press('Escape');
    // Starts well outside the ellipse, 300 pixels left of the middle where the ellipse reaches
    // only 60, so the pull draws a selection around both objects instead of moving one. The names
    // come back in the order of the layer list, not in the order of creation.
    await window.pull({ x: x - 300, y: y - 200 }, { x: x + 200, y: y + 150 });
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Sun', 'Ellipse']);
    await deck.click('Arrange');
    await deck.click('Align horizontal centers');
    await deck.click('Align vertical centers');
    await window.press('Control+g');
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Group']);

    await window.press('Control+Shift+p');
    await deck.click('.scene-notes-words');
    await window.type('Begin with the sun.');
    await window.press('Escape');
    // The notes are closed again because `staysAsItIs` compares the slides pixel by pixel with
    // those of a freshly opened window, where a different arrangement of the window could change
    // their size.
    await window.press('Control+Shift+p');
    await staysAsItIs({ application, window, folder, empty });
  },
  LONG,
);

test(
  'the same is made by keyboard alone, but for the picture',
  async () => {
    const { place, application, window } = await welcomed();
    const folder = join(place, 'Garden');
    const { focused, goOn, write } = keyboard(window);
    await goOn('Tab', focused, 'Create example slides');
    await window.press(' ');
    await window.press('2');
    await nameFolder(window, folder);
    const deck = await shownDeck(window);
    const empty = await filesOf(folder);

    // Watches the selected layer, not the focused element: what counts is that the next letters go
    // into the title.
    await goOn('Tab', deck.selected, 'Title');
    await write('A garden for everyone');
    for (const layout of ['Blank', 'Picture and text', 'Quote']) {
      const before = await deck.slides();
      await window.press('Control+Shift+n');
      await goOn('ArrowRight', () => deck.texts('.layout-tile.is-selected'), layout);
      await window.press('Enter');
      await expect.poll(deck.slides, PATIENTLY).toBe(before + 1);
    }
    await expect.poll(focused, PATIENTLY).toBe('Slide 4'); // once the dialog has gone
    await goOn('PageUp', focused, 'Slide 3');
    await deck.drop(PICTURE, await deck.placeOf('image'));
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Window']);

    await window.press('PageUp');
    // The picture is on slide 3 only, so its layer vanishing shows that slide 2 has arrived.
    // Before that, the next keys could still act on the slide with the picture.
    await expect.poll(deck.layers, PATIENTLY).not.toContain('Window');
    await window.press('o');
    await window.press('Enter');
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Ellipse']);
    await window.press('F6');
    // The label includes the present colour, so this also checks that a new ellipse is filled with
    // "Accent". The mouse journey matches only the start of the label.
    await goOn('Tab', focused, 'Fill: Accent');
    await window.press('Enter');
    await goOn('Tab', focused, 'Muted');
    await window.press('Enter');
    await window.press('Escape');
    await goOn('Tab', focused, 'Shadow');
    await window.press(' ');
    await goOn('Shift+F6', focused, 'Slide 2');
    await window.press('Escape'); // letters would be for the ellipse
    await window.press('t');
    await write('Sun');
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Sun']);
    await goOn('F6', focused, 'Sun');
    // With the keyboard on the row "Sun" in the layer list, this extends the selection to the row
    // below it, the ellipse.
    await window.press('Shift+ArrowDown');
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Sun', 'Ellipse']);
    // One round for each alignment, horizontal and then vertical. The menu takes the letters only
    // while it has the keyboard, and must have given it back before the next F10 or the grouping,
    // hence a wait on either side.
    for (const item of ['c', 'm']) {
      await window.press('F10');
      await expect.poll(focused, PATIENTLY).toBe('velmora-questions');
      for (const key of ['a', 'a', item]) await window.press(key);
      await expect.poll(focused, PATIENTLY).not.toBe('velmora-questions');
    }
    await window.press('Control+g');
    await expect.poll(deck.selected, PATIENTLY).toEqual(['Group']);

    await window.press('Control+Shift+p');
    // Letters pressed too early would be taken as commands, as "o" and "t" are above, so writing
    // waits until the notes have the keyboard.
    await expect.poll(focused, PATIENTLY).toBe('Edit Presenter notes');
    await write('Begin with the sun');
    await window.press('Control+Shift+p');
    await staysAsItIs({ application, window, folder, empty });
  },
  LONG,
);

test(
  'a deck from a stranger runs nothing, says what is wrong with it, and keeps what nobody here knows',
  async () => {
    // The deck gets a folder inside this one because `strangeDeck` also puts a file next to the
    // deck. Removing `place` takes both away.
    const place = await mkdtemp(join(tmpdir(), 'velmora-stranger-'));
    const folder = await strangeDeck(join(place, 'Deck'));
    const before = await filesOf(folder);
    const application = await startApplication({ opens: folder, displays: '{1280x800}' });
    onTestFinished(async () => {
      await application.stop();
      await rm(place, { recursive: true });
    });
    const [window] = application.windows() as [TestWindow];
    // Sentences not seen so far. Each is struck out when it first appears, so they may come in any
    // order and need not be on screen together.
    const unsaid = new Set([
      '"../secret.jpg" must be a file in the presentation’s media or generated folder.',
      '"/etc/hostname" must be a file in the presentation’s media or generated folder.',
      'Object type must be one of "text"',
      'The link is kept but inactive.',
      'Image “media/fake.png” can’t be read.',
      'A slide can’t be read.',
    ]);
    // Returns what is still missing, so a poll that runs out names exactly the sentences that
    // never came. Deleting from a set while looping over it is well defined in JavaScript and
    // skips no other entry.
    const listen = async () => {
      const shown = await window.text(); // notices go after a while
      for (const sentence of unsaid) if (shown.includes(sentence)) unsaid.delete(sentence);
      return [...unsaid];
    };
    await expect.poll(listen, PATIENTLY).toEqual([]);
    const deck = await shownDeck(window);
    const { focused, goOn } = keyboard(window);
    await goOn('PageDown', focused, 'Slide 2');
    // The body of slide 2 is 199,990 times "long ", which makes 999,950 characters. Its layer
    // appearing shows that the page copes with a text of that length.
    await expect.poll(async () => (await deck.layers())[0], PATIENTLY).toMatch(/^long long/);
    await goOn('PageUp', async () => (await focused()).split(':')[0]!, 'Slide 1'); // then its title
    await expect.poll(deck.layers, PATIENTLY).toContain('Evil');
    // Each attempt in `strangeDeck` sets `top.evil` to a number of its own, 1 to 6, so a failure
    // here tells which one ran. The layer "Evil" is awaited first; otherwise the check could pass
    // merely because slide 1 was not shown again yet.
    expect(await window.window.page.runScript('top.evil ?? null')).toBeNull();

    await window.press('r');
    await window.press('Enter');
    await window.press('Control+s');
    // Matches the one shape just added, with the comma and line break before it. The dot stops at
    // the end of a line, so the new object must stand on a single line and nothing on later lines
    // is cut away.
    const added = /,\s*\{"id":"shape-.+\}/;
    const written = async () => (await filesOf(folder)).map((file) => file.replace(added, ''));
    // Saving takes time, so the new shape must have reached the file before the rest is compared.
    // Without it, the comparison would hold trivially for files not yet written.
    await expect.poll(async () => (await filesOf(folder))[0], PATIENTLY).toMatch(added);
    // Apart from the shape, both files must match character for character, including the `poll`
    // entry, the `hologram` object and the slide named `lost`.
    expect(await written()).toEqual(before);

    for (const [name, version, sentence] of [
      ['Without a master', '1.0', 'has no master.json'],
      ['Newer', '1.7', 'This presentation uses features from a newer VelMora. They’re kept as they are.'],
      ['Much newer', '2.0', 'A newer version of VelMora wrote this file. Update VelMora to read it.'],
    ] as const) {
      const other = await strangeDeck(join(place, name), version);
      if (version === '1.0') await rm(join(other, 'themes/basic/master.json'));
      const files = await filesOf(other);
      // Counted before the launch, so that one more window means the new deck has its own, and the
      // last in the list is that one.
      const count = application.windows().length;
      application.launch({ arguments: [other], folder: '/' });
      await expect.poll(() => application.windows().length, PATIENTLY).toBe(count + 1);
      await application.windows().at(-1)!.shows(sentence, PATIENTLY.timeout);
      // Opening alone must write nothing, whichever of the three sentences was shown.
      expect(await filesOf(other)).toEqual(files);
    }
  },
  LONG,
);

/** A presentation that wants to run scripts and to read files that aren't its own, with things that nobody here knows. */
async function strangeDeck(folder: string, version = '1.0'): Promise<string> {
  // Comes first because this copy also creates the deck's folder, which the plain `mkdir` after it
  // needs.
  await cp(join(GALLERY, 'themes'), join(folder, 'themes'), { recursive: true });
  await mkdir(join(folder, 'media'));
  // A real picture just outside the deck, so a refusal must come from where it lies and not from a
  // missing or broken file.
  await cp(join(GALLERY, 'media/window.jpg'), join(folder, '../secret.jpg'));
  await writeFile(join(folder, 'media/fake.png'), 'This is no picture.');
  await writeFile(
    join(folder, 'media/evil.svg'),
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9" onload="top.evil=1"><script>top.evil=2</script></svg>`,
  );
  const id = randomUUID();
  const frame = { x: 100, y: 100, width: 200, height: 200 };
  // All but the first and the linked one should lead to a sentence about themselves alone; the
  // first tries to run scripts from within an SVG, the fifth through its link.
  const objects = [
    { id: 'picture', type: 'image', file: 'media/evil.svg', frame },
    { id: 'outside', type: 'image', file: '../secret.jpg', frame },
    { id: 'system', type: 'image', file: '/etc/hostname', frame },
    { id: 'fake', type: 'image', file: 'media/fake.png', frame },
    { id: 'linked', type: 'shape', link: 'javascript:top.evil=3', frame },
    { id: 'unknown', type: 'hologram', frame },
  ];
  // Put into markup unescaped, this id would close an attribute and its tag and open a script
  // element.
  const lost = { layout: 'body', objects: [{ id: '"><script>', type: 'shape', frame }] };
  const slides = { one: { layout: 'body', objects }, two: { layout: 'body' }, lost };
  const deck = { velmora: version, type: 'presentation', id, theme: 'basic', poll: { open: true }, slides };
  await writeFile(join(folder, 'presentation.velc'), `${JSON.stringify(deck, undefined, 2)}\n`);
  const words = `<script>top.evil=4</script> <img src=x onerror="top.evil=5"> [here](javascript:top.evil=6)`;
  const blocks = [
    ['---', `velmora: "${version}"`, `id: "${id}"`, '---'],
    ['<!-- slide: one -->', '<!-- text: title -->', words],
    ['<!-- slide: two -->', '<!-- text: body -->', 'long '.repeat(199_990)],
    ['<!-- slide: lost -->'],
  ];
  // Each block ends in a line break and the join adds another, which leaves one blank line between
  // blocks.
  await writeFile(join(folder, 'slides.md'), blocks.map((lines) => `${lines.join('\n')}\n`).join('\n'));
  return folder;
}

/** Until then the page has drawn what a key did. */
const TWO_FRAMES = 'new Promise((settle) => requestAnimationFrame(() => requestAnimationFrame(settle)))';

/** What an author does who has no mouse. */
function keyboard(window: TestWindow) {
  // The name of the focused element is sought through nested shadow roots, then taken from its
  // ARIA label, its first label element, its text or, failing these, its tag name. The last is how
  // an open menu comes to read as `velmora-questions`.
  return {
    /** What has the keyboard, as it is read aloud. */
    focused: () =>
      window.window.page.runScript(`(() => {
        let { activeElement: element } = document;
        while (element.shadowRoot?.activeElement) element = element.shadowRoot.activeElement;
        return element.ariaLabel ?? element.labels?.[0]?.innerText ?? (element.innerText?.trim() || element.localName);
      })()`) as Promise<string>,
    /** Presses a key until it has brought its author there. */
    goOn: (key: string, where: () => Promise<string | readonly string[]>, place: string) =>
      expect
        .poll(async () => {
          // Looks before pressing, so a place already reached is not overshot. A list is joined
          // with commas: "Sun" and "Ellipse" selected together give "Sun,Ellipse", which does not
          // pass for "Sun".
          const there = [await where()].flat().join();
          if (there === place) return there;
          await window.press(key);
          await window.window.page.runScript(TWO_FRAMES);
          return [await where()].flat().join();
        }, PATIENTLY)
        .toBe(place),
    async write(words: string) {
      for (const letter of words) await window.press(letter);
      // Ends the writing, so that keys pressed afterwards are commands again and not more text.
      await window.press('Escape');
    },
  };
}

/** A window that shows the welcome screen, and a folder for what is made in it. */
async function welcomed() {
  const place = await mkdtemp(join(tmpdir(), 'velmora-journey-'));
  const application = await startApplication({ displays: '{1280x800}' });
  // Runs after failed tests too. The application stops first, so that it is no longer using the
  // folder when that is removed; a journey that passed has already closed it with Control+w.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const window = application.windows()[0]!;
  await window.shows('Editorial', PATIENTLY.timeout);
  return { place, application, window };
}

async function nameFolder(window: TestWindow, folder: string): Promise<void> {
  // When the focus is inside a shadow root, `document.activeElement` gives its host, so this holds
  // for whichever field in the questions has the keyboard.
  const asks = `document.activeElement.localName === 'velmora-questions'`;
  await expect.poll(() => window.window.page.runScript(asks), PATIENTLY).toBe(true);
  // Selects whatever the field already holds, so that the typed path replaces it instead of being
  // added to it.
  await window.press('Control+a');
  await window.type(folder);
  await window.press('Enter');
}

/** The presentation that a window shows, once it does. */
async function shownDeck(window: TestWindow) {
  const read = (script: string) => window.window.page.runScript(script);
  const { session } = window.window.page as ChromiumPage;
  // The selector is set between single quotes inside a script, so it may contain double quotes but
  // no single ones.
  const texts = (selector: string) =>
    read(`[...document.querySelectorAll('${selector}')].map((row) => row.innerText)`) as Promise<string[]>;
  const slides = () => read(`document.querySelectorAll('.scene-thumbnail').length`) as Promise<number>;
  const goTo = async (slide: number) => {
    // Slides are counted from 1 and the list from 0: `goTo(3)` looks at entry 2.
    const isThere = `document.querySelectorAll('.scene-thumbnail')[${slide - 1}].matches('.is-active')`;
    const click = async () => {
      await window.click(`[aria-label^="Slide ${slide}"]`); // the list may just be scrolling
      return read(isThere);
    };
    // Every try clicks again, so the tries are spaced out to let one click take effect before the
    // next.
    await expect.poll(click, { ...PATIENTLY, interval: 300 }).toBe(true);
  };
  const picture = async (name: string) => {
    const { x, y, width, height } = (await read(
      `document.querySelector('.materialized-canvas-slide').getBoundingClientRect().toJSON()`,
    )) as DOMRect;
    const clip = { x, y, width, height, scale: 1 };
    const { data } = await session.send('Page.captureScreenshot', { format: 'png', clip });
    const bytes = Buffer.from(data, 'base64');
    // With `PICTURES` set to a folder, the images behind the hashes are kept as files such as
    // `made-1.png`. A slide is taken several times under one name, so the last image stays.
    if (process.env.PICTURES) await writeFile(join(process.env.PICTURES, `${name}.png`), bytes);
    return createHash('sha256').update(bytes).digest('hex');
  };
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => read(isPainted), PATIENTLY).toBe(true);
  return {
    slides,
    texts,
    layers: () => texts('.scene-layer'),
    selected: () => texts('.scene-layer.is-selected'),
    /** Clicks what comes only after a while. */
    click: (place: string) =>
      expect
        .poll(
          () =>
            window.click(place).then(
              () => true,
              () => false,
            ),
          PATIENTLY,
        )
        .toBe(true),
    placeOf: (id: string) =>
      middleOf(
        window,
        `[...document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('[data-vq-object="${id}"]')]
        .find((object) => object.checkVisibility({ visibilityProperty: true }))`,
      ), // the next slide waits there unseen
    middle: () => middleOf(window, `document.querySelector('.materialized-canvas-slide')`),
    goTo,
    async drop(file: string, at: PagePoint) {
      const data = { items: [], files: [file], dragOperationsMask: 1 };
      // A drag is told to the page in this order, all at one point, as if the file had been
      // carried in from outside the window.
      for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
        await session.send('Input.dispatchDragEvent', { type, ...at, data });
      }
    },
    /** Undoes or redoes all there is. */
    turnAll: (direction: 'Undo' | 'Redo') =>
      expect
        .poll(async () => {
          // One step for each try, then a look at whether the button is disabled. The attribute is
          // text, hence the comparison with 'true' in quotes.
          await window.press(direction === 'Undo' ? 'Control+z' : 'Control+y');
          return read(`document.querySelector('button[aria-label^="${direction}"]').ariaDisabled`);
        }, PATIENTLY)
        .toBe('true'),
    /** What the slides look like, each as soon as it stands still. */
    async pictures(name: string) {
      const shown: string[] = [];
      for (let slide = 1; slide <= (await slides()); slide += 1) {
        await goTo(slide);
        let [before, now] = ['', ''];
        // Goes on until two shots in a row agree and differ from the slide before, which may still
        // be on show. Shots A, B, B end with B: the first has nothing to match, the second differs
        // from A, the third agrees. Two neighbouring slides that look alike would never end this,
        // so each slide must differ from the one before it.
        while (now === '' || now !== before || now === shown.at(-1)) {
          before = now;
          await new Promise((settle) => setTimeout(settle, 150));
          now = await picture(`${name}-${slide}`);
        }
        shown.push(now);
      }
      return shown;
    },
  };
}

async function filesOf(folder: string): Promise<readonly string[]> {
  // The order is fixed, whichever file is read first: entry 0 is `presentation.velc`, entry 1
  // `slides.md`.
  return Promise.all(['presentation.velc', 'slides.md'].map((file) => readFile(join(folder, file), 'utf8')));
}

/**
 * What both journeys hand over at their end. The window has to be open still, and the folder's
 * media must hold the dropped picture and nothing else.
 */
interface MadeDeck {
  readonly application: StartedApplication;
  readonly window: TestWindow;
  readonly folder: string;
  /** Its files as they were at first. */
  readonly empty: readonly string[];
}

/** All of it can be undone and redone; the folder holds it, has no faults, and shows the same slides again. */
async function staysAsItIs({ application, window, folder, empty }: MadeDeck): Promise<void> {
  const deck = await shownDeck(window);
  await window.press('Control+s');
  const made = await deck.pictures('made');
  const written = await filesOf(folder);

  await deck.turnAll('Undo');
  // Nothing is saved by hand after undoing or redoing, so these waits also check that the
  // application writes such changes by itself.
  await expect.poll(() => filesOf(folder), PATIENTLY).toEqual(empty);
  await deck.turnAll('Redo');
  await expect.poll(() => filesOf(folder), PATIENTLY).toEqual(written);
  // Polled as a whole: if any slide differs, all are taken again until they match or the time is
  // up.
  await expect.poll(() => deck.pictures('redone'), PATIENTLY).toEqual(made);

  await window.press('Control+w');
  // Closing the only window has to end the application, with exit code 0. Only then are the files
  // read for good, so anything written while closing would show.
  expect(await application.ended).toBe(0);
  expect(await filesOf(folder)).toEqual(written);
  expect(await readdir(join(folder, 'media'))).toEqual(['window.jpg']);
  expect(await checked(folder)).toEqual({ status: 0, out: [], err: [] });

  // Stopped when this function is left, by a failure too. The display is the size used for the
  // first pictures, as the hashes agree only for identical pixels.
  await using again = await startApplication({ opens: folder, displays: '{1280x800}' });
  const opened = await shownDeck(again.windows()[0]!);
  await expect.poll(() => opened.pictures('opened'), PATIENTLY).toEqual(made);
}

/** What `velc check` says of a folder. */
async function checked(folder: string) {
  const [out, err]: [string[], string[]] = [[], []];
  // Runs the command within this process and gathers its lines in the two arrays. A deck without
  // faults gives status 0 and leaves both empty.
  const status = await dispatchToolCommand(['check', folder], {
    out: (line) => out.push(line),
    err: (line) => err.push(line),
    cwd: '/',
    input: Readable.from([]),
    bundledRoot: resolve(import.meta.dirname, '../../.build/bundled'),
    systemFolderOf: () => undefined,
    stateDirectory: join(folder, '..', 'state'),
  });
  return { status, out, err };
}
