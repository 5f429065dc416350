/*
 * Draws small scenes with the real renderer and reads single pixels back, to check how lights and
 * their shadows work together. Most tests compare two pictures, or two spots of one, so that they
 * don't depend on exact colors. They share one renderer, which keeps its state from one test to
 * the next and is let go at the end; only the test of the room for shadows places lights without
 * drawing.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import type { LightRecord } from '@velmora/core/scene/types';
import { afterAll, expect, test } from 'vitest';
import { boxFile, drawnPixels, madeFrame, madeLight, madeModel } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';
import { SceneLights } from './scene-lights.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

/**
 * Spots, areas and points count in watts, which are divided by the square of the unit scale, while
 * a directional light is just multiplied by pi. That is why its number is so much smaller.
 */
const KINDS: readonly Partial<LightRecord>[] = [
  { lightType: 'spot', coneAngle: 90, falloffAngle: 5, intensity: 150 },
  { lightType: 'area', sizeX: 40, sizeY: 40, intensity: 60 },
  { lightType: 'point', intensity: 150 },
  { lightType: 'directional', intensity: 0.1 },
];

test('lights of all kinds shine together, and each casts its own shadow or none', async () => {
  const file = boxFile();
  const box = madeModel(file, { world: composeMatrix4([240, 100, 0], [0, 0, 0, 1], [60, 60, 60]) });
  const ground = madeModel(file, { id: 'ground', world: composeMatrix4([240, 40, 0], [0, 0, 0, 1], [460, 60, 300]) });
  // Stands in for the ground in the second half of the test, where only the shadow is to be seen
  // and the alpha of the picture tells how dark it is.
  const floor = { type: 'floor', id: 'floor', height: 71, shadowColor: '#000000', opacity: 1 } as const;
  const reflection = { strength: 0, roughness: 0, reach: 1 };
  // Each kind shines from the left without a shadow, and from the right with one, which falls to the left.
  const lights = KINDS.flatMap((kind, index) =>
    [false, true].map((castShadow) =>
      madeLight({
        ...kind,
        id: `${index} ${castShadow}`,
        castShadow,
        position: { x: castShadow ? 500 : -20, y: 400, z: 200 },
      }),
    ),
  );
  const brightness = async (nodes: Parameters<typeof madeFrame>[0], some: readonly LightRecord[]) => {
    const pixels = await drawnPixels(renderer, madeFrame(nodes, { lights: some }));
    // Both spots are 50 from the middle of the box, at 240: the left one lies in the shadows of
    // the lights at 500, the right one outside them.
    return [190, 290].map((x) => pixels(x, 198));
  };
  // The order is turned around because a light and its shadow must stay together wherever they are
  // in the list. Area lights are tried alone, too, since a separate spot casts their shadow, and
  // the other kinds could hide its failure.
  for (const some of [lights, lights.toReversed(), lights.filter(({ lightType }) => lightType === 'area')]) {
    const [left, right] = await brightness([box, ground], some);
    expect(left![0]! + 15).toBeLessThan(right![0]!);
    const [shade, none] = await brightness([box, { ...floor, reflection }], some);
    expect([shade![3]! > 10, none![3]! < 5]).toEqual([true, true]);
  }
});

test.each(KINDS)('flat faces of a round model don’t lie in their own shadow: $lightType', async (kind) => {
  // Normals are read from the positions, so they spread out from the middle as on a ball while the
  // triangles stay flat. Shading then finds light on a face that, by its shape, is turned away
  // from the lamp.
  const primitive = { attributes: { POSITION: 'corners', NORMAL: 'corners' }, indices: 'triangles', material: 0 };
  const ball = madeModel(boxFile({ rest: { meshes: [{ primitives: [primitive] }] } }));
  // The front looks past the lamp; its right side, as part of something round, looks toward it.
  const front = async (castShadow: boolean) => {
    const light = madeLight({ ...kind, castShadow, position: { x: 700, y: 135, z: 0 } });
    return (await drawnPixels(renderer, madeFrame([ball], { lights: [light] })))(280, 135)[0]!;
  };
  const lit = await front(false);
  // The first check keeps the second honest: two black pictures would be equal as well.
  expect([lit > 20, Math.abs((await front(true)) - lit) < 5]).toEqual([true, true]);
});

test('with more shadows than the GPU has room for, the last lights cast none', () => {
  const lights = new SceneLights(
    () => undefined,
    () => 2,
  );
  // Three lights ask for a shadow and there is room for two, so `d` goes without. The lights that
  // cast come first in the group, though `a` is given first.
  const given = ['a', 'b', 'c', 'd'].map((id) => madeLight({ id, castShadow: id !== 'a' }));
  lights.place(madeFrame([], { lights: given }));
  expect(lights.group.children.map(({ castShadow }) => castShadow)).toEqual([true, true, false, false]);
  lights.dispose();
});

test('models that travel bring their own light, and leave their shadow to the slide', async () => {
  const file = boxFile();
  const at = (id: string, x: number, changes = {}) =>
    madeModel(file, { id, world: composeMatrix4([x, 110, 0], [0, 0, 0, 1], [60, 60, 60]), ...changes });
  const reflection = { strength: 0, roughness: 0, reach: 1 };
  const floor = { type: 'floor', id: 'floor', height: 80, shadowColor: '#000000', opacity: 1, reflection } as const;
  const sun = madeLight({ castShadow: true, position: { x: 0, y: 500, z: 300 } });
  // The clear model is half opaque, so that models drawn before the rest and those drawn after it
  // are both covered.
  const frame = madeFrame([floor, at('still', 350), at('solid', 120), at('clear', 235, { opacity: 0.5 })], {
    lights: [sun],
  });
  // The same sun in green, so that a model's color tells which lights it was drawn with.
  const carried = [{ ids: ['solid', 'clear'], lights: [{ ...sun, color: '#00FF00' }] }];
  const [plain, drawn] = [await drawnPixels(renderer, frame), await drawnPixels(renderer, { ...frame, carried })];
  const isGreen = ([red, green]: readonly number[]) => red! < 20 && green! > 60;
  expect([120, 235, 350].map((x) => isGreen(drawn(x, 160)))).toEqual([true, true, false]);
  expect([120, 235, 350].map((x) => isGreen(plain(x, 160)))).toEqual([false, false, false]);
  // The model that stays and the shadow on the floor must be exactly as without carried lights.
  // The line below makes sure that there is a shadow at that spot.
  expect([drawn(350, 160), drawn(165, 188)]).toEqual([plain(350, 160), plain(165, 188)]);
  expect(plain(165, 188)[3]).toBeGreaterThan(20);
});

test('what is smooth shows whether its light is round', async () => {
  const material = { pbrMetallicRoughness: { metallicFactor: 1, roughnessFactor: 0.1 } };
  const plate = madeModel(boxFile({ material }), { world: composeMatrix4([240, 135, 0], [0, 0, 0, 1], [300, 200, 4]) });
  const position = { x: 240, y: 135, z: 900 };
  const corner = async (areaShape: 'rectangle' | 'disc') => {
    const light = madeLight({ lightType: 'area', areaShape, sizeX: 200, sizeY: 200, intensity: 300, position });
    const pixels = await drawnPixels(renderer, madeFrame([plate], { lights: [light] }));
    // The second spot is 52 from the middle each way, about 74 along the diagonal. There a square
    // reaches 1.4 times as far as the disc that fits into it, so only the square's mirror image
    // covers the spot.
    return [pixels(240, 135), pixels(292, 83)].map(([red]) => red! > 180);
  };
  expect([await corner('rectangle'), await corner('disc')]).toEqual([
    [true, true],
    [true, false],
  ]);
});
