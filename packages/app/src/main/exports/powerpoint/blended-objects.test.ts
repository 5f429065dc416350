/*
 * Saves a small presentation as PowerPoint and looks into the resulting archive. Its three slides
 * hold a blurred shape, a shape that multiplies its colours with a still one behind it, and the
 * same pair where the one behind fades in. The test writes the deck to a temporary folder, exports
 * it, compares the warnings, then unpacks the file and checks the slides' XML and the colours of
 * the picture. The outputs that draw the slides are opened once before the test and closed after
 * it, together with the removal of the folder.
 */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { extractZipArchive } from '@velmora/storage/archives/read-zip';
import sharp from 'sharp';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openSlideOutputs, type OpenSlideOutputs } from '../../../../scripts/slide-outputs.ts';
import { savePowerPoint } from './save-powerpoint.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
/**
 * What is given in more is spread last, so it can replace the frame.
 */
const box = (id: string, fill: string, more: object = {}) => {
  return { id, type: 'shape', fill, frame: { x: 0, y: 0, width: 400, height: 400 }, ...more };
};
const glass = box('glass', '#80FF80', { 'blend-mode': 'multiply', frame: { x: 100, y: 100, width: 200, height: 200 } });
const slides = {
  soft: { layout: 'blank', objects: [box('soft', '#FF8000', { blur: 8 })] },
  still: { layout: 'blank', objects: [box('ground', '#FF8000'), glass] },
  moving: {
    layout: 'blank',
    objects: [box('ground', '#FF8000'), glass],
    steps: [{ id: 'comes', effects: { ground: { type: 'enter', effect: 'fade' } } }],
  },
};

let outputs: OpenSlideOutputs;
let home: string;
beforeAll(async () => {
  outputs = await openSlideOutputs();
  home = await mkdtemp(join(tmpdir(), 'blended-'));
});
afterAll(async () => {
  await outputs?.close();
  await rm(home, { recursive: true, force: true });
});

test('a blurred object is a picture, and colours that mix with others one with those, unless something moves there', async () => {
  await cp(resolve('packages/app/bundled/themes/basic'), join(home, 'deck/themes/basic'), { recursive: true });
  const deck = { velmora: '1.0', type: 'presentation', id: ID, theme: 'basic', slides };
  await writeFile(join(home, 'deck/presentation.velc'), JSON.stringify(deck));
  const words = `---\nvelmora: "1.0"\nid: "${ID}"\n---\n<!-- slide: soft -->\n<!-- slide: still -->\n<!-- slide: moving -->\n`;
  await writeFile(join(home, 'deck/slides.md'), words);
  const services = { ...outputs, ...outputs.services };
  const presentation = await outputs.presentationOf(join(home, 'deck'));
  const { report } = await savePowerPoint(services, presentation, join(home, 'deck.pptx'));
  // The comparison is exact, so a further warning or another order of slides fails the test too.
  expect(report.warnings).toEqual([
    { sentence: text.pptx.effectPicture, slideId: 'soft', objectId: 'soft' },
    { sentence: text.pptx.blend, slideId: 'still', objectId: 'glass' },
    { sentence: text.pptx.blendCovers, slideId: 'moving', objectId: 'glass' },
  ]);

  await extractZipArchive(join(home, 'deck.pptx'), join(home, 'parts'));
  // Parts are numbered by the order of slides in slides.md, so 2 and 3 are the still and the
  // moving one.
  const [still, moving] = await Promise.all(
    [2, 3].map((number) => readFile(join(home, `parts/ppt/slides/slide${number}.xml`), 'utf8')),
  );
  // The picture lies where the object lay: 100 becomes 635000 and 200 becomes 1270000, at 6350 to
  // the unit.
  expect(still).toMatch(/<p:pic>.*name="glass".*<a:off x="635000" y="635000"\/><a:ext cx="1270000" cy="1270000"\/>/);
  expect(moving).not.toContain('<p:pic>');
  const picture = (await readdir(join(home, 'parts/ppt/media'))).find((name) => name.endsWith('.jpeg'));
  const { channels } = await sharp(join(home, 'parts/ppt/media', picture!)).stats();
  // Multiplying #FF8000 by #80FF80 gives about 128, 128 and 0, which is 8, 8 and 0 in sixteenths.
  // The coarse step leaves room for what JPEG loses. Without the ground in the picture, green
  // would come to 16 and blue to 8.
  expect(channels.map(({ mean }) => Math.round(mean / 16))).toEqual([8, 8, 0]);
});
