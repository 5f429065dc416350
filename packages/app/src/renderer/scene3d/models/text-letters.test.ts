/*
 * Draws a text of two letters and reads its alpha at four points, to see how motions, wipes and
 * the way between two slides show. A motion goes from `motionAt` through `seen` or straight into a
 * node, and `drawn` prepares the frame, draws it and returns the samples. The renderer is the same
 * throughout, so three of the tests end with a still text, which must look as if nothing had moved
 * before.
 */
import { textModelPlan } from '@velmora/core/animation/text-motion/text-model-plan';
import type { TextMotionLook } from '@velmora/core/objects/motion-defaults';
import { wipeGeometry } from '@velmora/core/objects/paint/wipe-geometry';
import { afterAll, expect, test } from 'vitest';
import { blendNode } from '../frame/blends.ts';
import { boxFile, madeFrame, madeLetters, madeLight, madeModel, pixelsOf } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

/** Two letters as wide as they are high, side by side on the baseline. */
const letter = (at: number) => ({
  mesh: 0,
  translation: [at + 0.5, 0.5, 0],
  scale: [0.9, 0.9, 0.01],
  extras: { velmora: { box: [at, 0, at + 1, 1], characters: [[0, at, at + 1]] } },
});
const parent = { children: [1, 2], extras: { velmora: { paragraphs: [[0, 0, 0, 2, 1]] } } };
const { file } = madeModel(boxFile({ rest: { nodes: [parent, letter(0), letter(1)] } }));
/**
 * Puts the middles of the letters at 190 and 290 across and 150 down, so one unit of the model is
 * 100 pixels.
 */
const origins = new Map([['word', { x: 140, y: 200 }]]);

const IN_PLACE: TextMotionLook = { offset: { x: 0, y: 0 }, scale: 1, rotation: 0, blur: 0, opacity: 1, wipe: 1 };

/**
 * Alpha in the middle of the first letter and 60 pixels above it, then the same for the second. At
 * rest that is 255, 0, 255, 0.
 */
async function drawn(changes: Parameters<typeof madeLetters>[0], lights = [madeLight()]) {
  const frame = madeFrame([madeLetters({ file, ...changes })], { lights });
  await renderer.prepare(frame);
  renderer.draw(frame, { origins });
  const pixels = pixelsOf(renderer.canvas);
  return [190, 290].flatMap((x) => [150, 90].map((y) => pixels(x, y)[3]!));
}

function motionAt(progress: number, from: Partial<TextMotionLook>) {
  const enter = {
    basedOn: 'character',
    spread: 1,
    interpolation: 'linear',
    progress,
    from: { ...IN_PLACE, ...from },
    locale: 'en-US',
  } as const;
  return { plan: textModelPlan('Ab', { enter }), enter };
}

/** How much of both letters is seen, in their middles and a little above them. */
function seen(progress: number | null, from: Partial<TextMotionLook>, whole = file) {
  return drawn({ file: whole, ...(progress !== null && { motion: motionAt(progress, from) }) });
}

test('letters come one by one, each with its own look', async () => {
  expect(await seen(null, {})).toEqual([255, 0, 255, 0]);
  // The first letter is halfway: it has come by 0.5, when the second begins. A precision of -1
  // allows a difference of less than 5.
  expect(await seen(0.25, { opacity: 0 })).toEqual([expect.closeTo(128, -1), 0, 0, 0]);
  expect(await seen(0.75, { opacity: 0 })).toEqual([255, 0, expect.closeTo(128, -1), 0]);
  // The second letter is still 0.8 units, or 80 pixels, too high: its middle is at 70, so it
  // covers 90 but not 150.
  expect(await seen(0.5, { offset: { x: 0, y: -0.8 } })).toEqual([255, 0, 0, 255]);
  const [first, , second, blurred] = await seen(0.75, { blur: 0.4 });
  expect(first).toBe(255);
  expect(second).toBeLessThan(250);
  expect(blurred).toBeGreaterThan(5);
  expect(await seen(null, {})).toEqual([255, 0, 255, 0]);
});

test('a model without nodes for its letters comes as a whole', async () => {
  const whole = madeModel(
    boxFile({ rest: { nodes: [{ mesh: 0, translation: [1, 0.5, 0], scale: [2, 0.9, 0.01] }] } }),
  ).file;
  expect(await seen(0.5, { opacity: 0 }, whole)).toEqual([expect.closeTo(128, -1), 0, expect.closeTo(128, -1), 0]);
  expect(await seen(null, {}, whole)).toEqual([255, 0, 255, 0]);
});

test('a wipe crosses all letters, softly or not, and their shadows', async () => {
  const lights = [madeLight({ castShadow: true }), madeLight({ id: 'lamp', lightType: 'point', castShadow: true })];
  const wiped = (feather: number) =>
    drawn({ wipe: wipeGeometry({ progress: 0.5, angle: 90, feather }, { width: 480, height: 270 }) }, lights);
  // The edge is at half of 480, between the letters and 50 pixels from either sample.
  expect(await wiped(0)).toEqual([255, 0, 0, 0]);
  const [left, , right] = await wiped(400);
  expect([left! > 120, left! < 240, right! > 20, right! < 120]).toEqual([true, true, true, true]);
  // Materials that had a wipe keep their changed shader and get a plane with everything on its
  // near side.
  expect(await drawn({})).toEqual([255, 0, 255, 0]);
});

test('between two slides letters go from how they stand on one to how they stand on the other', async () => {
  const hidden = madeLetters({ file, motion: motionAt(0.5, { opacity: 0 }) });
  const above = madeLetters({ file, motion: motionAt(0, { offset: { x: 0, y: -1.6 } }) });
  const still = madeLetters({ file });
  const between = (from: typeof still, to: typeof still) => drawn(blendNode(from, to, 0.5) as typeof still);
  expect(await between(hidden, still)).toEqual([255, 0, expect.closeTo(128, -1), 0]);
  // Half of 1.6 units is 0.8, so both letters stand 80 pixels higher.
  expect(await between(still, above)).toEqual([0, 255, 0, 255]);
});
