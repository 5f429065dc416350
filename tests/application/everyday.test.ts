/** What an author does all day on the slide. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { openGallery } from './open-gallery.ts';
import { slowHost } from './slow-host.ts';
import type { PagePoint } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

test('a selected object takes the words that are typed, and single letters stay commands', async () => {
  const { window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  // Takes the words between the rectangle's marker and the next text marker. It gives undefined if
  // the markers aren't there, and the poll then goes on.
  const words = async () =>
    /rectangle -->\n([^]*?)\n<!-- text/.exec(await readFile(join(folder, 'slides.md'), 'utf8'))?.[1];
  const layers = () => read(`document.querySelectorAll('.scene-layer').length`) as Promise<number>;
  const before = await layers();
  const place = await placeOf('Words');
  for (const word of ['first', 'team', 'Roll']) {
    await window.click(place);
    // The word is spread into single keys. The first one finds the shape selected but its text
    // closed, and it must open the text without getting lost or starting a command.
    await window.press(...word);
    await window.press('Escape');
  }
  // Each round adds to the end of what is there: 'Words in a shape', then 'first', 'team' and
  // 'Roll'. The number of layers is unchanged, so no letter has drawn anything.
  await expect.poll(words, PATIENTLY).toBe('Words in a shapefirstteamRoll');
  expect(await layers()).toBe(before);

  // After the last Escape no text is open, and the same letter is a tool again: the pull adds
  // exactly one object.
  await window.press('r');
  await window.pull({ x: place.x + 40, y: place.y + 60 }, { x: place.x + 90, y: place.y + 90 });
  await expect.poll(layers, PATIENTLY).toBe(before + 1);
  await window.press('l');
  // The label of the button names the step that would be undone, so it tells which change came
  // last.
  const undo = () => read(`document.querySelector('button[aria-label^="Undo"]').ariaLabel`);
  await expect.poll(undo, PATIENTLY).toMatch(/lock/);

  // A word has no place in all of them together, and its letters have no effect.
  const steps = await undo();
  await read(slowHost(100));
  // All keys go out without a wait, with the host slowed down. The letters reach a selection of
  // everything, and Control+d must still find that selection behind them.
  await window.press('Control+a', ...'slides', 'Control+d');
  await expect.poll(undo, PATIENTLY).toMatch(/duplicate/i);
  await window.press('Control+z');
  // One undo leads back to the label from before. The letters have therefore left no step between
  // the lock and the duplicate.
  await expect.poll(undo, PATIENTLY).toBe(steps);
});

test('a shape is drawn with the tool that was asked for while the one before was on its way', async () => {
  const { window, read, painted, placeOf } = await openGallery();
  await painted();
  const help = () => read(`document.querySelector('.materialized-canvas-pasteboard').dataset.info`);
  await window.press('o');
  await expect.poll(help, PATIENTLY).toBe('Click to place, or drag to draw.'); // though no pointer is there yet
  await window.press('Escape');
  const layers = () => read(`document.querySelectorAll('.scene-layer').length`) as Promise<number>;
  const before = await layers();
  const { x, y } = await placeOf('Words');
  // The two tools take turns, so a pull that was served by the tool before would differ from the
  // one asked for.
  const tools = ['r', 'o', 'r', 'o', 'r', 'o'];
  for (const [index, tool] of tools.entries()) {
    await window.press(tool);
    // Each pull starts 20 to the right of the last and is 15 wide, which leaves a gap of 5. None
    // begins on the shape drawn just before.
    await window.pull({ x: x + index * 20, y: y + 60 }, { x: x + 15 + index * 20, y: y + 90 });
    await window.press('Escape');
  }
  // Six tools and six pulls must give six new objects; a pull that came too early for its tool
  // would be missing here.
  await expect.poll(layers, PATIENTLY).toBe(before + tools.length);
});

test('a label of one line is moved wherever it is pulled', async () => {
  const { window, read, painted, placeOf } = await openGallery();
  await painted();
  await window.click('[data-vq-slide=texts]');
  await window.click(await placeOf('Shadow'));
  // The four numbers are copied into a plain object, which can be sent from the page to the test.
  // The label is looked up in the shadow root, as a query on the document doesn't reach into it.
  const box = () =>
    read(`(() => {
      const { x, y, width, height } = document.querySelector('.materialized-slide-host').shadowRoot
        .querySelector('[data-vq-object=shadow]').getBoundingClientRect();
      return { x, y, width, height };
    })()`) as Promise<DOMRect>;
  await expect.poll(() => read(`document.querySelector('.materialized-resize-handle') !== null`), PATIENTLY).toBe(true);
  const size = await box();
  // Points inside the label as fractions of its width and height, some near its edges, where the
  // resize handles of such a low box are close.
  for (const [across, down] of [
    [0.1, 0.3],
    [0.3, 0.2],
    [0.3, 0.8],
    [0.9, 0.7],
  ] as const) {
    // The label has moved since the last round, so the starting point is worked out from where it
    // is now.
    const { x, y, width, height } = await box();
    const from = { x: x + across * width, y: y + down * height };
    await window.pull(from, { x: from.x + 30, y: from.y });
    // The pull is 30 long, and more than 20 of it has to arrive: enough to prove a move without
    // asking for an exact distance.
    await expect.poll(async () => Math.round((await box()).x - x), PATIENTLY).toBeGreaterThan(20);
    // Compared with the size from before the first pull, so that even a small change can't add up
    // unnoticed over the four rounds.
    expect(await box()).toMatchObject({ width: size.width, height: size.height });
  }

  // The second click may meet a handle that the first one has brought up.
  await window.press('Escape');
  await expect.poll(() => read(`document.querySelector('.materialized-resize-handle') === null`), PATIENTLY).toBe(true);
  const { x, y, width, height } = await box();
  // Two pixels above the lower edge, in the middle: the place where a handle would be. The double
  // click must open the words all the same, and the height may differ by less than half a pixel
  // afterwards.
  await window.click({ x: x + width / 2, y: y + height - 2 }, { count: 2 });
  const editor = `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[contenteditable=true]')`;
  await expect.poll(() => read(`${editor}?.textContent`), PATIENTLY).toContain('Shadow');
  expect((await box()).height).toBeCloseTo(height, 0);
});

test('after a colour was picked the keyboard is back on the slide', async () => {
  const { window, read, painted, placeOf } = await openGallery();
  await painted();
  const chosen = () => read(`[...document.querySelectorAll('.scene-layer.is-selected')].map((row) => row.innerText)`);
  await window.click(await placeOf('Words'));
  await expect.poll(chosen, PATIENTLY).toEqual(['Words in a shape']);
  await window.click('[aria-label^="Fill:"]');
  await window.click('.color-swatches [aria-label="Muted"]');
  await window.press('Escape');
  // Both must hold: the picker is gone, and the viewport itself has the focus, not something
  // inside it.
  const isOnSlide = `document.activeElement.matches('.materialized-canvas-viewport') && !document.querySelector('.color-picker')`;
  await expect.poll(() => read(isOnSlide), PATIENTLY).toBe(true);
  // These letters are tools when nothing takes words. Here they must end up in the shape that is
  // still selected, behind 'Words in a shape'.
  await window.press(...'too');
  // The place isn't needed. The call is made to find the new words on the slide before the list is
  // looked at.
  await placeOf('shapetoo');
  await expect.poll(chosen, PATIENTLY).toEqual(['Words in a shapetoo']);
});

test('a frame pulled over the slide takes texts by their words, and copies go on in a row', async () => {
  const { window, read, painted, placeOf } = await openGallery();
  await painted();
  const chosen = () => read(`[...document.querySelectorAll('.scene-layer.is-selected')].map((row) => row.innerText)`);
  const heading = await placeOf('Shapes');
  const star = await placeOf('7');
  // The heading's box reaches over the whole slide: nothing is seen there of what lies under the pointer.
  await window.pull({ x: star.x + 60, y: heading.y }, { x: star.x - 60, y: star.y });
  // The frame runs from the height of the heading down to the middle of the star, and 60 to either
  // side of it. It crosses the heading's box but not its words, so the star is taken and the
  // heading isn't.
  await expect.poll(chosen, PATIENTLY).toContain('7');
  expect(await chosen()).not.toContain('Shapes');

  const before = (await read(`document.querySelectorAll('.scene-layer').length`)) as number;
  await window.click(star);
  const { session } = window.window.page as ChromiumPage;
  // Sends the mouse events one by one, because the modifier has to be held through the press, the
  // moves and the release. This drag leaves a copy behind instead of moving the star.
  const mouse = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', x: number) =>
    session.send('Input.dispatchMouseEvent', {
      type,
      x,
      y: star.y,
      button: 'left',
      buttons: 1,
      modifiers: 1,
      clickCount: 1,
    });
  await mouse('mousePressed', star.x);
  // Several moves on the way make it a drag; a press and a release alone could pass for a click.
  for (const by of [-20, -50, -80]) await mouse('mouseMoved', star.x + by);
  await mouse('mouseReleased', star.x - 80);
  // Lists the left edges of the copies from right to left. The original isn't among them, as its
  // id doesn't begin with shape-.
  const places = async () =>
    (await read(`[...document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('[data-vq-object^=shape-]')]
      .map((copy) => copy.getBoundingClientRect().x).toSorted((one, other) => other - one)`)) as number[];
  const layers = () => read(`document.querySelectorAll('.scene-layer').length`) as Promise<number>;
  await expect.poll(layers, PATIENTLY).toBe(before + 1); // a copy that is only painted yet is no selection
  await window.press('Control+d');
  await expect.poll(places, PATIENTLY).toHaveLength(2);
  const [first, second] = await places();
  // The first copy was pulled 80 to the left, and the duplicate must go on from it by the same
  // distance. A precision of -1 allows a difference of less than 5.
  expect(first! - second!).toBeCloseTo(80, -1);
});

test('a slide that fits its pane stands in the middle again, on request and when another one is shown', async () => {
  const { window, read, painted } = await openGallery();
  await painted();
  // Rounded to whole pixels, so fractions from the layout don't make two equal places look
  // different.
  const place = async () => {
    const { x, y } = (await read(
      `document.querySelector('.materialized-canvas-slide').getBoundingClientRect().toJSON()`,
    )) as DOMRect;
    return [Math.round(x), Math.round(y)];
  };
  const centered = await place();
  await window.click('.materialized-canvas-viewport');
  await window.press('Escape');
  for (let presses = 0; presses < 5; presses += 1) await window.press('ArrowDown'); // nothing is selected that they could move
  expect(await place()).toEqual(centered);
  for (const goBack of [() => window.press('Control+1'), () => window.click('[data-vq-slide=texts]')]) {
    await read(`document.querySelector('.materialized-canvas-viewport').scrollBy(80, 60)`);
    // The slide must really have left the middle first. Otherwise the last check of the round
    // could pass before anything was brought back.
    await expect.poll(place, PATIENTLY).not.toEqual(centered);
    await goBack();
    await expect.poll(place, PATIENTLY).toEqual(centered);
  }
});

test('the title of a new slide stands before its body in the file, also when it is typed last', async () => {
  const { window, folder, read, painted } = await openGallery();
  await painted();
  await window.click('[data-vq-slide=shapes]');
  await window.press('Enter');
  // Gives a point a little inside the box of an object, or null as long as the slide or the object
  // isn't painted. The poll below uses that null to wait for the new slide.
  const place = (id: string) =>
    read(`(() => {
      const box = document.querySelector('.materialized-slide-host')?.shadowRoot
        .querySelector('[data-vq-object="${id}"]')?.getBoundingClientRect();
      return box ? { x: box.x + 30, y: box.y + 12 } : null;
    })()`) as Promise<PagePoint | null>;
  await expect.poll(() => place('body'), PATIENTLY).not.toBeNull();
  // The body is filled first on purpose: the file must follow the order on the slide and not the
  // order of typing.
  for (const [id, words] of [
    ['body', 'Below'],
    ['title', 'Above'],
  ] as const) {
    await window.click((await place(id))!);
    await window.press(...words);
    await window.press('Escape');
  }
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await expect.poll(written, PATIENTLY).toMatch(/\nAbove\n<!-- text: body -->\nBelow\n/);
});

test('what is typed on a new slide is its title, and then its body, also with letters that are commands', async () => {
  const { window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  // The new slide is put behind the first one. It is there as soon as the second id in the list is
  // another than before.
  const second = () => read(`document.querySelectorAll('[data-vq-slide]')[1].dataset.vqSlide`);
  const before = await second();
  await window.click('[data-vq-slide=shapes]');
  await window.press('Enter');
  await expect.poll(second, PATIENTLY).not.toBe(before);
  const added = `[data-vq-slide="${await second()}"]`;
  // The first round fills the title and the second the body, though both begin with the same click
  // on the slide's row. The words 'o Heat' start with the key of a drawing tool, which must not be
  // chosen here.
  for (const words of ['o Heat', 'Homes']) {
    await window.click(added); // the slide isn't even drawn, and its author goes on
    await window.press(...words);
    await window.press('Escape');
  }
  await window.click('[data-vq-slide=shapes]');
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await expect.poll(written, PATIENTLY).toMatch(/\no Heat\n<!-- text: body -->\nHomes\n/);

  await window.click(added);
  const { x, y } = await placeOf('Homes');
  await window.press('t');
  // The click falls inside the body's box but beside its words. With the text tool it makes a new
  // text there, and 'Homes' stays as it was.
  await window.click({ x: x + 60, y: y + 60 }); // the body reaches there, but not its words
  await window.press(...'Label');
  await expect.poll(written, PATIENTLY).toMatch(/\nHomes\n<!-- text: text-\w+ -->\nLabel\n/);
});

test('a word goes into the box of a group that was clicked, and its letters are no commands', async () => {
  const { window, folder, painted, placeOf } = await openGallery();
  await painted();
  await window.click('[data-vq-slide=groups]');
  for (const word of ['first', 'last']) {
    // Two Escapes end each round, one for the text and one for its box. So the second click starts
    // from a selected group again, and the second word has to find its way into the box as the
    // first did.
    await window.click(await placeOf('Together'));
    await window.press(...word);
    await window.press('Escape'); // leaves the text
    await window.press('Escape'); // selects its group
  }
  await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toContain('\nTogetherfirstlast\n');
});

test('the title of a copied slide is written anew at once, while the copy is still on its way', async () => {
  const { window, painted, placeOf } = await openGallery();
  await painted();
  // Taken from the original slide. The copy has its title at the same place, so it can be clicked
  // before anything of the copy has been seen.
  const title = await placeOf('Shapes');
  await window.click('[data-vq-slide=shapes]');
  await window.press('Control+d');
  await window.click(title, { count: 2 });
  // The words are open by now, so this selects the text of the title and not the objects of the
  // slide. The typed ones then replace it.
  await window.press('Control+a');
  await window.press(...'Torque by hand');
  await placeOf('Torque by hand');
});

test('pasted words fill a new slide; more of them stand beside, and none hides what was pasted before', async () => {
  const { window, read, painted, placeOf, folder } = await openGallery();
  await painted();
  const paste = async (words: string) => {
    // JSON.stringify turns the words into a literal that is valid in the script, with line breaks
    // and tabs escaped. Writing to the clipboard is given a user gesture, as browsers may refuse
    // it otherwise.
    await window.window.page.runScript(`navigator.clipboard.writeText(${JSON.stringify(words)})`, {
      userGesture: true,
    });
    await window.press('Control+v');
  };
  await paste(Array.from({ length: 12 }, (_, line) => `Line ${line}`).join('\n'));
  // The space between the lower edge of the text and that of the slide. It is positive when all
  // twelve lines fit, and null as long as there is no such box, which keeps the poll waiting.
  const room = () =>
    read(`(() => {
      const box = document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-object^=text-]');
      const slide = document.querySelector('.materialized-canvas-slide').getBoundingClientRect();
      return box && slide.bottom - box.getBoundingClientRect().bottom;
    })()`);
  await expect.poll(room, PATIENTLY).toBeGreaterThan(0);

  await window.press('Control+Shift+d');
  const boxes = () =>
    read(`[...document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('[data-vq-object^=text-]')]
      .map((each) => each.getBoundingClientRect()).map(({ top, bottom }) => [top, bottom])`) as Promise<number[][]>;
  // No free text is left in view, so the new slide is shown and the next paste goes there.
  await expect.poll(boxes, PATIENTLY).toEqual([]);
  // The two lines go into the body though the title is empty too, and the single line then fills
  // the title.
  for (const [words, expected] of [
    ['Below\nthe title', /<!-- text: body -->\nBelow\n+the title\n/],
    ['Headline', /<!-- text: title -->\nHeadline\n/],
  ] as const) {
    await paste(words);
    await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toMatch(expected);
    await window.press('Escape');
  }
  // Title and body are taken by now, so each further paste gets a box of its own, and their number
  // grows by one per round.
  for (const [index, words] of ['First\n1', 'Second\n2', 'Third and last\n3'].entries()) {
    await paste(words);
    await expect.poll(async () => (await boxes()).length, PATIENTLY).toBe(index + 1);
    await window.press('Escape');
  }
  const [first, second, third] = await boxes();
  // Each box begins at or below the lower edge of the one before, so none covers another.
  expect([second![0]! >= first![1]!, third![0]! >= second![1]!]).toEqual([true, true]);

  await window.press('Control+Shift+d');
  await expect.poll(boxes, PATIENTLY).toEqual([]);
  const days = '<tr><td>May</td><td>7</td></tr>'.repeat(20);
  const table = `<table><tr><td>Day</td><td>Guests</td></tr>${days}</table>`;
  const page = `new Blob(['<h1>Heading</h1><ul><li>Point</li></ul>${table}'], { type: 'text/html' })`;
  // The item is the source of an object and is put into an async function. That is why it may
  // contain an await itself, as the one with the picture does.
  const copy = (item: string) =>
    window.window.page.runScript(`(async () => { await navigator.clipboard.write([new ClipboardItem(${item})]) })()`, {
      userGesture: true,
    });
  await copy(`{ 'text/html': ${page} }`);
  await window.press('Control+v');
  const slides = () => readFile(join(folder, 'slides.md'), 'utf8');
  await expect
    .poll(slides, PATIENTLY)
    .toMatch(/text: title -->\nHeading\n+<!-- text: body -->\n- Point\n+<!-- text: table-.* -->\n\| Day/);
  // One undo has to remove the heading, the list and the table, or the rest of the paste would
  // remain in the file.
  await window.press('Control+z'); // all of it was one paste
  await expect.poll(slides, PATIENTLY).not.toMatch(/Heading|Guests/);

  // Whichever of the two placeholders is selected, the heading goes to the title and the
  // paragraphs to the body.
  for (const chosen of ['Title', 'Body']) {
    await window.press('Control+Shift+d');
    await window.click(await placeOf(chosen));
    await copy(`{ 'text/html': new Blob(['<h1>${chosen}s</h1><p>One</p><p>Two</p>'], { type: 'text/html' }) }`);
    await window.press('Control+v');
    // The backslashes are doubled because this is a string first and becomes an expression later:
    // '\\n' arrives there as a line break.
    const expected = `text: title -->\\n${chosen}s\\n+<!-- text: body -->\\nOne\\n+Two\\n`;
    await expect.poll(slides, PATIENTLY).toMatch(new RegExp(expected));
  }

  await window.press('Control+Shift+d');
  // The letter opens the title and Backspace empties it again, so the paste meets an open text
  // without words and must still spread over both placeholders.
  await window.press('x', 'Backspace'); // the empty title is open
  await copy(`{ 'text/html': new Blob(['<h1>Next</h1><ul><li>Line</li></ul>'], { type: 'text/html' }) }`);
  await window.press('Control+v');
  await expect.poll(slides, PATIENTLY).toMatch(/text: title -->\nNext\n+<!-- text: body -->\n- Line\n/);

  await window.click(await placeOf('Next'));
  await window.press('Enter');
  await copy(`{ 'image/png': await new OffscreenCanvas(9, 9).getContext('2d').canvas.convertToBlob() }`);
  await window.press('Control+v'); // the words are open, but take no picture
  const pictures = `document.querySelector('.materialized-slide-host').shadowRoot.querySelectorAll('img').length`;
  await expect.poll(() => read(pictures), PATIENTLY).toBe(1);

  await window.click('Table'); // its first cell is open
  await paste('Line\tRiders\nM1\t120');
  // The tabs have become cells. The column of numbers is aligned to the right, which the colon in
  // its rule says.
  await expect.poll(slides, PATIENTLY).toContain('| Line | Riders |\n| --- | ---: |\n| M1 | 120 |\n');

  await window.press('Escape');
  await window.click('Add slide');
  await window.click('Table, light');
  // The keys write into the table and Escape leaves it, so the paste meets a table that is no
  // longer open and has words in it. These are replaced.
  await window.press('S', 'o', 'Escape', 'Escape');
  await paste('Stop\tRiders\nPark\t7');
  await expect.poll(slides, PATIENTLY).toMatch(/text: table -->\n+\| Stop \| Riders \|\n.*\n\| Park \| 7 \|\n/);
  // Now a filled table is selected, and the pasted rows take the place of its own: Park is gone
  // and Lake stands there.
  await window.click(await placeOf('Park'));
  await paste('Stop\tRiders\nLake\t9');
  await expect.poll(slides, PATIENTLY).toMatch(/text: table -->\n+\| Stop \| Riders \|\n.*\n\| Lake \| 9 \|\n/);
  await window.press('Control+c');
  await window.click('Chart'); // it is selected, and takes them
  await window.press('Control+v');
  await expect.poll(slides, PATIENTLY).toMatch(/text: chart-\w+ -->\n+\| Stop \| Riders \|\n.*\n\| Lake \| 9 \|\n/);

  await window.click('Add slide');
  await window.click('Table, light');
  await window.press('Control+v');
  // The same rows have to stand twice in a text called table, once on the earlier slide and once
  // on this new one.
  await expect.poll(slides, PATIENTLY).toMatch(/(text: table -->\n+\| Stop \| Riders \|\n.*\n\| Lake \| 9 \|[^]*){2}/);

  await window.click('Add slide');
  await window.click('Blank, light');
  // A heading and 24 rows are more than the slide can hold at the usual size, so a smaller one has
  // to be written to the settings.
  await paste(`Stop\tRiders\n${'Lake\t9\n'.repeat(24)}`);
  const settings = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  await expect.poll(settings, PATIENTLY).toMatch(/"type":"table".*"font-size"/); // else it ran off the slide
});

test('words that are typed after Delete or an undo take the place of those before, and cut ones fit there again', async () => {
  const { window, folder, painted, placeOf } = await openGallery();
  await painted();
  await window.press('Control+Shift+d');
  // The first Escape leaves the words, the second their object. The click that follows then
  // selects the title as a whole.
  await window.press(...'Old', 'Escape', 'Escape');
  await window.click(await placeOf('Old'));
  // The letters follow Delete at once. They have to go into the title that was just emptied, and
  // not start tools or make a text elsewhere.
  await window.press('Delete', ...'New');
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await expect.poll(written, PATIENTLY).toMatch(/text: title -->\nNew\n/);
  await window.press('Escape', 'Control+x');
  await expect.poll(written, PATIENTLY).not.toContain('\nNew\n');
  await window.press('Control+v');
  // The marker says title again, so the cut words came back as the title and not as a free text.
  await expect.poll(written, PATIENTLY).toMatch(/text: title -->\nNew\n/);

  await window.press('Control+Shift+d');
  await window.press(...'Wrong');
  await expect.poll(written, PATIENTLY).toContain('\nWrong\n');
  // After the undo the slide has no words, and the letters that follow must open the title once
  // more.
  await window.press('Control+z', ...'Right');
  await expect.poll(written, PATIENTLY).toContain('\nRight\n');
});

test('what is typed behind an undo too many stands where that leads, whole, and can be undone at once', async () => {
  const { window, folder, painted, placeOf } = await openGallery();
  await painted();
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  // Opens the words at the given place, writes at their end and waits for the file. This makes
  // sure that each writing is complete in the history before the undos come.
  const write = async (at: string, words: string) => {
    await window.click(await placeOf(at), { count: 2 });
    await window.press('End', ...words);
    await expect.poll(written, PATIENTLY).toContain(words);
  };
  await write('Words', ' one');
  await window.click('[data-vq-slide=texts]');
  await write('Shadow', ' two');
  // The first undo takes ' two' on this slide, and the second is one too many: it takes ' one' on
  // the slide before. Backspace and the letters must follow it there, so 'shape' loses its last
  // letter and goes on with ' soon'.
  await window.press('Control+z', 'Control+z', 'Backspace', ...' soon');
  await expect.poll(written, PATIENTLY).toMatch(/\nWords in a shap soon\n[^]*\nShadow\n/);
  await window.press(...' later', 'Control+z', ...' now');
  // The undo takes back ' later', and ' soon' with it if both were typed as one step. Either
  // result is accepted, as long as ' now' is complete.
  await expect.poll(written, PATIENTLY).toMatch(/\nWords in a shap( soon)? now\n/);

  await window.press('Escape');
  await window.press('Control+Shift+p');
  await window.click('.scene-notes-words');
  await window.press(...'Note');
  // The undos lead out of the notes and back to the words of the shape, so ' again' belongs there
  // although the keyboard was in the notes just before.
  await window.press('Control+z', 'Control+z', ...' again');
  await expect.poll(written, PATIENTLY).toMatch(/\nWords in a shap( soon)? again\n/);
});

test('notes are written on behind an undo too many, and over a word that undo has brought back', async () => {
  const { window, folder, placeOf, painted } = await openGallery();
  await painted();
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await window.press('Control+Shift+p');
  await window.press('Control+Shift+d');
  await placeOf('Title');
  await window.click('.scene-notes-words');
  // Two undos, one more than the notes have of their own here, and two redos that lead back again.
  // ' two' must then continue behind 'One' as if nothing had happened.
  const history = ['Control+z', 'Control+z', 'Control+y', 'Control+y'];
  await window.press(...'One', ...history, ...' two');
  await expect.poll(written, PATIENTLY).toMatch(/notes -->\nOne two\n/);
  // Selects 'two' and writes 'taowo' over it. The undo brings 'two' back, and since it stands
  // selected again, 'more' replaces it instead of following it.
  await window.press('Control+Shift+ArrowLeft', ...'taowo', 'Control+z', ...'more');
  await expect.poll(written, PATIENTLY).toMatch(/notes -->\nOne more\n/);
});

test('keys right behind an undo do what they always do', async () => {
  const { window, folder, read, placeOf, painted } = await openGallery();
  await painted();
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await window.press('Control+Shift+p');
  await window.press('Control+Shift+d');
  await placeOf('Title');
  await window.click('.scene-notes-words');
  const edits = ['Shift+ArrowLeft', 'Control+x', 'Backspace', 'Home', 'Control+v'];
  // Undo and redo leave 'One'. The e is selected and cut, Backspace takes the n, and Home goes
  // before the O. The e is pasted there and xy follows it, which gives 'exyO'; a lost or swapped
  // key would change it.
  await window.press(...'One', 'Control+z', 'Control+y', ...edits, ...'xy');
  await expect.poll(written, PATIENTLY).toMatch(/notes -->\nexyO\n/);
  // The search is opened right behind another undo, and its letters must reach the field there and
  // not the notes.
  await window.press('Control+z', 'Control+f', ...'Shadow');
  await expect.poll(() => read(`document.activeElement.value`), PATIENTLY).toBe('Shadow');
});

test('a new text that is undone and redone at once is written on, and Backspace never takes its object', async () => {
  const { window, folder, placeOf, painted } = await openGallery();
  await painted();
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  const history = ['Control+z', 'Control+y', 'Backspace'];
  // Redo brings 'Box' back, Backspace takes its x, and 'ots' makes 'Boots' of it. Were the text
  // not open again, Backspace would meet the object instead of its last letter.
  await window.press('t', 'Enter', ...'Box', ...history, ...'ots');
  await expect.poll(written, PATIENTLY).toContain('\nBoots\n');
  await window.press('Escape');
  await window.click(await placeOf('Words'));
  // The letter chooses the text tool and Backspace follows while the shape is still selected. The
  // shape must survive this and take the sign that is typed next.
  await window.press('t', 'Backspace', ...'!'); // a letter that is a command was wrong
  await expect.poll(written, PATIENTLY).toContain('\nWords in a shape!\n');
});

test('a second undo behind a new text leads to an object, which Delete takes', async () => {
  const { window, folder, placeOf, painted } = await openGallery();
  await painted();
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await window.click(await placeOf('Words'));
  // The arrow key moves the shape, which gives the history a step before the new text. The second
  // undo below leads to this one.
  await window.press('ArrowRight', 'Escape', 't', 'Enter', ...'Box');
  await expect.poll(written, PATIENTLY).toContain('\nBox\n');
  // The first undo takes the new text and the second the move of the shape. That leaves the shape
  // selected, and Delete, which would have edited words a moment ago, now has to remove it.
  await window.press('Control+z', 'Control+z', 'Delete');
  await expect.poll(written, PATIENTLY).not.toContain('Words in a shape');
});

test('a new slide, its words, the way back and a deleted object follow each other without any pause', async () => {
  const { window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  // Measured while this slide is shown. Later the place is clicked right after PageUp, without
  // waiting for the slide to be back.
  const arrow = await placeOf('Back');
  await window.click('[data-vq-slide=shapes]');
  await window.press('Enter');
  await window.press(...'Heat');
  await window.press('Escape');
  await window.press('PageUp');
  await window.click(arrow);
  await window.press('Delete');
  const written = () => readFile(join(folder, 'slides.md'), 'utf8');
  await expect.poll(written, PATIENTLY).not.toContain('\nBack\n');
  // Checked together with the missing 'Back': the words typed on the new slide must be in the file
  // though it was left at once.
  expect(await written()).toContain('\nHeat\n');

  await window.click('[data-vq-slide=shapes]');
  await window.press('Enter');
  await window.press(...'Next');
  await window.click('[data-vq-slide=shapes]');
  await expect.poll(written, PATIENTLY).toContain('\nNext\n');
  const chosen = () => read(`document.querySelector('[data-vq-slide=shapes]').ariaCurrent`);
  // The window must stay on the slide that was clicked last, and not jump to the new one when that
  // is finished.
  await expect.poll(chosen, PATIENTLY).toBe('true');
});

test('slide after slide is written without any pause, however late the host answers', async () => {
  const { window, folder, read, painted, placeOf } = await openGallery();
  await painted();
  await window.click('[data-vq-slide=shapes]');
  await window.press('Enter');
  // Measured once on the first new slide and used for all three, which have the same layout. It is
  // taken before the host is slowed down.
  const body = await placeOf('Body');
  await read(slowHost(100));
  // Writes at the speed of a quick author, one key every 60 milliseconds, so keys keep coming
  // while earlier changes wait for their answer.
  const type = async (words: string) => {
    for (const key of words) {
      await window.press(key);
      await new Promise((resolve) => setTimeout(resolve, 60));
    }
  };
  const names = ['Uno al mare', 'Due al mare', 'Tre al mare'];
  for (const name of names) {
    await type(name);
    // Goes from the title to the body by a click at the known place, without looking whether the
    // slide has been drawn.
    await window.click(body);
    await type(`in ${name}`);
    await window.press('Control+Shift+d');
  }
  // Takes whole lines that contain one of the names, in the order of the file. Six are expected,
  // each title followed by its body, so a letter that was lost or went to a neighbouring slide
  // makes the lists differ.
  const words = async () => (await readFile(join(folder, 'slides.md'), 'utf8')).match(/^.*(?:Uno|Due|Tre).*$/gm);
  await expect.poll(words, PATIENTLY).toEqual(names.flatMap((name) => [name, `in ${name}`]));
});
