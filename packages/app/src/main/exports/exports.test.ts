import { execFile } from 'node:child_process';
import { cp, mkdir, mkdtemp, readdir, readFile, rm, stat, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { withMetadata } from '@velmora/core/media/pictures/metadata';
import { TINY_PICTURES } from '@velmora/core/media/pictures/tiny-pictures';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { openSlideOutputs, type OpenSlideOutputs } from '../../../scripts/slide-outputs.ts';
import { writePdfExport } from './pdf.ts';
import { writePngExport, writePngFolder } from './png-folder.ts';

const bundled = join(import.meta.dirname, '../../../bundled');
let outputs: OpenSlideOutputs;
let folder: string;

const photo = {
  id: 'photo',
  type: 'image',
  alt: 'A photo',
  frame: { x: 500, y: 0, width: 300, height: 300 },
  file: 'media/photo.png',
};
const deck = {
  velmora: '1.0',
  type: 'presentation',
  id: '4d36292f-bf99-491a-aabe-defa1f9112dc',
  theme: 'basic',
  slides: {
    one: {
      layout: 'blank',
      objects: [
        {
          id: 'note',
          type: 'text',
          'text-style': 'title',
          frame: { x: 100, y: 100, width: 300 },
          'auto-size': 'height',
        },
        photo,
      ],
    },
    hidden: { layout: 'blank', skipped: true },
    two: {
      layout: 'blank',
      objects: [
        { id: 'title', type: 'text', frame: { x: 100, y: 500, width: 900 }, 'auto-size': 'height' },
        photo,
        { id: 'cut', type: 'text', frame: { x: -60, y: 100, width: 300 }, 'auto-size': 'height' },
      ],
    },
  },
};
const words = `---
velmora: "1.0"
id: "4d36292f-bf99-491a-aabe-defa1f9112dc"
---

<!-- slide: one -->

<!-- text: note -->
Findable words that break into several lines
<!-- slide: hidden -->
<!-- slide: two -->

<!-- text: title -->
## שלום עולם
<!-- text: cut -->
Words that begin beside the slide

الأعلى من كل شيء
`;

beforeAll(async () => {
  outputs = await openSlideOutputs();
  folder = await mkdtemp(join(tmpdir(), 'velmora-exports-'));
  await mkdir(join(folder, 'deck/media'), { recursive: true });
  await cp(join(bundled, 'themes/basic'), join(folder, 'deck/themes/basic'), { recursive: true });
  await cp(join(bundled, 'examples/basic/media/image-text.png'), join(folder, 'deck/media/photo.png'));
  await writeFile(join(folder, 'deck/presentation.velc'), JSON.stringify(deck));
  await writeFile(join(folder, 'deck/slides.md'), words);
}, 60_000);

afterAll(async () => {
  await outputs?.close();
  await rm(folder, { recursive: true, force: true });
});

test('a text is as high as its words before anything is drawn', async () => {
  const { page, cleanup } = await outputs.documentOf(join(folder, 'deck'));
  await cleanup();
  const [, height] = /data-vq-object="note"[^>]* data-vq-frame="100 100 300 ([\d.]+)"/.exec(page.body)!;
  expect(Number(height)).toBeGreaterThan(80);
});

test('a PDF has a page for each slide that isn’t skipped, its own words, and their titles beside them', async () => {
  const document = await outputs.documentOf(join(folder, 'deck'));
  const path = join(folder, 'deck.pdf');
  await writePdfExport(outputs, document, path, { newFile: true });
  const pdf = (await readFile(path)).toString('latin1');
  expect(pdf.match(/\/Type \/Page\b/g)).toHaveLength(2);
  expect(pdf).toContain('/ToUnicode');
  expect(pdf).toContain('/Subtype /Type1C');
  expect(pdf).not.toContain('/Type3'); // letters that are drawings are refused by print shops
  expect(pdf).toContain('/Alt (A photo)');
  const [picture = '', ...others] = pdf.match(/\d+(?= 0 obj\n<<\/Type \/XObject\n\/Subtype \/Image)/g) ?? [];
  expect(others).toEqual([]); // both pages show the same
  expect(pdf.split(` ${picture} 0 R`)).toHaveLength(3);
  expect(pdf).toContain('/Title (deck)\n/Creator (VelMora)');
  // Readers take the last ones. The browser leaves out the spaces where lines end, and lists words as they are drawn.
  const titles = pdf
    .match(/(?<=\/Title <FEFF)\w+/g)!
    .map((hex) => Buffer.from(hex, 'hex').swap16().toString('utf16le'));
  expect(titles.slice(-2)).toEqual(['Findable words that break into several lines', 'שלום עולם']);
  const { stdout: found } = await promisify(execFile)('pdftotext', [path, '-']);
  for (const word of ['Findable', 'الأعلى']) expect(found).toContain(word);
  await expect(stat(document.fileRoot)).rejects.toThrow('ENOENT');
});

test('a PDF doesn’t tell where its photos were taken', async () => {
  const sent = join(folder, 'sent');
  await cp(join(folder, 'deck'), sent, { recursive: true });
  const told = { xmp: '<x:xmpmeta><a exif:GPSLatitude="52,31N" dc:rights="Ann"/></x:xmpmeta>' };
  const photo = { bytes: TINY_PICTURES.jpeg, mime: 'image/jpeg' };
  await writeFile(join(sent, 'media/photo.jpg'), withMetadata(photo, { width: 40, height: 20 }, told));
  const file = join(sent, 'presentation.velc');
  await writeFile(file, (await readFile(file, 'utf8')).replaceAll('photo.png', 'photo.jpg'));
  const path = join(folder, 'sent.pdf');
  await writePdfExport(outputs, await outputs.documentOf(sent), path);
  const pdf = (await readFile(path)).toString('latin1');
  expect(pdf).toContain('dc:rights="Ann"');
  expect(pdf).not.toContain('52,31N');
});

test('a page is as large as its slide, to the hair', async () => {
  const odd = join(folder, 'odd');
  await cp(join(folder, 'deck'), odd, { recursive: true });
  const master = join(odd, 'themes/basic/master.json');
  await writeFile(master, (await readFile(master, 'utf8')).replace('"height":1080', '"height":1081'));
  const path = join(folder, 'odd.pdf');
  await writePdfExport(outputs, await outputs.documentOf(odd), path);
  const pdf = (await readFile(path)).toString('latin1');
  const heights = Array.from(pdf.matchAll(/\/MediaBox \[0 ([\d.]+) 1440 ([\d.]+)\]/g), ([, from, to]) => +to! - +from!);
  expect(heights.slice(-2)).toEqual([expect.closeTo(810.75), expect.closeTo(810.75)]);
});

test('lines that are seen in perspective are printed as pictures, since they would lose their weight', async () => {
  const tilted = join(folder, 'tilted');
  await cp(join(folder, 'deck'), tilted, { recursive: true });
  const line = { id: 'line', type: 'line', parent: 'group', start: { x: 100, y: 100 }, end: { x: 900, y: 100 } };
  const objects = [{ id: 'group', type: 'group', tilt: { x: 0, y: 40 } }, line];
  const slides = { one: { layout: 'blank', objects } };
  await writeFile(join(tilted, 'presentation.velc'), JSON.stringify({ ...deck, slides }));
  await writeFile(join(tilted, 'slides.md'), words.slice(0, words.indexOf('<!-- text')));
  const path = join(folder, 'tilted.pdf');
  await writePdfExport(outputs, await outputs.documentOf(tilted), path);
  expect((await readFile(path)).toString('latin1')).toContain('/Subtype /Image');
});

test('pictures are numbered as the slides are, and have their proportions', async () => {
  const outputDirectory = join(folder, 'pictures');
  const done: number[] = [];
  const document = await outputs.documentOf(join(folder, 'deck'));
  await writePngExport(outputs, document, { outputDirectory, factor: 0.5, onSlide: (count) => done.push(count) });
  expect(done).toEqual([1, 2]);
  expect(await readdir(outputDirectory)).toEqual(['slide-01.png', 'slide-03.png']);
  const png = await readFile(join(outputDirectory, 'slide-01.png'));
  expect([png.readUInt32BE(16), png.readUInt32BE(20)]).toEqual([960, 540]);
});

test('a picture that can’t be read is named, and nothing is left behind', async () => {
  const document = await outputs.documentOf(join(folder, 'deck'));
  const [name = ''] = await readdir(document.fileRoot);
  await writeFile(join(document.fileRoot, name, 'photo.png'), 'no picture');
  const path = join(folder, 'refused.pdf');
  await expect(writePdfExport(outputs, document, path)).rejects.toThrow('Image “photo.png” can’t be read.');
  await expect(stat(path)).rejects.toThrow('ENOENT');
});

test('an export that is cancelled leaves nothing behind', async () => {
  const document = await outputs.documentOf(join(folder, 'deck'));
  const cancelled = new AbortController();
  const outputDirectory = join(folder, 'cancelled');
  const onSlide = () => cancelled.abort(new Error('Enough'));
  const work = writePngExport(outputs, document, { outputDirectory, onSlide, signal: cancelled.signal });
  await expect(work).rejects.toThrow('Enough');
  expect((await readdir(folder)).filter((name) => name.startsWith('.') || name === 'cancelled')).toEqual([]);
  await expect(stat(document.fileRoot)).rejects.toThrow('ENOENT');
});

test('words that are partly hidden are told before anything is written', async () => {
  const refused = vi.fn(async () => {
    throw new Error('No');
  });
  const [path, outputDirectory] = [join(folder, 'cut.pdf'), join(folder, 'cut')];
  const options = { confirmHiddenWords: refused };
  const documentOf = () => outputs.documentOf(join(folder, 'deck'));
  await expect(writePdfExport(outputs, await documentOf(), path, options)).rejects.toThrow('No');
  const pictures = writePngExport(outputs, await documentOf(), { ...options, outputDirectory, factor: 0.5 });
  await expect(pictures).rejects.toThrow('No');
  const cut = [{ slide: 3, objectIds: ['cut'] }];
  expect(refused.mock.calls).toEqual([[cut], [cut]]);
  expect((await readdir(folder)).filter((name) => name.startsWith('cut'))).toEqual([]);
});

test('a folder of pictures never replaces what stands there', async () => {
  const taken = join(folder, 'taken');
  await mkdir(taken);
  await expect(writePngFolder(taken, [1], async () => undefined)).rejects.toThrow('Choose a new folder name');
  const late = join(folder, 'late');
  const work = writePngFolder(late, [8, 112], async (write) => {
    await write(0, new Uint8Array([1]));
    await write(1, new Uint8Array([2]));
    await mkdir(late);
  });
  await expect(work).rejects.toThrow('Choose a new folder name');
  expect(await readdir(late)).toEqual([]);
});
