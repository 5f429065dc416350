/*
 * Draws small frames with a real renderer and checks single pixels of the result, mostly their
 * alpha, since a floor is transparent where neither shadow nor reflection falls. The tests share
 * one renderer, one red cube and helpers for floor and lamp, and vary one property at a time.
 * Limits are loose where blur or softness is measured, and exact where two pictures must agree.
 * The test that counts draw calls first draws a frame, so that later counts show what is drawn
 * anew.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import type { LightRecord } from '@velmora/core/scene/types';
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import type { NodeOfType, PageFrame } from '../frame/page-frame.ts';
import { boxFile, drawnPixels, madeFrame, madeLight, madeModel, pixelsOf } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

/**
 * Kept for the whole file, so shadow maps and reflection targets of one test are still there in
 * the next.
 */
const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

const red = { pbrMetallicRoughness: { baseColorFactor: [1, 0, 0, 1], metallicFactor: 0, roughnessFactor: 1 } };
/**
 * The middle is at 110 and the side is 100, so the underside lies at 110 - 50 = 60, the height of
 * the floor.
 */
const cube = madeModel(boxFile({ material: red }), {
  world: composeMatrix4([240, 110, 0], [0, 0, 0, 1], [100, 100, 100]),
});

/**
 * Without arguments the strength is 0, which leaves a floor that shows shadows alone.
 */
function floor(reflection: Partial<NodeOfType<'floor'>['reflection']> = {}): NodeOfType<'floor'> {
  const given = { strength: 0, roughness: 0, reach: 300, ...reflection };
  return { type: 'floor', id: 'floor', height: 60, shadowColor: '#000000', opacity: 1, reflection: given };
}

/** From the upper left, so that the shadow falls to the right. */
const lamp = (changes: Partial<LightRecord> = {}): LightRecord =>
  madeLight({
    lightType: 'spot',
    intensity: 900,
    coneAngle: 90,
    falloffAngle: 10,
    castShadow: true,
    position: { x: 60, y: 400, z: 300 },
    ...changes,
  });

test('a cube stands on its floor, which shows nothing but its shadow', async () => {
  const pixels = await drawnPixels(renderer, madeFrame([floor(), cube], { lights: [lamp()] }));
  // Rows count from the top but heights from the ground: the cube's middle at 110 is row 270 - 110
  // = 160.
  const [middle, shadow, other] = [pixels(240, 160), pixels(310, 200), pixels(150, 205)];
  expect(middle[0]! > 100 && middle[1]! < 40 && middle[3] === 255).toBe(true);
  expect(shadow.slice(0, 3)).toEqual([0, 0, 0]);
  expect(shadow[3]).toBeGreaterThan(30);
  expect([other, pixels(310, 30)].flat().every((part) => part === 0)).toBe(true);
});

test.each(['spot', 'point'] as const)('what is half transparent casts half a shadow: %s', async (lightType) => {
  const lights = [lamp({ lightType, radius: 20 })];
  const shade = async (opacity: number) =>
    (await drawnPixels(renderer, madeFrame([floor(), { ...cube, opacity }], { lights })))(305, 200)[3]!;
  const [whole, half, none] = [await shade(1), await shade(0.5), await shade(0)];
  // The last shade(1) must equal the first exactly: a shadow map left over from opacity 0 or 0.5
  // would show here.
  expect([half / whole > 0.3, half / whole < 0.7, none, await shade(1)]).toEqual([true, true, 0, whole]);
});

test.each([
  ['spot', { radius: 40 }],
  ['spot', { radius: 40, coneAngle: 179.9 }],
  ['point', { lightType: 'point', radius: 40 }],
  ['directional', { lightType: 'directional', intensity: 1, angle: 20 }],
  ['area', { lightType: 'area', intensity: 300, areaShape: 'rectangle', sizeX: 80, sizeY: 80 }],
] as const)('a wide light casts a soft shadow, sharper near its cube: %s', async (_, light) => {
  const pixels = await drawnPixels(renderer, madeFrame([floor(), cube], { lights: [lamp(light)] }));
  const shades = Array.from({ length: 100 }, (_each, at) => pixels(293 + at, 200)[3]!);
  // Counts the pixels of the soft edge: darker than a trace, yet below 80% of the darkest one. A
  // hard edge would leave hardly any.
  const between = shades.filter((shade) => shade > 8 && shade < 0.8 * Math.max(...shades));
  expect(Math.max(...shades)).toBeGreaterThan(30);
  expect(between.length).toBeGreaterThan(8);
  // The row ends outside the shadow, so the whole soft edge was within the 100 pixels.
  expect(shades.at(-1)).toBe(0);
});

test('a floor reflects what stands on it, blurred when it is rough, and nothing to an eye below it', async () => {
  const frame = (reflection: Parameters<typeof floor>[0], changes = {}) =>
    madeFrame([floor(reflection), cube], { lights: [madeLight()], ...changes });
  const edge = async (roughness: number) => {
    const pixels = await drawnPixels(renderer, frame({ strength: 1, roughness }));
    // Walks across the left edge of the reflection and keeps the half-covered pixels; the more
    // there are, the wider the blur.
    return Array.from({ length: 80 }, (_, at) => pixels(150 + at, 255)[3]!).filter((part) => part > 20 && part < 120);
  };
  const [smooth, rough] = [await edge(0), await edge(0.5)];
  expect(smooth.length).toBeLessThan(3);
  expect(rough.length).toBeGreaterThan(6);

  // An eye at 20 is below the floor at 60, where reflects() says no, so strength 1 must look just
  // like strength 0.
  const camera = resolveSlideCamera({ width: 480, height: 270 }, { position: { y: 20 } });
  const below = await drawnPixels(renderer, frame({ strength: 1 }, { camera }));
  const plain = await drawnPixels(renderer, frame({ strength: 0 }, { camera }));
  for (const y of [100, 180, 250]) expect(below(240, y)).toEqual(plain(240, y));
});

test('a thin post stands on its reflection, however much of the slide is drawn', async () => {
  const post = { ...cube, world: composeMatrix4([240, 135, 0], [0, 0, 0, 1], [6, 150, 6]) };
  const frame = madeFrame([floor({ strength: 1, roughness: 0.2 }), post], { lights: [madeLight()] });
  await renderer.prepare(frame);
  // 144 halves evenly down to 9 and no further, whereas 128 is a power of two. Uneven halving
  // could lose a post only 6 wide in the blurred levels.
  for (const width of [128, 144, 160]) {
    renderer.draw(frame, { region: { x: 240 - width / 2, y: 100, width, height: 170 } });
    const pixels = pixelsOf(renderer.canvas);
    // Rows 206 to 217 of the slide, around the floor line at 270 - 60 = 210. The lowest alpha
    // counts, so one gap between post and reflection fails.
    const foot = Array.from({ length: 12 }, (_, at) => pixels(width / 2, 106 + at)[3]!);
    expect(Math.min(...foot), `${width}: ${foot}`).toBeGreaterThan(150);
  }
});

test('nothing is drawn that isn’t needed: reflections of none, and shadows that stay where they are', async () => {
  const drawn = vi.spyOn(renderer.canvas.getContext('webgl2')!, 'drawElements');
  // Restored even when an expectation fails, since the canvas belongs to the shared renderer.
  onTestFinished(() => drawn.mockRestore());
  const lights = [lamp()];
  const draws = (frame: PageFrame) => {
    drawn.mockClear();
    renderer.draw(frame);
    return drawn.mock.calls.length;
  };
  const frame = madeFrame([floor(), cube], { lights });
  await drawnPixels(renderer, frame);
  const moved = madeFrame([floor(), { ...cube, opacity: 0.9 }], { lights });
  const panned = resolveSlideCamera({ width: 480, height: 270 }, { position: { x: 200 } });
  const mirror = madeFrame([floor({ strength: 1 }), { ...cube, opacity: 0.9 }], { lights });
  const [box, front, plane, shadow] = [1, 1, 1, 1]; // a box that fades tells where its front is first
  // A moved camera leaves the shadow map as it was, so box and plane make 2 calls; the changed
  // opacity below needs the shadow again.
  expect(draws(madeFrame([floor(), cube], { lights, camera: panned }))).toBe(box + plane);
  expect(draws(moved)).toBe(front + box + plane + shadow);
  expect(draws(mirror)).toBeGreaterThan(box + plane);
});

test('the lines of a grid lie on the ground, behind what stands there', async () => {
  const frame = madeFrame([cube], { lights: [madeLight()] });
  const grid = { ...frame, floorGrid: { height: 60, square: 40, color: '#0000FF' } };
  const [plain, lined] = [await drawnPixels(renderer, frame), await drawnPixels(renderer, grid)];
  const blue = Array.from({ length: 200 }, (_, at) => lined(20 + at, 250)).filter(([, , part]) => part! > 100);
  expect(blue.length).toBeGreaterThan(2);
  expect([lined(240, 150), lined(20, 100)]).toEqual([plain(240, 150), [0, 0, 0, 0]]);
});
