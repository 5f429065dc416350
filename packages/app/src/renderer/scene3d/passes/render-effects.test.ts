/*
 * Draws small scenes with and without the effects and compares single pixels of the pictures. One
 * renderer serves all the tests, so whatever a draw left switched on would show in the next one.
 * Thresholds are differences between two draws, not absolute colours, except for the wiped text,
 * whose alpha has to be fully there or gone.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import type { RenderEffects } from '@velmora/core/objects/records/property-values';
import { afterAll, expect, test } from 'vitest';
import { wipeGeometry } from '@velmora/core/objects/paint/wipe-geometry';
import { boxFile, drawnPixels, madeFrame, madeLetters, madeLight, madeModel, pixelsOf } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

const box = (
  id: string,
  color: readonly number[],
  middle: readonly [number, number, number],
  size: readonly [number, number, number],
) => {
  const material = { pbrMetallicRoughness: { baseColorFactor: [...color, 1], metallicFactor: 0, roughnessFactor: 1 } };
  return madeModel(boxFile({ material }), { id, world: composeMatrix4(middle, [0, 0, 0, 1], size) });
};

/** A white wall above a red table, which the camera looks down at. */
const corner = [
  box('wall', [1, 1, 1], [240, 135, -50], [400, 240, 20]),
  box('table', [1, 0, 0], [240, 40, 60], [400, 20, 200]),
];

const ground = {
  type: 'floor',
  id: 'floor',
  height: 60,
  shadowColor: '#000000',
  opacity: 1,
  reflection: { strength: 0, roughness: 0, reach: 1 },
} as const;

const draw = (nodes: Parameters<typeof madeFrame>[0], renderEffects?: RenderEffects) => {
  const lights = [madeLight({ intensity: 0.6, position: { x: 240, y: 900, z: 300 } })];
  const frame = madeFrame(nodes, { lights, world: { intensity: 0.3, color: '#FFFFFF' } });
  return drawnPixels(renderer, { ...frame, camera: { ...frame.camera, ...(renderEffects && { renderEffects }) } });
};

const OCCLUSION = { ambientOcclusion: true, globalIllumination: false, distance: 60 };
const BOUNCE = { ambientOcclusion: false, globalIllumination: true, distance: 60 };

test('surfaces that come close hold back the light from around, and send each other their colour', async () => {
  // Both places are on the wall. The first is just above the table, the second much farther up
  // than the distance of 60 that the effects reach.
  const [near, far] = [[240, 210] as const, [240, 60] as const];
  const plain = await draw(corner);
  const [before, away] = [plain(...near), plain(...far)];
  const dim = await draw(corner, OCCLUSION);
  expect(before[0]! - dim(...near)[0]!).toBeGreaterThan(8);
  // Out of reach the effect is exactly nothing, so the pixels are equal and not just close.
  expect(dim(...far)).toEqual(away);
  const [red, green] = (await draw(corner, BOUNCE))(...near) as [number, number];
  // The table is red, so the light it sends raises the red of the white wall and leaves its green
  // nearly as it was.
  expect([red - before[0]! > 8, Math.abs(green - before[1]!) < 4]).toEqual([true, true]);
  // A last draw without effects must match the first one, which shows that the effects are
  // switched off again.
  expect((await draw(corner))(...near)).toEqual(before);
});

test('a floor is darker at the foot of what stands on it', async () => {
  const cube = box('cube', [1, 1, 1], [240, 110, 0], [100, 100, 100]);
  // The cube's foot is at 110 - 100 / 2 = 60, the height of the floor. The floor is measured by
  // its alpha, since a darker place on it is a more opaque one.
  const shade = async (effects?: RenderEffects) => (await draw([ground, cube], effects))(240, 219)[3]!;
  expect((await shade(OCCLUSION)) - (await shade())).toBeGreaterThan(8);
});

test('a text that takes part can be wiped again, in another light', async () => {
  const { file } = madeModel(boxFile());
  const wipe = wipeGeometry({ progress: 0.5, angle: 90, feather: 0 }, { width: 480, height: 270 });
  const sides = async (lights: number, changes: Partial<Parameters<typeof madeLetters>[0]> = {}) => {
    const frame = madeFrame([madeLetters({ file: file!, ...changes })], {
      lights: Array.from({ length: lights }, (_, index) => madeLight({ id: `light ${index}` })),
    });
    await renderer.prepare(frame);
    const camera = { ...frame.camera, renderEffects: OCCLUSION };
    renderer.draw({ ...frame, camera }, { origins: new Map([['word', { x: 240, y: 135 }]]) });
    const pixels = pixelsOf(renderer.canvas);
    return [pixels(210, 135)[3], pixels(270, 135)[3]];
  };
  // The order counts: wiped, whole, then wiped again under two lights. Another number of lights
  // makes three.js build another program for a lit material, and the wipe has to work in that one
  // too.
  expect(await sides(1, { wipe })).toEqual([255, 0]);
  expect(await sides(1)).toEqual([255, 255]);
  expect(await sides(2, { wipe })).toEqual([255, 0]);
});
