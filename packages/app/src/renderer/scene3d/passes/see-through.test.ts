/*
 * Draws models that fade, glass and blurred text, and reads pixels at places where the expected
 * cover or colour is known. Most checks use the alpha, since the slide below the layer shows
 * through wherever it is low. The tests share one renderer, and those that give the draw more than
 * a frame prepare the frame first.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import { afterAll, expect, test } from 'vitest';
import { boxFile, drawnPixels, madeFrame, madeLetters, madeModel, pixelsOf } from '../made-frames.ts';
import { Scene3dRenderer } from '../renderer.ts';

const renderer = new Scene3dRenderer();
afterAll(() => renderer.dispose());

const MIDDLE = [240, 135] as const;
const at = (x: number, z: number, side: number) => composeMatrix4([x, 135, z], [0, 0, 0, 1], [side, side, side]);
const colored = (color: readonly number[], more = {}) =>
  boxFile({
    material: {
      pbrMetallicRoughness: { baseColorFactor: [...color, 1], metallicFactor: 0, roughnessFactor: 1 },
      ...more,
    },
  });

test('a model that fades doesn’t show its inside, and hides no other that fades in its place', async () => {
  // The same box twice, the second at half size within the first.
  const inside = { nodes: [{ mesh: 0 }, { mesh: 0, scale: [0.5, 0.5, 0.5] }], scenes: [{ nodes: [0, 1] }] };
  const alpha = async (...nodes: Parameters<typeof madeFrame>[0]) =>
    (await drawnPixels(renderer, madeFrame(nodes)))(...MIDDLE)[3]!;
  const filled = madeModel(boxFile({ rest: inside }), { opacity: 0.5 });
  // Half of 255 is about 128. If the inner box showed as well, it would be about 191.
  expect(Math.abs((await alpha(filled)) - 128)).toBeLessThan(3);
  const smaller = madeModel(boxFile(), { id: 'other', opacity: 0.5, world: at(240, 0, 60) });
  // Two layers of one half leave a quarter open, and 0.75 * 255 is about 191. The order of the
  // nodes must not matter, so both are tried.
  expect(Math.abs((await alpha(filled, smaller)) - 192)).toBeLessThan(3);
  expect(Math.abs((await alpha(smaller, filled)) - 192)).toBeLessThan(3);
});

test('glass shows what is behind it, in its colour, blurred when it is rough, and lets the slide through', async () => {
  const glass = (color: readonly number[], roughnessFactor: number, opacity = 1) =>
    madeModel(
      boxFile({
        material: {
          pbrMetallicRoughness: { baseColorFactor: [...color, 1], metallicFactor: 0, roughnessFactor },
          extensions: { KHR_materials_transmission: { transmissionFactor: 1 } },
        },
        rest: { extensionsUsed: ['KHR_materials_transmission'] },
      }),
      { id: 'glass', world: at(240, 100, 120), opacity },
    );
  // The red box reaches from 140 to 240 and stands far behind the glass, which reaches from 180 to
  // 300. So there is red behind the glass at 200 and nothing at 280.
  const red = madeModel(colored([1, 0, 0]), { world: at(190, -200, 100) });
  const draw = (...nodes: Parameters<typeof madeFrame>[0]) => drawnPixels(renderer, madeFrame(nodes));
  const edge = async (roughness: number) => {
    const pixels = await draw(red, glass([1, 1, 1], roughness));
    // Counts the pixels that are neither clear nor full along the right edge of the red box, as
    // seen through the glass. The more there are, the softer the edge.
    return Array.from({ length: 60 }, (_, x) => pixels(200 + x, 135)[3]!).filter((part) => part > 40 && part < 215);
  };
  const clear = await draw(red, glass([1, 1, 1], 0));
  expect([clear(200, 135)[0]! > 150, clear(200, 135)[1]! < 100, clear(280, 135)[3]! < 60]).toEqual([true, true, true]);
  const frame = madeFrame([red, glass([1, 1, 1], 0)]);
  const travelling = await drawnPixels(renderer, { ...frame, carried: [{ ids: ['glass'], lights: frame.lights }] });
  // Glass that is carried with the frame's own lights has to look as it does otherwise, both
  // before the red box and beside it.
  expect([200, 280].map((x) => travelling(x, 135))).toEqual([200, 280].map((x) => clear(x, 135)));
  expect((await edge(0.5)).length).toBeGreaterThan((await edge(0)).length + 4);
  // Nothing is behind the glass here, so its own colour has to make it opaque, whereas colourless
  // glass is nearly clear at this place.
  const [r, g, b, a] = (await draw(glass([0, 0, 1], 0)))(280, 135) as [number, number, number, number];
  expect([b! > 200, r! < 80, g! < 80, a! > 200]).toEqual([true, true, true, true]);
  // The fading box stands between the red one and the glass, and must not be missing from what the
  // glass shows.
  const faded = await draw(
    red,
    madeModel(colored([0, 1, 0]), { id: 'green', opacity: 0.5, world: at(200, -60, 40) }),
    glass([1, 1, 1], 0),
  );
  expect(faded(205, 135)[1]! > 100).toBe(true);
});

test('glass shows the ground below the layer as it looks there, blurred when it is rough', async () => {
  const below = new OffscreenCanvas(480, 270);
  const context = below.getContext('2d')!;
  for (const [x, color] of [
    [0, '#d02020'],
    [240, '#2040d0'],
  ] as const) {
    context.fillStyle = color;
    context.fillRect(x, 0, 240, 270);
  }
  const ground = await createImageBitmap(below);
  const seen = async (roughnessFactor: number) => {
    const extensions = { KHR_materials_transmission: { transmissionFactor: 1 } };
    const material = { pbrMetallicRoughness: { metallicFactor: 0, roughnessFactor }, extensions };
    const file = boxFile({ material, rest: { extensionsUsed: Object.keys(extensions) } });
    // Without lights there are no highlights from them on the glass, which would spoil the
    // comparison with the ground's colours.
    const frame = madeFrame([madeModel(file)], { lights: [] });
    await renderer.prepare(frame);
    renderer.draw(frame, { ground });
    const pixels = pixelsOf(renderer.canvas);
    // The ground changes colour at 240: 200 is well within the red, 236 just beside the change,
    // and 280 well within the blue.
    return [200, 236, 280].map((x) => pixels(x, 135));
  };
  const [[red, edge, blue], [, blurred]] = [await seen(0), await seen(0.5)];
  const differs = (a: readonly number[], b: readonly number[]) =>
    Math.max(...a.map((part, at) => Math.abs(part - b[at]!)));
  // These are the two fill colours as numbers, for instance d0 is 208 and 20 is 32.
  expect([differs(red!, [208, 32, 32, 255]), differs(blue!, [32, 64, 208, 255])].every((part) => part < 16)).toBe(true);
  // Just left of the change, clear glass still shows the red with its little blue, while rough
  // glass has mixed in some blue from the right.
  expect([edge![2]! < 60, blurred![2]! > 60]).toEqual([true, true]);
});

test('a blurred text has soft edges, stretched as its tilt is, and covers as much as before', async () => {
  const origins = new Map([['word', { x: 240, y: 135 }]]);
  const text = madeLetters({ file: { path: 'media/word.glb', url: URL.createObjectURL(boxFile()) } });
  const soft = async (changes: Partial<typeof text>) => {
    const frame = madeFrame([{ ...text, ...changes }]);
    await renderer.prepare(frame);
    renderer.draw(frame, { origins });
    const pixels = pixelsOf(renderer.canvas);
    // Pixels that are partly covered make up the soft edge. Both lines run from the border of the
    // picture to its middle, so each crosses one edge of the text.
    const count = (line: readonly number[]) => line.filter((alpha) => alpha > 10 && alpha < 245).length;
    const across = Array.from({ length: 240 }, (_, x) => pixels(x, 135)[3]!);
    return {
      across: count(across),
      down: count(Array.from({ length: 135 }, (_, y) => pixels(240, y)[3]!)),
      across1: across,
    };
  };
  const [sharp, blurred, more] = [await soft({}), await soft({ blur: 6 }), await soft({ blur: 20 })];
  expect(sharp.across).toBeLessThan(3);
  // A Gaussian edge of deviation 6 rises from 10 to 245 within about 21 pixels, which is the
  // middle of these bounds.
  expect([blurred.across, blurred.down].every((width) => width > 15 && width < 27)).toBe(true);
  expect(more.across).toBeGreaterThan(50);
  const sum = (line: readonly number[]) => line.reduce((all, alpha) => all + alpha, 0);
  // Blurring moves cover about without adding any. The line ends in the middle of the text, where
  // as much comes in from the other half as goes out.
  expect(Math.abs(sum(blurred.across1) / sum(sharp.across1) - 1)).toBeLessThan(0.02);
  // A turn of 70 degrees about the upright axis narrows the text to about cos 70° = 0.34 of its
  // width, and its soft edge with it. The height hardly changes, so the edge has to be clearly
  // narrower across than down.
  const tilted = await soft({ blur: 6, tilt: { x: 0, y: 70, about: { x: 240, y: 135 } } });
  expect(tilted.across).toBeLessThan(0.6 * tilted.down);
});
