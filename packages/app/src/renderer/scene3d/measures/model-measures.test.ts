/*
 * Measures a box of a hundred pixels in the middle of a slide of 480 by 270, through a real
 * renderer that all tests share. Each test builds a frame, and `measured` loads it, places it and
 * hands the placed scene to `modelMeasures` along with text rectangles. Nothing is drawn: the
 * expected numbers follow from where the box, the floor and the light stand.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { PageFrame } from '../frame/page-frame.ts';
import { boxFile, madeFrame, madeLight, madeModel } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';
import { modelMeasures } from './model-measures.ts';

let renderer: Scene3dRenderer;
beforeAll(() => {
  renderer = new Scene3dRenderer();
});
afterAll(() => renderer.dispose());

/**
 * Each text is given as x, y, width and height, and becomes a text of a single line. Loading must
 * end with an empty list before the frame is placed.
 */
async function measured(frame: PageFrame, texts: Readonly<Record<string, readonly number[]>> = {}) {
  expect(await renderer.load(frame)).toEqual([]);
  const lines = Object.entries(texts).map(([id, [x, y, width, height]]) => {
    return [id, [{ x: x!, y: y!, width: width!, height: height! }]] as const;
  });
  return modelMeasures(renderer.place(frame), new Map(lines));
}

const floor = {
  type: 'floor',
  id: 'floor',
  height: 60,
  shadowColor: '#000000',
  opacity: 1,
  reflection: { strength: 0, roughness: 0, reach: 0 },
} as const;

test('a model covers the part of a text that lies behind it', async () => {
  // Its front is nearer to the eye than the slide, and so a little larger than a hundred pixels.
  const texts = { half: [140, 120, 100, 30], beside: [0, 0, 100, 30], behind: [220, 120, 40, 30] };
  const [model] = await measured(madeFrame([madeModel(boxFile())]), texts);
  const { x, width } = model!.bounds!;
  expect(x + width / 2).toBeCloseTo(240, 0);
  expect(width).toBeGreaterThan(100);
  expect(width).toBeLessThan(125);
  const covers = Object.fromEntries(model!.texts.map(({ textId, covered }) => [textId, covered]));
  // The text `half` runs from 140 to 240, and the box hides it from its left edge on. With a left
  // edge at 185 that is 55 of 100 pixels, or 0.55.
  expect(covers).toEqual({ half: expect.closeTo((240 - x) / 100, 1), beside: 0, behind: 1 });
  expect(model).toMatchObject({ shadowBounds: null, surface: null });
});

test('a faded model covers nothing', async () => {
  const [model] = await measured(madeFrame([madeModel(boxFile(), { opacity: 0 })]), { behind: [220, 120, 40, 30] });
  expect(model).toMatchObject({ bounds: { width: expect.any(Number) }, texts: [{ boundsOverlap: 1, covered: 0 }] });
});

test('a model stands over the floor and casts its shadow there', async () => {
  const above = { position: { x: 240, y: 1000, z: 0 }, target: { x: 240, y: 0, z: 0 }, castShadow: true };
  const lights = [madeLight(above)];
  const nodes = [floor, madeModel(boxFile())];
  const [model] = await measured(madeFrame(nodes, { lights }), { low: [200, 209, 80, 4], high: [200, 20, 80, 20] });
  // The box is centred at a height of 135 and reaches 50 down, to 85. The floor lies at 60, which
  // leaves 25.
  expect(model!.surface).toEqual({ objectId: 'floor', gap: 25 });
  const { x, y, width } = model!.shadowBounds!;
  expect(x + width / 2).toBeCloseTo(240, -1);
  expect(y).toBeGreaterThan(185);
  expect(model!.texts).toMatchObject([{ shadowed: 1 }, { shadowed: 0 }]);
  const [unlit] = await measured(madeFrame(nodes, { lights: [madeLight({ ...above, castShadow: false })] }));
  expect(unlit!.shadowBounds).toBeNull();
});

test('what reaches behind the eye is cut off', async () => {
  // Stretched to 9000 along z, the box has the eye inside it, so its walls fill the whole view.
  const long = madeModel(boxFile(), { world: [100, 0, 0, 0, 0, 100, 0, 0, 0, 0, 9000, 0, 240, 135, 0, 1] });
  const [model] = await measured(madeFrame([long]), { all: [0, 0, 480, 270] });
  expect(model!.texts).toMatchObject([{ covered: 1 }]);
});
