/** How words read against whatever lies behind them, measured on the painted slide. */
import { cp, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { expect, test } from 'vitest';
import { openSlideOutputs } from '../../packages/app/scripts/slide-outputs.ts';
import { measureSlideContrast } from '../../packages/app/src/main/capture/inspection/slide-measures.ts';
import { exportDocumentOf } from '../../packages/app/src/main/output/staged-document.ts';
import { INSPECTION_PAGE_FILE } from '../../packages/app/src/shared/contracts/inspection-page.ts';
import { SLIDES_PAGE_FILE } from '../../packages/app/src/shared/contracts/slides-page.ts';

/**
 * Objects with the same y cover each other exactly, which is how a text gets its ground: 300 for
 * "white", 600 for "late".
 */
const frame = (y: number) => ({ x: 100, y, width: 400, height: 100 });
const words = (id: string, y: number, color: unknown) => ({
  id,
  type: 'text',
  frame: frame(y),
  'font-size': 20,
  color,
});
/**
 * Has to be listed before its text, since later objects are painted over earlier ones.
 */
const ground = (id: string, y: number) => {
  return { id, type: 'shape', 'shape-type': 'rectangle', frame: frame(y), fill: '#000000' };
};
/**
 * Words painted in a gradient have no single colour to measure, so "painted" must come back as
 * unmeasured.
 */
const stops = [{ color: '#ff0000' }, { color: '#0000ff' }];
/**
 * The curtain starts transparent and is opaque at the end of the step. The white words "late" thus
 * stand on white at first and on black afterwards.
 */
const SLIDE = {
  layout: 'blank',
  background: { fill: '#ffffff' },
  objects: [
    words('black', 0, '#000000'),
    words('grey', 150, '#777777'),
    ground('ground', 300),
    words('white', 300, '#ffffff'),
    words('painted', 450, { type: 'linear', angle: 0, stops }),
    ground('curtain', 600),
    words('late', 600, '#ffffff'),
  ],
  initial: { 'curtain.opacity': 0 },
  steps: [{ id: 'close', curves: { 'curtain.opacity': { keyframes: { a: { time: 1, value: 1 } } } } }],
};
const TEXTS = ['black', 'grey', 'white', 'painted', 'late'].map((id) => `<!-- text: ${id} -->\nSome words`).join('\n');

test('words are measured against the pixels behind them, moment by moment', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-contrast-'));
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), place, { recursive: true });
  const file = join(place, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  // Swaps all slides for this one and keeps the rest of the gallery's deck, such as its theme.
  await writeFile(file, JSON.stringify({ ...deck, slides: { words: SLIDE } }));
  const written = await readFile(join(place, 'slides.md'), 'utf8');
  // Keeps what stands before the first slide mark, so the words still open with the gallery's own
  // head.
  const opening = written.slice(0, written.indexOf('<!-- slide:'));
  await writeFile(join(place, 'slides.md'), `${opening}<!-- slide: words -->\n\n${TEXTS}\n`);
  const outputs = await openSlideOutputs([SLIDES_PAGE_FILE, INSPECTION_PAGE_FILE]);
  try {
    const presentation = await outputs.presentationOf(place);
    const document = await exportDocumentOf(presentation, outputs.services, { state: 'authored' });
    // The slide before any click, and the end of its only step.
    const moments = [
      { stepId: null, time: 0 },
      { stepId: 'close', time: 1 },
    ];
    const signal = new AbortController().signal;
    const measured = await measureSlideContrast(outputs, document, moments, { name: 'PNG', signal });
    const ratios = measured.map(({ texts }) => Object.fromEntries(texts.map((text) => [text.objectId, text.ratio])));
    // The ratio is (lighter + 0.05) / (darker + 0.05), by luminance: 1.05 / 0.05 = 21 for black
    // and white, and 1 for white on white. #777777 on white gives about 4.478 and is expected as
    // 4.47, so it is cut off and not rounded up.
    expect(ratios).toMatchObject([
      { black: 21, grey: 4.47, white: 21, late: 1 },
      { black: 21, grey: 4.47, white: 21, late: 21 },
    ]);
    // Misses the required 4.5 by a hair, where rounding to one digit would let it pass.
    const grey = { objectId: 'grey', ratio: 4.47, requiredRatio: 4.5 };
    expect(measured).toMatchObject([{ unmeasured: ['painted'] }, { texts: expect.arrayContaining([grey]) }]);
    await document.cleanup();
  } finally {
    // Runs after a failed expectation, too, and closes the outputs before their folder is removed.
    await outputs.close();
    await rm(place, { recursive: true });
  }
}, 60_000);
