/** Slides are drawn in the host, in pages and in the tool, and must look the same wherever that was. */
import { readdir, readFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';
import { chromium, type Browser, type Page } from 'playwright';
import { build } from 'rolldown';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { EFFECT_NAMES } from '../../packages/core/src/animation/effect-names.ts';
import { drained } from '../../packages/core/src/base/resumable.ts';
import { MADE_STYLE, madeOptions, madeScene, madeShape, madeText } from '../../packages/core/src/markup/made-scenes.ts';
import { sceneMarkup } from '../../packages/core/src/markup/slide.ts';
import type { SceneMarkupOptions } from '../../packages/core/src/markup/types.ts';
import type { GroupLayer, PaintedTextStyle } from '../../packages/core/src/scene/node-types.ts';
import type { SlideScene } from '../../packages/core/src/scene/types.ts';
import type * as Printing from '../../packages/app/src/renderer/print-page/prepare-print.ts';
import { findBrowser } from '../../packages/shell/src/find-programs.mjs';
import type * as Drawing from './drawn-slides.ts';
import { drawnSlides, type DeckTexts } from './drawn-slides.ts';
import { objectsOf } from './pdf-words.ts';

/**
 * One browser and one page serve the tests below, which replace the page's content through show.
 * At a device scale of one, a pixel of a screenshot is a CSS pixel, and colorsAt counts on that.
 */
let browser: Browser;
let page: Page;
beforeAll(async () => {
  browser = await chromium.launch({ executablePath: findBrowser() ?? 'chromium' });
  page = await browser.newPage({ viewport: { width: 1920, height: 1080 } });
});
// If the launch fails, browser stays undefined, and the question mark keeps a second error from
// hiding the first.
afterAll(() => browser?.close());

/**
 * Reads the files in the host and hands on their contents, because a page has no access to the
 * disk. Paths are relative to the working directory, so the tests have to run from the root of the
 * repository.
 */
async function galleryTexts(): Promise<DeckTexts> {
  const gallery = resolve('fixtures/gallery');
  const themeFolder = join(gallery, 'themes/basic');
  const textOf = (...path: string[]) => readFile(join(...path), 'utf8');
  // The master is handed over on its own, so it must not turn up among the layouts as well. A
  // layout goes by its file name without the ending.
  const names = (await readdir(themeFolder)).filter((name) => name.endsWith('.json') && name !== 'master.json');
  return {
    jsonText: withStep(await textOf(gallery, 'presentation.velc')),
    markdownText: await textOf(gallery, 'slides.md'),
    master: await textOf(themeFolder, 'master.json'),
    layouts: await Promise.all(
      names.map(async (name) => [name.replace('.json', ''), await textOf(themeFolder, name)] as const),
    ),
  };
}

/** On each slide everything comes in with one click, each object in another way. */
function withStep(jsonText: string): string {
  const deck = JSON.parse(jsonText);
  // The count runs on from slide to slide, so that slides with few objects don't use the first
  // effects again and again. After the last effect it starts over through the remainder.
  let next = 0;
  for (const slide of Object.values<{ objects?: readonly { id: string; type: string }[]; steps?: object }>(
    deck.slides,
  )) {
    // Objects of type audio get no effect and use up none of the list either.
    const coming = (slide.objects ?? []).filter(({ type }) => type !== 'audio');
    const effects = coming.map(({ id }) => {
      const effect = EFFECT_NAMES.enter[next++ % EFFECT_NAMES.enter.length];
      return [id, { type: 'enter', effect, duration: 1 }];
    });
    // This replaces the steps that the slide has in the file. A slide without objects still gets a
    // step, with no effects in it, and so is drawn at two moments like the others.
    slide.steps = [{ id: 'come', effects: Object.fromEntries(effects) }];
  }
  return JSON.stringify(deck);
}

test('a page makes the very scenes and sections that the host makes, and its check takes nothing away', async () => {
  const texts = await galleryTexts();
  // The module and what it imports become one script that needs no loader. Its exports land in a
  // global called drawing, and nothing is written to disk.
  const bundled = await build({
    input: resolve('tests/application/drawn-slides.ts'),
    output: { format: 'iife', name: 'drawing' },
    write: false,
  });
  await page.addScriptTag({ content: bundled.output[0].code });
  const here = drawnSlides(texts);
  // Without this, two empty lists would count as equal and the test would pass with nothing drawn.
  expect(here.scenes.length).toBeGreaterThan(20);
  // The page draws from the same texts by itself. The check is run here because cleanedAndRead
  // needs a document, and just the pairs that differ travel back.
  const { drawn, lost } = await page.evaluate((given) => {
    const { drawing } = globalThis as unknown as { drawing: typeof Drawing };
    const slides = drawing.drawnSlides(given);
    return {
      drawn: slides,
      lost: slides.sections.map(drawing.cleanedAndRead).filter(([cleaned, read]) => cleaned !== read),
    };
  }, texts);
  expect(drawn).toEqual(here);
  // When nothing was lost, the list is empty and the loop does nothing. Otherwise the failure
  // shows both texts side by side, which a bare count would not.
  for (const [cleaned, read] of lost) expect(cleaned).toBe(read);
});

/**
 * Draws the nodes as the whole content of a page, in place of what was there. The default for the
 * page is looked up at each call, so it is found although beforeAll sets it later than this
 * function is declared.
 */
async function show(
  nodes: SlideScene['nodes'],
  options: Partial<SceneMarkupOptions> = {},
  on: Page = page,
): Promise<void> {
  const { html, css } = drained(sceneMarkup(madeScene(nodes), madeOptions(options)));
  // Without the margin of the body, a place in the scene is the same place on the page, so tests
  // can use scene coordinates for pixels and for boxes.
  await on.setContent(`<!doctype html><style>body{margin:0}${css}</style>${html}`);
}

/** The colours of the page at these places. */
async function colorsAt(...places: readonly (readonly [x: number, y: number])[]): Promise<readonly string[]> {
  // The page itself decodes its screenshot, through a canvas, so the host needs no library for
  // pictures. Base64 carries the bytes over as a string.
  const picture = (await page.screenshot()).toString('base64');
  return page.evaluate(
    async ([data, points]) => {
      const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${data}`)).blob());
      const context = new OffscreenCanvas(bitmap.width, bitmap.height).getContext('2d')!;
      context.drawImage(bitmap, 0, 0);
      return points.map(([x, y]) => {
        const [red, green, blue] = context.getImageData(x, y, 1, 1).data;
        // Each channel is padded to two digits: 0 must become 00, or pure green would read #0ff0.
        // Alpha is dropped.
        return `#${[red, green, blue].map((each) => each!.toString(16).padStart(2, '0')).join('')}`;
      });
    },
    [picture, places] as const,
  );
}

test('a border lies inside of its frame, and a text’s box is its frame', async () => {
  await show([madeShape(), madeText()]);
  // The corner of the frame lies at 100, 80. One pixel further in is the border's colour, one
  // pixel further out is still the white page, so no part of the border reaches outside.
  expect(await colorsAt([300, 180], [101, 81], [99, 79])).toEqual(['#e85d3f', '#111111', '#ffffff']);
  const box = await page.locator('[data-vq-object="title"]').boundingBox();
  expect(box).toEqual({ x: 100, y: 320, width: 400, height: 60 });
});

test('members of a half transparent group don’t show through each other', async () => {
  const groups = [{ id: 'pair', opacity: 0.5 }];
  const square = { strokeWeight: 0, groups } as const;
  await show([
    madeShape({ ...square, id: 'below', fill: { color: '#FF0000' } }),
    madeShape({
      ...square,
      id: 'above',
      fill: { color: '#0000FF' },
      frame: { x: 300, y: 80, width: 400, height: 200 },
    }),
  ]);
  // The squares overlap from x 300 to 500. At 400 there is just blue, mixed half and half with
  // white: #8080ff. Were each member half transparent by itself, the red would come through and
  // give about #8040c0.
  expect(await colorsAt([200, 180], [400, 180])).toEqual(['#ff8080', '#8080ff']);
});

test('members of a group blend with the slide, unless the group blends as usual', async () => {
  const red = madeShape({ id: 'below', strokeWeight: 0, fill: { color: '#FF0000' } });
  const green = madeShape({ id: 'above', strokeWeight: 0, fill: { color: '#00FF00' }, blendMode: 'multiply' });
  const inGroup = async (group: Partial<GroupLayer>) => {
    await show([red, { ...green, groups: [{ id: 'group', opacity: 1, ...group }] }]);
    return colorsAt([200, 180]);
  };
  // Red times green leaves no channel lit, hence black. With a blend mode of normal, the group is
  // blended within itself first, where green has nothing beneath it, and then covers the red as
  // plain green.
  expect(await inGroup({})).toEqual(['#000000']);
  expect(await inGroup({ blendMode: 'normal' })).toEqual(['#00ff00']);
});

test('a stroke is found by the pointer, and moves no word, whether it is solid or dashed', async () => {
  const text = { content: 'Words', empty: false, inset: 8, style: madeText().style, marks: {} };
  const found = [];
  for (const strokeStyle of ['solid', 'dashed'] as const) {
    // With a weight of 40, the three places asked for below, each one pixel inside the frame, lie
    // well within the stroke. In the dashed case they may fall into a gap, and still have to find
    // the box.
    await show([madeShape({ strokeStyle, strokeWeight: 40, text })], { surface: 'editor' });
    const words = await page.locator('p').boundingBox();
    const edge = await page.evaluate(() => {
      const objectAt = (x: number, y: number) =>
        document.elementFromPoint(x, y)?.closest('[data-vq-object]')?.getAttribute('data-vq-object');
      return [objectAt(101, 180), objectAt(300, 81), objectAt(499, 180)];
    });
    found.push({ words, edge });
  }
  expect(found[0]!.edge).toEqual(['box', 'box', 'box']);
  // Comparing whole entries covers both claims at once: the words have the same box and the same
  // edges are found, dashed or solid.
  expect(found[1]).toEqual(found[0]);
});

test('a wipe with a hard edge is printed as a clip, not as a picture of the slide', async () => {
  const wipe = { progress: 0.5, angle: 90, feather: 0 };
  const printed = async (print: boolean) => {
    await show([madeShape({ wipe }), madeText()], { print });
    // Latin-1 turns each byte into one character, so a binary file can be searched with a pattern
    // without bytes being lost.
    return (await page.pdf({ width: 1920, height: 1080, printBackground: true })).toString('latin1');
  };
  // The same scene without the print option does hold a soft mask. This proves that the pattern
  // can find one, so that its absence in the next line means something.
  expect(await printed(false)).toMatch(/\/SMask/);
  expect(await printed(true)).not.toMatch(/\/SMask|\/Subtype\s*\/Image/);
});

test('the border of a box that stands in perspective keeps its weight on paper, as an area', async () => {
  const { output } = await build({
    input: resolve('packages/app/src/renderer/print-page/prepare-print.ts'),
    output: { format: 'iife', name: 'printing' },
    write: false,
  });
  const tilted: GroupLayer = {
    id: 'group',
    opacity: 1,
    tilt: { origin: { x: 300, y: 180 }, rotationX: 20, rotationY: -35 },
  };
  const box = { groups: [tilted], strokeWeight: 20 };
  await show([madeShape(box), madeShape({ ...box, id: 'round', cornerRadius: 30 })]);
  await page.addScriptTag({ content: output[0].code });
  const lines = async () => {
    const pdf = await page.pdf({ width: 1920, height: 1080, printBackground: true });
    // In a PDF's drawing commands, a line with nothing but S strokes a path. Counting these lines
    // tells how many outlines are still drawn as strokes and not as filled areas.
    return [...objectsOf(pdf).values()].flatMap(({ stream }) => stream.match(/^S$/gm) ?? []);
  };
  // One stroke for each box, the square one and the round one. Once the borders are made into
  // areas in the document itself, the same count has to be zero.
  expect(await lines()).toHaveLength(2);
  await page.evaluate(() => {
    (globalThis as unknown as { printing: typeof Printing }).printing.fillTiltedBorders(document);
  });
  expect(await lines()).toEqual([]);
});

const SHADOW = { offset: { x: 20, y: 20 }, color: '#008000', opacity: 1, size: 0, spread: 0 } as const;
/**
 * Both stops have the same colour, so words take the path of a gradient and yet have one flat
 * colour that can be compared exactly.
 */
const RED = { type: 'linear', angle: 90, stops: [0, 1].map((position) => ({ color: '#FF0000', position })) } as const;

test.each([
  ['a shadow', { dropShadow: SHADOW }],
  ['a gradient', { fill: RED }],
])('words with %s are words on paper, too', async (_, style) => {
  await show([madeText({ style: { ...MADE_STYLE, ...style } })], { print: true });
  // A PDF names a font under this key when text is set in it. Words that were turned into a
  // picture would leave no such entry.
  expect((await page.pdf({ printBackground: true })).toString('latin1')).toContain('/BaseFont');
});

test('a shadow falls behind its words and their fill, from one filter or from a copy on a layer', async () => {
  const frame = { x: 100, y: 100, width: 800, height: 400 };
  const wipe = { progress: 0.5, angle: 90, feather: 0 };
  const look = async (size: number, options: Partial<SceneMarkupOptions>) => {
    const style = { ...MADE_STYLE, fontSize: 400, lineHeight: 1, fill: RED, dropShadow: { ...SHADOW, size } };
    const text = madeText({ content: '█ █', frame, style, fill: { color: '#FFFF00' }, wipe, ownWipe: true });
    await show([text], options);
    const layers = await page.locator('.vq-raster-layer').count();
    // The wipe has uncovered the frame up to x 500. Words are red at 200, and the fill is yellow
    // at 480. At 510 the fill has ended but its shadow, moved by 20, still shows, which it would
    // not if the wipe cut the shadow too. At 700 the page is white.
    return { layers, colors: await colorsAt([200, 300], [480, 480], [510, 300], [700, 300]) };
  };
  const colors = ['#ff0000', '#ffff00', '#008000', '#ffffff'];
  for (const options of [{ surface: 'editor' }, {}, { print: true }] as const) {
    expect(await look(0, options)).toEqual({ layers: 0, colors });
  }
  // The colours of a soft shadow are not spelled out here: what the editor shows is the measure.
  // The output has to match it in each place, with exactly one raster layer.
  const soft = await look(40, { surface: 'editor' });
  expect(await look(40, {})).toEqual({ ...soft, layers: 1 });
});

test('letters stay as sharp as plain ones under their filters, however large the picture is', async () => {
  const large = await browser.newPage({ viewport: { width: 1920, height: 1080 }, deviceScaleFactor: 4 });
  const black = { color: '#000000', position: 0 };
  const fill = { type: 'linear', angle: 90, stops: [black, { ...black, position: 1 }] } as const;
  // The shadow is there to bring in its filter, not to be seen: at an opacity of 0.01 it darkens
  // white by less than 3 of 255, far from the limit of 225 below.
  const dropShadow = { offset: { x: 0, y: 0 }, color: '#000000', opacity: 0.01, size: 4, spread: 0 };
  const pictureOf = async (style: Partial<PaintedTextStyle>) => {
    const frame = { x: 0, y: 0, width: 1920, height: 1080 };
    const text = madeText({ content: 'HHHHHHHHH', frame, style: { ...MADE_STYLE, fontSize: 300, ...style } });
    await show([text], {}, large);
    return large.screenshot({ clip: { x: 0, y: 120, width: 400, height: 1 } });
  };
  const softPixels = async (style: Partial<PaintedTextStyle>) => {
    const picture = (await pictureOf(style)).toString('base64');
    return large.evaluate(async (data) => {
      const bitmap = await createImageBitmap(await (await fetch(`data:image/png;base64,${data}`)).blob());
      const context = new OffscreenCanvas(bitmap.width, 1).getContext('2d')!;
      context.drawImage(bitmap, 0, 0);
      // The data holds four bytes for each pixel, and the first is red. For black on white, one
      // channel is enough, and values between the two limits are the soft edges of letters.
      const reds = context.getImageData(0, 0, bitmap.width, 1).data.filter((_, index) => index % 4 === 0);
      return reds.filter((red) => red > 30 && red < 225).length;
    }, picture);
  };
  const plain = await softPixels({});
  // A row that misses the letters would give zero on both sides and prove nothing.
  expect(plain).toBeGreaterThan(0);
  expect(await softPixels({ fill, dropShadow })).toBe(plain);
});
