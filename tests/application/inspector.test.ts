/** What an author changes in the inspector, down to the files. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery, wordPlaces } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

/**
 * Opens the gallery and gives the tests their hands and eyes: some helpers act in the window,
 * others read what the inspector shows or what the files hold. It returns only when the layers are
 * listed and the slide is drawn, so tests can click at once.
 */
async function openEditor() {
  const { window, folder, read } = await openGallery();
  const layers = () => read(`[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText.trim())`);
  await expect.poll(layers, PATIENTLY).toContain('Words in a shape');
  await expect.poll(() => read(`document.querySelector('.materialized-slide-host') !== null`), PATIENTLY).toBe(true);
  const heading = () => read(`document.querySelector('.scene-inspector h2').innerText`);

  /** Selects an object by what the layers call it. */
  const select = async (name: string) => {
    // The name is put between single quotes in the script, so it can't have a straight apostrophe.
    // The point lies 60 pixels into the row and halfway down, after the row has been scrolled into
    // view.
    const place = await read(`(() => {
      const row = [...document.querySelectorAll('.scene-layer')].find((each) => each.innerText.trim() === '${name}');
      row.scrollIntoView({ block: 'center' });
      const { x, y, height } = row.getBoundingClientRect();
      return { x: x + 60, y: y + height / 2 };
    })()`);
    await window.click(place as { readonly x: number; readonly y: number });
    // The inspector's heading tells that the selection has arrived. Typing before that could
    // change the object selected earlier.
    await expect.poll(heading, PATIENTLY).toBe(name);
  };
  const showTab = (tab: string) => window.click(`[role=tab][id$="-${tab}"]`);
  // A slider can have the same label as the field beside it, and is left out.
  const field = (label: string) => `.scene-inspector input[aria-label="${label}"]:not([type=range])`;
  // Control+a makes the typed text replace the old value, and Enter confirms it.
  const type = async (label: string, typed: string) => {
    await window.click(field(label));
    await window.press('Control+a');
    await window.type(typed);
    await window.press('Enter');
  };
  // Gives undefined when there is no such field, which is different from the empty text of a field
  // whose objects disagree. Tests rely on both.
  const shown = (label: string) => read(`document.querySelector('${field(label)}')?.value`);
  const file = () => readFile(join(folder, 'presentation.velc'), 'utf8');
  // Reads the file anew at each call, so it can be polled until a change is written. The slide is
  // `shapes` unless another one is named.
  const object = async (id: string, slide = 'shapes') => {
    const { slides } = JSON.parse(await file()) as Gallery;
    return slides[slide]!.objects.find((each) => each.id === id);
  };
  // Takes what stands between the marker of this id and the next comment. The tables of charts are
  // found in the same way.
  const words = async (id: string) => {
    const markdown = await readFile(join(folder, 'slides.md'), 'utf8');
    return markdown.split(`<!-- text: ${id} -->`)[1]?.split('<!--')[0]?.trim();
  };
  // Waits for a layer that belongs to the new slide, as the old layers may still be listed right
  // after the click.
  const showSlide = async (id: string, layer: string) => {
    await read(`document.querySelector('[data-vq-slide="${id}"]').scrollIntoView({ block: 'center' })`);
    await window.click(`[data-vq-slide="${id}"]`);
    await expect.poll(layers, PATIENTLY).toContain(layer);
  };
  return { window, folder, read, heading, select, showSlide, showTab, type, shown, file, object, words };
}

interface Gallery {
  readonly slides: Readonly<Record<string, { readonly objects: readonly { readonly id: string }[] }>>;
}

/**
 * Each row has an object of its own, so all can be typed first and checked afterwards. `written`
 * needs to name only a part of the record: the shadow of `arrow` lists its offset to show that
 * typing the size keeps it.
 */
const ROWS: readonly (readonly [name: string, tab: string, row: string, typed: string, id: string, written: object])[] =
  [
    ['Words in a shape', 'style', 'Corner radius', '12', 'rectangle', { 'corner-radius': 12 }],
    ['Ellipse', 'style', 'Opacity %', '33.333', 'ellipse', { opacity: 0.33333 }],
    // A part of a record that the object doesn't have yet, and one that it has.
    ['Triangle', 'style', 'Wipe angle', '45', 'triangle', { wipe: { angle: 45 } }],
    ['Back', 'style', 'Shadow size', '40', 'arrow', { 'drop-shadow': { size: 40, offset: { x: 10, y: 16 } } }],
    ['7', 'style', 'Stroke weight', '3', 'star', { 'stroke-weight': 3, 'stroke-style': 'dotted' }],
    ['Diamond', 'arrange', 'X', '1200', 'diamond', { frame: { x: 1200, y: 240, width: 307, height: 348 } }],
    ['Hexagon', 'arrange', 'Rotation', '30', 'hexagon', { rotation: 30 }],
    ['Chevron', 'arrange', 'Scale X', '150', 'chevron', { scale: { x: 1.5, y: 1 } }],
  ];

test('a typed number is written once, and undoing all gives the first file back', async () => {
  const { window, select, showTab, type, file, object } = await openEditor();
  const before = await file();
  for (const [name, tab, row, typed] of ROWS) {
    await select(name);
    await showTab(tab);
    await type(row, typed);
  }
  // The chevron is typed last, so once its scale is in the file the other rows can be checked
  // without waiting.
  await expect.poll(() => object('chevron'), PATIENTLY).toMatchObject({ scale: { x: 1.5 } });
  for (const [, , , , id, written] of ROWS) expect(await object(id), id).toMatchObject(written);
  // One undo for each row: if a typed number took two steps, the file wouldn't be back at its
  // first text.
  for (const _ of ROWS) await window.press('Control+z');
  await expect.poll(file, PATIENTLY).toBe(before);
});

test('a row shows what all selected objects have in common, and changes them together', async () => {
  const { window, select, heading, showTab, type, shown, object } = await openEditor();
  // The star is called by the text in it. It alone gets 40 percent, so that the objects disagree
  // when all are selected.
  await select('7');
  await showTab('style');
  await type('Opacity %', '40');
  await expect.poll(() => shown('Opacity %'), PATIENTLY).toBe('40');
  await window.press('Control+a');
  await expect.poll(heading, PATIENTLY).toMatch(/^\d+ objects$/);
  // Empty, because the star has 0.4 and the rectangle has no opacity written.
  expect(await shown('Opacity %')).toBe('');
  await type('Opacity %', '50');
  await expect.poll(() => object('rectangle'), PATIENTLY).toMatchObject({ opacity: 0.5 });
  expect(await object('star')).toMatchObject({ opacity: 0.5 });
  // One undo has to give each object its own former state: the rectangle loses the key, and the
  // star goes back to 0.4 and not to nothing.
  await window.press('Control+z');
  await expect.poll(() => object('rectangle'), PATIENTLY).not.toHaveProperty('opacity');
  expect(await object('star')).toMatchObject({ opacity: 0.4 });

  await showTab('arrange');
  // The horizontal places of two of the selected objects, in a fixed order.
  const places = async () => {
    const objects = await Promise.all(['rectangle', 'star'].map((id) => object(id)));
    return objects.map((each) => (each as unknown as { readonly frame: { readonly x: number } }).frame.x);
  };
  const before = await places();
  await window.click('.scene-inspector input[aria-label="X"]');
  // Run once for each of the two places, which makes two presses. Each press adds 1 to every
  // object's own place, so they move together and aren't brought to one value.
  for (const _ of before) await window.press('ArrowUp');
  await expect.poll(places, PATIENTLY).toEqual(before.map((x) => x + 2));
  await window.press('Escape');
  // A single undo takes back both presses.
  await window.press('Control+z');
  await expect.poll(places, PATIENTLY).toEqual(before);
});

test('a tab keeps its place from one object to the next, and another tab begins at its top', async () => {
  const { read, select, showTab } = await openEditor();
  // The argument is appended to the script, so ` = 60` sets the scroll position and nothing at all
  // reads it.
  const place = (scroll = '') => read(`document.querySelector('.scene-inspector-body').scrollTop${scroll}`);
  await select('Words in a shape');
  await showTab('style');
  await place(' = 60');
  await select('Ellipse');
  expect(await place()).toBe(60);
  await showTab('arrange');
  await expect.poll(place, PATIENTLY).toBe(0);
});

test('the Text tab formats the selected words of an open text, and else all words of the selected objects', async () => {
  const { window, read, select, showTab, type, shown, object, words } = await openEditor();
  await select('Words in a shape');
  await showTab('text');
  // The double click opens the text and selects the word under it. The buttons must wait until the
  // text is open, or they would format the whole object.
  await window.click(await wordPlaces(window)('shape'), { count: 2 });
  await expect.poll(() => read(`document.querySelector('[data-typing]') !== null`), PATIENTLY).toBe(true);
  await window.click('Bold');
  await window.click('Italic'); // the words are still selected
  // Three asterisks on each side are bold and italic together, around the selected word only.
  await expect.poll(() => words('rectangle'), PATIENTLY).toBe('Words in a ***shape***');
  await window.press('Escape');
  // The text is closed now but its object is still selected, so Bold goes to all words. The word
  // loses its own bold marks and keeps the italic ones, while the object's record gets the weight.
  await window.click('Bold');
  await expect.poll(() => words('rectangle'), PATIENTLY).toBe('Words in a *shape*');
  await expect.poll(() => object('rectangle'), PATIENTLY).toMatchObject({ 'font-weight': 700 }); // in the other file

  await type('Font size', '40');
  await expect.poll(() => object('rectangle'), PATIENTLY).toMatchObject({ 'font-size': 40 });
  await window.press('Control+a');
  // The rectangle has 40 and others have another size, so the field is empty.
  await expect.poll(() => shown('Font size'), PATIENTLY).toBe('');
  await type('Font size', '30');
  await expect.poll(() => object('star'), PATIENTLY).toMatchObject({ 'font-size': 30 });
  await window.press('Control+z');
  await expect.poll(() => object('star'), PATIENTLY).not.toHaveProperty('font-size');
  // The undo takes back the change of all objects at once, and leaves the rectangle the 40 it was
  // given before.
  expect(await object('rectangle')).toMatchObject({ 'font-size': 40 });
});

/**
 * The first two rows are for the same video. Times are kept as typed, volume and exposure are
 * percentages: 50 becomes 0.5.
 */
const MEDIA_ROWS: typeof ROWS = [
  ['film', 'media', 'Trim video start', '0.5', 'video', { 'media-trim': { start: 0.5 } }],
  ['film', 'media', 'Video audio fade in', '1.5', 'video', { 'audio-fade-in': 1.5 }],
  ['Audio', 'audio', 'Audio volume', '50', 'sound', { volume: 0.5 }],
  ['A window’s light on a wall', 'media', 'Exposure %', '20', 'plain', { exposure: 0.2 }],
];

test('pictures, videos and sounds have their settings beside their files', async () => {
  const { window, read, select, showSlide, showTab, type, file, object } = await openEditor();
  const before = await file();
  await showSlide('pictures', 'film');
  for (const [name, tab, row, typed, id, written] of MEDIA_ROWS) {
    await select(name);
    await showTab(tab);
    // How long a file plays is known a moment later.
    await expect.poll(() => read(`document.querySelector('[aria-label="${row}"]')?.disabled`), PATIENTLY).toBe(false);
    await type(row, typed);
    // Waits for each row before the next one, which may select another object.
    await expect.poll(() => object(id, 'pictures'), PATIENTLY).toMatchObject(written);
  }

  // An open crop stays open while its numbers are typed.
  await window.click('Crop');
  await type('Scale', '2');
  await window.click('Done');
  await expect.poll(() => object('plain', 'pictures'), PATIENTLY).toMatchObject({ crop: { scale: 2 } });
  // One undo for each of the four rows and one for the crop, which has to be a single step
  // although it was opened, typed into and closed.
  for (const _ of [...MEDIA_ROWS, 'crop']) await window.press('Control+z');
  await expect.poll(file, PATIENTLY).toBe(before);
});

test('the numbers of a chart are typed where they stand in its table', async () => {
  const { window, folder, read, select, showSlide, showTab, type, shown, words } = await openEditor();
  await showSlide('charts', 'Charts');
  await select('Chart');
  await showTab('style');
  // The separator between the thousands is dropped, while the signs around the number stay:
  // `$1,500.3M` is written as `$1500.3M`.
  await type('Number', '$1,500.3M');
  await expect.poll(() => words('counter'), PATIENTLY).toContain('$1500.3M');
  // Counts from zero, while `nth-child` in the next line counts from one: both mean the eighth
  // layer.
  await read(`document.querySelectorAll('.scene-layer')[7].scrollIntoView({ block: 'center' })`);
  await window.click('.scene-layer:nth-child(8)');
  // This value shows that the table of the wanted chart is there.
  await expect.poll(() => shown('A Jan'), PATIENTLY).toBe('3');
  await window.click('input[aria-label="A Jan"]');
  // It must be cancelable: `dispatchEvent` answers false only if a handler prevents the event's
  // default, and true means that the field may select its own text.
  const selectAll = `new KeyboardEvent('keydown', { key: 'a', ctrlKey: true, bubbles: true, cancelable: true })`;
  // Left to the field: a selection that comes later would take the first letter that is typed.
  expect(await read(`document.activeElement.dispatchEvent(${selectAll})`)).toBe(true);
  await window.type('7'); // in place of what stood there
  // Enter leads from `A Jan` to `A Feb`.
  await window.press('Enter');
  await window.type('8'); // in the cell below
  // Two steps: from `A Feb` to `B Feb`, and from there to the name of the third row.
  for (const _ of ['B', 'Mar']) await window.press('Tab');
  await expect.poll(() => read('document.activeElement.ariaLabel'), PATIENTLY).toBe('Category 3 name');
  await window.press('Control+z'); // leads back to the cell
  await expect.poll(() => read('document.activeElement.ariaLabel'), PATIENTLY).toBe('A Feb');
  for (const key of ['9', 'Control+z', '8', 'Tab']) await window.press(key); // each in place of what is back
  await expect.poll(() => shown('A Feb'), PATIENTLY).toBe('8');
  expect(await read('document.activeElement.ariaLabel')).toBe('B Feb');
  await window.click('input[aria-label="A Mar"]');
  // Three lines pasted into `A Mar` go downwards: 1 into Mar, then 2 and 3 into two rows that the
  // paste adds, `Category 4` and `Category 5`.
  await read(`(() => {
    const clipboardData = new DataTransfer();
    clipboardData.setData('text/plain', '1\\n2\\n3');
    document.activeElement.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }));
  })()`);
  await expect.poll(() => shown('A Category 5'), PATIENTLY).toBe('3');
  await window.press('Control+z'); // the cell still has the keyboard
  // The added row is gone again, so there is no field to read. One undo takes back the whole
  // paste.
  await expect.poll(() => shown('A Category 5'), PATIENTLY).toBe(undefined);
  await window.press('Control+Shift+Z');
  await expect.poll(() => shown('A Category 5'), PATIENTLY).toBe('3');
  await window.click('input[aria-label="B Category 5"]');
  // The first Tab makes the row and leads to its name, the second to `A Apr`, the third to `B
  // Apr`.
  for (const typed of ['Apr', '4', '5']) {
    await window.press('Tab'); // from the last cell to a new row
    if (typed === '4') await expect.poll(() => shown('A Apr'), PATIENTLY).toBe('0'); // in whose place it comes
    await window.type(typed);
  }
  await window.press('Enter'); // to another one, where that one began; it stays empty
  await expect.poll(() => read('document.activeElement.ariaLabel'), PATIENTLY).toBe('Category 7 name');
  await window.click('[aria-label="Remove row Mar"]');
  // The removed row Mar is missing here, and so is the empty row begun last. Cells that nobody
  // filled, such as B in the pasted rows, hold 0.
  const rows = ['|  | A | B |', '| --- | ---: | ---: |', '| Jan | 7 | 2 |', '| Feb | 8 | 4 |'];
  const added = ['| Category 4 | 2 | 0 |', '| Category 5 | 3 | 0 |', '| Apr | 4 | 5 |'];
  await expect.poll(() => words('column'), PATIENTLY).toBe([...rows, ...added].join('\n'));
  // The 6 is left unconfirmed while the file is changed from outside. The cell has to keep it and
  // the keyboard even though a new row pushes it down: with the 5 typed after that, Feb gets 65.
  await window.click('input[aria-label="A Feb"]');
  await window.type('6');
  const path = join(folder, 'slides.md');
  // `$&` puts the found row back behind the new one, so Easter comes before Jan.
  await writeFile(path, (await readFile(path, 'utf8')).replace('| Jan | 7 | 2 |', '| Easter | 9 | 9 |\n$&'));
  await expect.poll(() => shown('A Easter'), PATIENTLY).toBe('9');
  await window.press('5'); // in the same row, which stands further down by now
  await window.press('Enter');
  await expect
    .poll(() => words('column'), PATIENTLY)
    .toContain('| Easter | 9 | 9 |\n| Jan | 7 | 2 |\n| Feb | 65 | 4 |');
  await window.click('Add column');
  // Pressed without a click on any field, so the new column's name must have the keyboard by
  // itself.
  for (const key of 'Plan') await window.press(key); // its name, at once
  await window.press('Enter');
  await expect.poll(() => words('column'), PATIENTLY).toContain('| A | B | Plan |');

  for (const [cell, typed] of Object.entries({ 'A Jan': '5 ± 1', 'A Feb': '6 ± 1' })) {
    await window.click(`input[aria-label="${cell}"]`);
    await window.type(typed);
    await window.press('Enter');
  }
  // Joins the texts of all cells with a warning by commas, in the order of the table.
  const told = `[...document.querySelectorAll('.scene-chart-cell.is-warned')].map(({ value }) => value).join()`;
  await expect.poll(() => read(told), PATIENTLY).toBe('5 ± 1,6 ± 1'); // each for itself
});

test('the numbers of an object follow it over the canvas, without any row being drawn anew', async () => {
  const { window, read, select, showTab, shown, object } = await openEditor();
  await select('Words in a shape');
  await showTab('arrange');
  await expect.poll(() => shown('X'), PATIENTLY).toBe('96');
  // Counts added or removed elements and changed attributes anywhere in the inspector. Setting the
  // `value` property of a field is neither, so a number can follow the pointer while the count
  // stays at 0.
  await read(`{
    globalThis.changes = 0;
    const pane = document.querySelector('.scene-inspector');
    new MutationObserver(() => (changes += 1)).observe(pane, { subtree: true, childList: true, attributes: true });
  }`);
  // The slide is drawn in a shadow root, which a search from the document doesn't enter. The point
  // lies inside the rectangle.
  const { x, y } = (await read(`(() => {
    const { shadowRoot } = document.querySelector('.materialized-slide-host');
    const { x, y } = shadowRoot.querySelector('[data-vq-object=rectangle]').getBoundingClientRect();
    return { x: x + 40, y: y + 60 };
  })()`)) as { readonly x: number; readonly y: number };
  // The pointer stays down until `end` is called, so the values can be looked at in the middle of
  // the drag.
  const end = await window.hold({ x, y }, { x: x + 50, y: y + 20 });
  await expect.poll(() => shown('X'), PATIENTLY).not.toBe('96');
  expect(await read('changes')).toBe(0);
  // Escape gives the old place back while the pointer is still down, and letting go afterwards
  // must not write the new one.
  await window.press('Escape');
  await expect.poll(() => shown('X'), PATIENTLY).toBe('96');
  await end();
  expect(await object('rectangle')).toMatchObject({ frame: { x: 96 } });
});

test('a dragged name shows every value on the slide and is written when it is let go', async () => {
  const { window, read, select, showTab, shown, file, object } = await openEditor();
  await select('Words in a shape');
  await showTab('style');
  const before = await file();
  // The opacity that the browser really paints, not the one in the file, which stays as it is
  // during the drag.
  const painted = () =>
    read(`Number(getComputedStyle(document.querySelector('.materialized-slide-host').shadowRoot
      .querySelector('[data-vq-object=rectangle]')).opacity)`);
  const { x, y } = (await read(`(() => {
    const names = [...document.querySelectorAll('.scene-scrub')];
    const { x, y } = names.find(({ innerText }) => innerText === 'Opacity').getBoundingClientRect();
    return { x: x + 8, y: y + 8 };
  })()`)) as { readonly x: number; readonly y: number };
  // Drags to the left, which lowers the value. The function it gives lets go.
  const drag = (by: number) => window.hold({ x, y }, { x: x - by, y });
  // The field shows percent: with 80 in it the slide has to paint 0.8.
  const isFollowed = async () => (await painted()) === Number(await shown('Opacity %')) / 100;

  // The first drag is given up by Escape, and the second one is let go to be written.
  const release = await drag(20);
  await expect.poll(painted, PATIENTLY).toBeLessThan(1);
  await expect.poll(isFollowed, PATIENTLY).toBe(true);
  await window.press('Escape');
  await expect.poll(painted, PATIENTLY).toBe(1);
  await release();

  const end = await drag(40);
  await expect.poll(painted, PATIENTLY).toBeLessThan(1);
  // The slide has changed by now, but nothing is written while the name is held.
  expect(await file()).toBe(before);
  await end();
  // The written number must be the one that is painted after letting go.
  await expect.poll(() => object('rectangle'), PATIENTLY).toHaveProperty('opacity', await painted());
  await window.press('Control+z'); // one step for all values
  await expect.poll(file, PATIENTLY).toBe(before);
});

test('every row of an object in a locked group says which group it is and where to unlock it', async () => {
  const { window, read, showSlide, showTab } = await openEditor();
  await showSlide('groups', 'Group');
  await window.click('[data-vq-layer="half"]');
  await showTab('arrange');
  await window.click('Lock');
  // Members are listed only once their group is unfolded.
  await window.click('[data-vq-layer="half"] .scene-layer-disclosure');
  await window.click('[data-vq-layer="h1"]');
  const sentence = 'The group “Group” is locked. Unlock it in Layers or on its Arrange tab.';
  for (const tab of ['style', 'text', 'arrange']) {
    await showTab(tab);
    // The controls for the object's state are left out, as they needn't be disabled with the rest.
    const rows = `[...document.querySelectorAll('.scene-inspector-body :is(input, select, textarea, button)')]
      .filter((each) => each.checkVisibility() && !each.closest('[role=group][aria-label="Object state"]'))`;
    // `:disabled` also matches a control that is disabled only through a fieldset around it, and
    // that fieldset carries the reason.
    const saying = `${rows}.filter((each) => each.matches(':disabled') &&
      each.closest('fieldset[data-info-reason]').dataset.infoReason === '${sentence}')`;
    // At least one control must be there, or a tab still empty would pass with 0 of 0.
    await expect.poll(() => read(`${rows}.length > 0 && ${saying}.length === ${rows}.length`), PATIENTLY).toBe(true);
  }
});
