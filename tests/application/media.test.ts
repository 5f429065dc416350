/** Pictures come into a presentation, objects and slides go from one presentation to another. */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { deflateSync } from 'node:zlib';
import { expect, onTestFinished, test } from 'vitest';
import { joinedBytes } from '../../packages/core/src/media/bytes.ts';
import { encodedImageSize, encodedPictureFacts } from '../../packages/core/src/media/pictures/encoded-pictures.ts';
import { readFromBytes } from '../../packages/core/src/media/part-readings.ts';
import { PNG_CHUNK_FRAME, PNG_SIGNATURE, writePngChunk } from '../../packages/core/src/media/pictures/headers/png.ts';
import { readMetadata, withMetadata } from '../../packages/core/src/media/pictures/metadata.ts';
import { TINY_PICTURES } from '../../packages/core/src/media/pictures/tiny-pictures.ts';
import type { ChromiumPage } from '../../packages/shell/src/chromium/page.ts';
import { startApplication, type TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

/** 17,000 pixels long, and told to be turned by a quarter. */
function longPictureOnItsSide(): Uint8Array {
  // Longer than the 16,384 pixels that the stored picture has in the end, so it has to be made
  // smaller.
  const size = { width: 17_000, height: 40 };
  // The header of a PNG has 13 bytes, with numbers in big-endian order, which is what a DataView
  // writes by default. The fields left at zero stand for grey tones and no interlacing.
  const header = new Uint8Array(13);
  const view = new DataView(header.buffer);
  view.setUint32(0, size.width);
  view.setUint32(4, size.height);
  header[8] = 1; // bit for each pixel
  // A row takes 17,000 / 8 = 2125 bytes and one more for its filter, so 40 rows are 85,040 bytes,
  // all zero. Packed, they make a tiny file of a very long picture.
  const chunks = [
    ['IHDR', header],
    ['IDAT', deflateSync(new Uint8Array((1 + size.width / 8) * size.height))],
    ['IEND', new Uint8Array()],
  ] as const;
  const pieces = chunks.map(([type, data]) => {
    // The frame is the room a chunk needs besides its data.
    const chunk = new Uint8Array(PNG_CHUNK_FRAME + data.length);
    writePngChunk(chunk, 0, type, data);
    return chunk;
  });
  // Latin-1 makes one byte of each character, so the escapes arrive as they are written.
  const exif = Buffer.from('MM\0*\0\0\0\x08\0\x01\x01\x12\0\x03\0\0\0\x01\0\x06\0\0\0\0\0\0', 'latin1');
  // The size is that of the stored pixels, before any turning.
  return withMetadata({ bytes: joinedBytes([PNG_SIGNATURE, ...pieces]), mime: 'image/png' }, size, {
    exif,
    xmp: 'Ada',
  });
}

/** Two pixels of 24 bits, as old programs copy them. */
function bitmap(): Uint8Array {
  // 54 bytes of headers and one row of pixels: two pixels of 3 bytes make 6, filled up to 8, as
  // rows end at a multiple of four.
  const file = new Uint8Array(62);
  const view = new DataView(file.buffer);
  file.set([0x42, 0x4d]);
  for (const [at, number] of [
    [2, 62],
    [10, 54],
    [14, 40],
    [18, 2],
    [22, 1],
    [34, 8],
  ] as const) {
    // Little-endian, unlike the PNG above.
    view.setUint32(at, number, true);
  }
  for (const [at, number] of [
    [26, 1],
    [28, 24],
  ] as const)
    view.setUint16(at, number, true);
  // The end is exclusive: bytes 54 to 56 make the first pixel white, and the second stays black.
  file.fill(0xff, 54, 57);
  return file;
}

/**
 * As much of the saved file as the tests look at. Objects without a file lack the field.
 */
interface Written {
  readonly slides: Readonly<
    Record<string, { readonly objects: readonly { readonly type: string; readonly file?: string }[] }>
  >;
}

/**
 * The gallery is copied because the tests change it. The folder "Other" is just named here; a test
 * that needs it fills it itself.
 */
async function openPresentations() {
  const place = await mkdtemp(join(tmpdir(), 'velmora-media-'));
  const [folder, other] = [join(place, 'Talk'), join(place, 'Other')];
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const application = await startApplication({ opens: folder });
  // Stopped before the folder is removed, so nothing is written there any more.
  onTestFinished(async () => {
    await application.stop();
    await rm(place, { recursive: true });
  });
  const written = async (root: string) =>
    JSON.parse(await readFile(join(root, 'presentation.velc'), 'utf8')) as Written;
  return { application, place, folder, other, written, window: application.windows()[0]! };
}

const read = (window: TestWindow, script: string) => window.window.page.runScript(script);

async function showsSlide(window: TestWindow) {
  const isPainted = `document.querySelector('.materialized-canvas-slide:not([data-awaiting])') !== null`;
  await expect.poll(() => read(window, isPainted), PATIENTLY).toBe(true);
}

/**
 * Names in the order of the list, where what was added last stands first.
 */
const selectedLayers = (window: TestWindow) =>
  read(window, `[...document.querySelectorAll('.scene-layer.is-selected')].map((row) => row.innerText)`) as Promise<
    readonly string[]
  >;

/**
 * Drops files from outside the window on the middle of an element. They are given as paths on the
 * disk, and the browser gets the three events in the order of a real drag.
 */
async function dropFiles(window: TestWindow, files: readonly string[], selector: string) {
  const { x, y } = (await read(
    window,
    `(() => { const { x, y, width, height } = document.querySelector('${selector}').getBoundingClientRect();
      return { x: x + width / 2, y: y + height / 2 }; })()`,
  )) as { x: number; y: number };
  const { session } = window.window.page as ChromiumPage;
  // The mask 1 allows copying.
  const data = { items: [], files: [...files], dragOperationsMask: 1 };
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await session.send('Input.dispatchDragEvent', { type, x, y, data });
  }
}

const objectsOn = (window: TestWindow) =>
  read(window, `document.querySelectorAll('.scene-layer').length`) as Promise<number>;

test('what is dropped, copied or found on the web stands on slides, also of another presentation', async () => {
  const { application, place, folder, other, window, written } = await openPresentations();
  await showsSlide(window);
  const before = await objectsOn(window);

  await writeFile(join(place, 'Scan.png'), longPictureOnItsSide());
  await dropFiles(window, [join(place, 'Scan.png')], '.materialized-canvas-slide');
  await expect.poll(() => selectedLayers(window), PATIENTLY).toEqual(['Scan']);
  const scan = { bytes: await readFile(join(folder, 'media/Scan.png')), mime: 'image/png' };
  const facts = readFromBytes(encodedPictureFacts(scan.bytes.length, scan.mime), scan.bytes);
  // Width and height have changed places and the orientation is 1, so the turn is now in the
  // pixels themselves. The long side shrinks from 17,000 to 16,384, and the short one to 40 ×
  // 16,384 / 17,000 = 38.5, cut to 38.
  expect(facts).toEqual({ width: 38, height: 16384, orientation: 1 });
  // The words about the picture outlast its being written anew.
  expect(readMetadata(scan).xmp).toContain('Ada');
  await window.press('Control+z');
  await expect.poll(() => objectsOn(window), PATIENTLY).toBe(before);

  await writeFile(join(place, 'Old.bmp'), bitmap());
  // Two files in one drop are one step: a single undo below removes both.
  await dropFiles(window, [join(place, 'Scan.png'), join(place, 'Old.bmp')], '.materialized-canvas-slide');
  await expect.poll(() => selectedLayers(window), PATIENTLY).toEqual(['Old', 'Scan']);
  // The bitmap is stored as PNG, with its size unchanged.
  const old = await readFile(join(folder, 'media/Old.png'));
  expect(encodedImageSize(old, 'image/png')).toEqual({ width: 2, height: 1 });
  await window.press('Control+z');
  await expect.poll(() => objectsOn(window), PATIENTLY).toBe(before);

  const picture = join(place, 'Holiday.jpg');
  // The content decides: the file arrives as "Holiday.png". The text file beside it is refused
  // with a message and doesn't keep the picture out.
  await writeFile(picture, TINY_PICTURES.png); // from the web, under the wrong ending
  await writeFile(join(place, 'notes.txt'), 'words');
  await dropFiles(window, [picture, join(place, 'notes.txt')], '.materialized-canvas-slide');
  await expect.poll(() => readdir(join(folder, 'media')), PATIENTLY).toContain('Holiday.png');
  await window.shows('“notes.txt” is in a format VelMora can’t use.');
  await expect.poll(() => selectedLayers(window), PATIENTLY).toEqual(['Holiday']);

  await window.press('Control+c');
  await window.press('Control+v');
  await expect.poll(() => objectsOn(window), PATIENTLY).toBe(before + 2);
  await window.press('Control+z');
  await expect.poll(() => objectsOn(window), PATIENTLY).toBe(before + 1);
  await window.press('Control+a'); // but for what the theme has locked
  await expect.poll(async () => (await selectedLayers(window)).length, PATIENTLY).toBeGreaterThan(1);
  // Counts what can be selected, the new picture included. Locked objects are in `before` but not
  // in here.
  const objects = (await selectedLayers(window)).length;
  await window.press('Control+c');

  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), other, { recursive: true });
  // The running application opens a second window for it, so both presentations share one host.
  application.launch({ arguments: [other], folder: '/' });
  await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
  const second = application.windows().at(-1)!;
  await showsSlide(second);
  // Keys and clipboard belong to the focused window, so each change of window needs this.
  await second.window.focus();
  await second.press('Control+v');
  await expect.poll(() => readdir(join(other, 'media')), PATIENTLY).toContain('Holiday.png');
  // The second gallery is fresh and begins with `before` objects as well.
  await expect.poll(() => objectsOn(second), PATIENTLY).toBe(before + objects);
  await second.press('Control+s');
  // Objects without a file give undefined here, which doesn't disturb the search.
  const types = async () => (await written(other)).slides.shapes!.objects.map(({ file }) => file);
  await expect.poll(types, PATIENTLY).toContain('media/Holiday.png');

  const slides = async () => Object.entries((await written(other)).slides);
  await second.press('Control+a');
  await second.press('Control+x');
  // Say `before` is 10 and `objects` is 8, one of them the picture. Then 3 are locked. The second
  // window has 10 + 8 = 18, of which 15 can be cut, and 10 + 1 - 8 = 3 remain.
  await expect.poll(() => objectsOn(second), PATIENTLY).toBe(before + 1 - objects);
  await window.window.focus();
  // With nothing selected, copying takes the whole slide. The type on the clipboard confirms it
  // before the other window pastes.
  await window.press('Escape');
  await window.press('Control+c');
  const copied = `navigator.clipboard.read().then(([item]) => item.types.join())`;
  await expect.poll(() => read(window, copied), PATIENTLY).toContain('slides');
  await second.window.focus();
  await second.press('Control+v');
  // The pasted slide is shown, with the objects of the first gallery and its added picture.
  await expect.poll(() => objectsOn(second), PATIENTLY).toBe(before + 1);
  await copyPage(second, '<ul><li>Sea</li><li>Sun</li></ul>');
  await second.press('Control+v');
  await expect.poll(() => objectsOn(second), PATIENTLY).toBe(before + 2);
  await copyPage(second, '<table><tr><td>a</td><td>b</td></tr><tr><td>1</td><td>2</td></tr></table>');
  await second.press('Control+v');
  await expect.poll(() => objectsOn(second), PATIENTLY).toBe(before + 3);
  await second.press('Control+s');
  const pasted = async () => {
    // The name "shapes" is taken there, so the pasted slide gets one that begins with it. Until it
    // is saved there is none, and the poll asks again.
    const copy = (await slides()).find(([id]) => id.startsWith('shapes-'));
    // The last two objects are those pasted from web pages: the list as text, the table as a
    // table.
    return copy?.[1].objects.slice(-2).map(({ type }) => type);
  };
  await expect.poll(pasted, PATIENTLY).toEqual(['text', 'table']);
  expect(await readFile(join(other, 'slides.md'), 'utf8')).toContain('- Sea\n- Sun');
});

test('what comes to a slide without a place of its own goes where the layout waits for a picture', async () => {
  const { place, window } = await openPresentations();
  await showsSlide(window);
  await writeFile(join(place, 'Sea.png'), TINY_PICTURES.png);
  // Dropped straight from the fixtures, to show that a 3D object fills the place just as a picture
  // does.
  const tree = resolve(import.meta.dirname, '../../fixtures/gallery/media/tree.glb');
  const layers = () =>
    read(window, `[...document.querySelectorAll('.scene-layer')].map((row) => row.innerText.trim())`);
  for (const [file, name, others] of [
    [join(place, 'Sea.png'), 'Sea', ['Body', 'Title']],
    [tree, 'Tree', ['Body', 'Title']],
  ] as const) {
    // A new slide in each round, as the first file has already taken the place on the one before.
    await window.click('Add slide');
    await window.click('Picture and text, light');
    await expect.poll(layers, PATIENTLY).toEqual(expect.arrayContaining(['Image', ...others]));
    // A thumbnail says which slide is meant, but not where on it.
    await dropFiles(window, [file], '.scene-thumbnail.is-active');
    await expect.poll(layers, PATIENTLY).toEqual(expect.arrayContaining([name, ...others]));
    // Checked separately, because `arrayContaining` allows further entries. The waiting "Image"
    // has to be filled, not joined by another object.
    expect(await layers()).not.toContain('Image');
  }
}, 60_000);

/** Puts a piece of a web page on the clipboard. */
const copyPage = (window: TestWindow, html: string) =>
  read(
    window,
    `navigator.clipboard.write([new ClipboardItem({ 'text/html': new Blob([${JSON.stringify(html)}], { type: 'text/html' }) })])`,
  );
