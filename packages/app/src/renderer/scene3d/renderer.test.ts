/*
 * Draws small scenes of boxes and reads single pixels back, so that light, shadow, depth, camera
 * and motion are checked by what comes out; the last test counts what stays on the GPU instead. A
 * frame is prepared, drawn and then read from the canvas, in that order. The picture is 480 by 270
 * with y counted downwards, while positions in a scene count y upwards. One renderer serves the
 * tests, so each draws with whatever the ones before it left behind.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import { boxFile, drawnPixels, madeFrame, madeLight, madeModel, pixelsOf } from './made-frames.ts';
import { Scene3dRenderer } from './renderer.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

/**
 * The default box spans about 190 to 290 across, so the first point is its centre and the second
 * lies well outside.
 */
const [MIDDLE, BESIDE] = [[240, 135] as const, [150, 135] as const];
const isRed = ([red, green, blue]: readonly number[]): boolean => red! > 180 && green! + blue! < 60;
const colored = (color: readonly number[]): object => ({
  pbrMetallicRoughness: { baseColorFactor: [...color, 1], metallicFactor: 0, roughnessFactor: 1 },
});

test('a model is lit, in its own colours or in those of the scheme', async () => {
  const own = await drawnPixels(renderer, madeFrame([madeModel(boxFile({ material: colored([1, 0, 0]) }))]));
  expect([isRed(own(...MIDDLE)), own(...BESIDE)]).toEqual([true, [0, 0, 0, 0]]);

  const named = boxFile({ material: { name: 'color:accent', ...colored([1, 1, 1]) } });
  const role = await drawnPixels(renderer, madeFrame([madeModel(named, { colors: { accent: '#FF0000' } })]));
  expect(role(...MIDDLE)).toEqual(own(...MIDDLE));

  const unlit = await drawnPixels(renderer, madeFrame([madeModel(named)], { lights: [] }));
  expect(unlit(...MIDDLE)).toEqual([0, 0, 0, 255]);
});

/** Of white, as screens count and with the tone that keeps lights from glaring. */
const HALF_LIGHT = 180;

test.each([
  { lightType: 'directional', intensity: 0.5 },
  { lightType: 'spot', intensity: 1974, coneAngle: 60, falloffAngle: 5 },
  { lightType: 'point', intensity: 1974 },
  { lightType: 'area', intensity: 493, areaShape: 'rectangle', sizeX: 40, sizeY: 20 },
  { lightType: 'area', intensity: 493, areaShape: 'disc', sizeX: 40, sizeY: 40 },
] as const)('half the light of a white surface: $lightType', async (light) => {
  // One place, in front of the box's middle, for each kind of light. The directional light doesn't
  // weaken with distance as the others do, hence its much smaller intensity.
  const lights = [madeLight({ ...light, position: { x: 240, y: 135, z: 1050 } })];
  const pixels = await drawnPixels(renderer, madeFrame([madeModel(boxFile())], { lights }));
  for (const channel of pixels(...MIDDLE).slice(0, 3)) expect(Math.abs(channel - HALF_LIGHT)).toBeLessThan(8);
});

test.each([
  { lightType: 'directional', intensity: 1 },
  { lightType: 'spot', intensity: 1500, coneAngle: 50, falloffAngle: 5 },
  { lightType: 'point', intensity: 1200 },
] as const)('what stands in the light casts a shadow, and none on its own lit sides: $lightType', async (light) => {
  const file = boxFile();
  // A turn about x of about 14 degrees, which shows the top of the ground to the camera. The
  // squares, 0.0144 and 0.9856, have to add up to 1.
  const tilted = [0.12, 0, 0, Math.sqrt(1 - 0.12 ** 2)] as const;
  const box = madeModel(file, {
    world: composeMatrix4([240, 120, 0], [0, 0.35, 0, Math.sqrt(1 - 0.35 ** 2)], [70, 70, 70]),
  });
  const ground = madeModel(file, { id: 'ground', world: composeMatrix4([240, 40, 0], tilted, [400, 10, 300]) });
  const lights = [madeLight({ ...light, castShadow: true, position: { x: 0, y: 500, z: 400 } })];
  const pixels = await drawnPixels(renderer, madeFrame([box, ground], { lights }));
  // The light comes from the upper left and the front, so the shadow falls to the right. The
  // points are ground in shadow, ground in light, and the box's own lit side, which must not
  // darken itself.
  const brightness = [pixels(275, 200), pixels(150, 230), pixels(215, 140)].map(([red]) => red! > 120);
  expect(brightness).toEqual([false, true, true]);
});

test('what is nearer covers the rest in each draw, however deep the slide is', async () => {
  // Wide and thin: the faces one sees are at -49999.5 and -50001.5, only 2 apart, which a coarse
  // depth buffer would mix up at such a distance.
  const at = (z: number) => composeMatrix4([240, 135, z], [0, 0, 0, 1], [9000, 9000, 1]);
  const [front, back] = [boxFile({ material: colored([1, 0, 0]) }), boxFile({ material: colored([0, 0, 1]) })];
  const frame = madeFrame([
    madeModel(front, { id: 'front', world: at(-50_000) }),
    madeModel(back, { id: 'back', world: at(-50_002) }),
  ]);
  for (const draw of ['first', 'second']) {
    const pixels = await drawnPixels(renderer, frame);
    const colors = [200, 220, 240, 260].map((x) => isRed(pixels(x, 135)));
    expect([draw, ...colors]).toEqual([draw, true, true, true, true]);
  }
});

test('a shifted lens and a region leave everything on the slide in its place', async () => {
  // Almost without depth, so perspective hardly moves its edges. It spans 90 to 190 across, and
  // its middle, 185 from below, is 85 from above, which puts the upper edge at 35.
  const flat = composeMatrix4([140, 185, 0], [0, 0, 0, 1], [100, 100, 0.01]);
  const model = madeModel(boxFile(), { world: flat });
  // Each pair of points lies 2 to either side of an edge, the left one at 90 and the upper one at
  // 35. The corner of a region is taken off first: 88, 85 is read at 28, 65 when it begins at 60,
  // 20.
  const edges = (pixels: (x: number, y: number) => readonly number[], [x, y] = [0, 0]) =>
    [
      [88, 85],
      [92, 85],
      [140, 33],
      [140, 37],
    ].map(([across, down]) => pixels(across! - x!, down! - y!)[3]! > 0);

  const shifted = madeFrame([model], { camera: resolveSlideCamera({ width: 480, height: 270 }, { lensShift: 90 }) });
  expect(edges(await drawnPixels(renderer, shifted))).toEqual([false, true, false, true]);

  renderer.draw(shifted, { region: { x: 60, y: 20, width: 120, height: 80 } });
  expect([renderer.canvas.width, renderer.canvas.height]).toEqual([120, 80]);
  expect(edges(pixelsOf(renderer.canvas), [60, 20])).toEqual([false, true, false, true]);
});

test('twelve equal bolts are drawn at once, a mirrored one by itself, and all follow their Action', async () => {
  // Four columns and three rows: number 5 stands at -0.5, 0.
  const places = Array.from({ length: 12 }, (_, at) => [(at % 4) - 1.5, Math.floor(at / 4) - 1, 0]);
  const bolts = places.map((translation) => ({ mesh: 0, translation, scale: [0.4, 0.4, 0.4] }));
  const values = { times: { data: [0, 1] }, moved: { type: 'VEC3', data: [-1.5, -1, 0, -1.5, 1, 0.5] } } as const;
  // The last node has all the others as children, so its index is their number, and the scene
  // names it alone.
  const file = (nodes: readonly object[]) =>
    boxFile({
      values,
      rest: {
        nodes: [...nodes, { children: nodes.map((_, at) => at) }],
        scenes: [{ nodes: [nodes.length] }],
        animations: [
          {
            name: 'Fall',
            samplers: [{ input: 'times', output: 'moved' }],
            channels: [{ sampler: 0, target: { node: 0, path: 'translation' } }],
          },
        ],
      },
    });
  const gl = renderer.canvas.getContext('webgl2')!;
  const spies = [vi.spyOn(gl, 'drawElements'), vi.spyOn(gl, 'drawElementsInstanced')];
  onTestFinished(() => spies.forEach((spy) => spy.mockRestore()));
  const drawn = async (nodes: readonly object[], changes = {}) => {
    const frame = madeFrame([madeModel(file(nodes), { id: 'bolts', ...changes })]);
    await renderer.prepare(frame);
    // What was drawn while preparing must not count.
    for (const spy of spies) spy.mockClear();
    renderer.draw(frame);
    return { calls: spies.map((spy) => spy.mock.calls.length), pixels: pixelsOf(renderer.canvas) };
  };
  const still = await drawn(bolts);
  // A unit is 100 pixels, and y is turned over: the first bolt, at -1.5, -1, shows at 90, 235.
  const all = places.map(([x, y]) => [240 + 100 * x!, 135 - 100 * y!] as const);
  expect([still.calls, all.map((place) => still.pixels(...place)[3])]).toEqual([[0, 1], places.map(() => 255)]);
  // A negative scale turns the winding of the triangles over, so this one can't join the instanced
  // call and takes its own.
  expect((await drawn([...bolts, { mesh: 0, translation: [0, 0, 0], scale: [-0.4, 0.4, 0.4] }])).calls).toEqual([1, 1]);
  const moved = await drawn(bolts, { pose: { action: 'Fall', elapsed: 1 } });
  // After one second the first bolt has gone from y -1 to 1. Its old place is empty, and one call
  // still draws all twelve.
  expect([moved.calls, moved.pixels(...all[0]!)[3]]).toEqual([[0, 1], 0]);
});

test('a model stands as its Action has it, and at rest again without one', async () => {
  const file = boxFile({
    values: { times: { data: [0, 1] }, places: { type: 'VEC3', data: [0, 0, 0, -0.9, 0, 0] } },
    rest: {
      animations: [
        {
          name: 'Slide',
          samplers: [{ input: 'times', output: 'places' }],
          channels: [{ sampler: 0, target: { node: 0, path: 'translation' } }],
        },
      ],
    },
  });
  const model = madeModel(file);
  const moved = await drawnPixels(renderer, madeFrame([{ ...model, pose: { action: 'Slide', elapsed: 1 } }]));
  const resting = await drawnPixels(renderer, madeFrame([model]));
  // Moved by 0.9 of its width, the box spans about 100 to 200 and covers 150 but not 270; at rest
  // it is the other way round. The resting picture comes second, so the pose has to be undone for
  // it.
  expect([moved, resting].map((pixels) => [pixels(...BESIDE)[3], pixels(270, 135)[3]])).toEqual([
    [255, 0],
    [0, 255],
  ]);
});

test('what moves while the shutter is open shows at each moment for its share, in linear light', async () => {
  const frame = madeFrame([madeModel(boxFile({ material: colored([1, 0, 0]) }))]);
  const { camera, lights, world, nodes } = frame;
  // The box is there in the first of two moments only, so it gets half of 255 as its alpha,
  // rounded to 128.
  const shutter = [0, 1].map((at) => ({ at, camera, lights, world, nodes: at === 0 ? nodes : [] }));
  const [whole, half] = [await drawnPixels(renderer, frame), await drawnPixels(renderer, { ...frame, shutter })];
  expect([whole(...MIDDLE)[3], half(...MIDDLE)[3], half(...BESIDE)[3]]).toEqual([255, 128, 0]);
  for (const [channel, value] of half(...MIDDLE)
    .slice(0, 3)
    .entries()) {
    // The share thins the alpha and not the colour: what was weighted by a half comes back whole
    // when it is divided by an alpha of a half.
    expect(Math.abs(value - whole(...MIDDLE)[channel]!)).toBeLessThan(4);
  }
});

test('a filtered picture has softer edges in the same place', async () => {
  const frame = madeFrame([madeModel(boxFile())]);
  await renderer.prepare(frame);
  const alphas = [false, true].map((filtered) => {
    renderer.draw(frame, { filtered });
    const pixels = pixelsOf(renderer.canvas);
    return Array.from({ length: 20 }, (_, at) => pixels(175 + at, 135)[3]!);
  });
  // The sum is the covered length in pixels, parts included. An edge that moved would change it,
  // and one that only got softer doesn't.
  const [plain, soft] = alphas.map((row) => row.reduce((sum, alpha) => sum + alpha / 255, 0));
  expect(Math.abs(plain! - soft!)).toBeLessThan(0.5);
  const between = alphas.map((row) => row.filter((alpha) => alpha > 5 && alpha < 250).length);
  expect(between[1]).toBeGreaterThan(between[0]!);
});

test('slides that were shown leave nothing behind on the GPU', async () => {
  const gl = renderer.canvas.getContext('webgl2')!;
  // Made minus freed from here on. What earlier tests made and this one frees counts below zero,
  // so only the change between slides means something.
  const held = (['Texture', 'Buffer', 'Framebuffer', 'Renderbuffer', 'Program'] as const).map((kind) => {
    const made = vi.spyOn(gl, `create${kind}`);
    const freed = vi.spyOn(gl, `delete${kind}`);
    onTestFinished(() => [made, freed].forEach((spy) => spy.mockRestore()));
    return () => made.mock.calls.length - freed.mock.calls.length;
  });
  const counts: number[][] = [];
  for (let slide = 0; slide < 6; slide += 1) {
    const reflection = { strength: 0.5, roughness: 0.5, reach: 100 };
    const floor = {
      type: 'floor',
      id: `floor ${slide}`,
      height: 60,
      shadowColor: '#000000',
      opacity: 1,
      reflection,
    } as const;
    const light = madeLight({
      id: `light ${slide}`,
      lightType: 'area',
      sizeX: 50,
      sizeY: 50,
      intensity: 500,
      castShadow: true,
    });
    const frame = madeFrame([floor, madeModel(boxFile(), { id: `model ${slide}`, opacity: 0.5 })], { lights: [light] });
    renderer.sweep([frame]);
    await drawnPixels(renderer, frame);
    counts.push(held.map((count) => count()));
  }
  // The first slides may still make what is kept for later ones, so the third is the measure. Ids
  // and files are new for each slide, so anything kept by them would show as growth.
  expect(counts[5]).toEqual(counts[2]);
});
