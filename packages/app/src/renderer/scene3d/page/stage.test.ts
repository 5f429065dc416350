/*
 * Runs whole stages on a real canvas and reads the outcome from their queries, from which canvas
 * is hidden, and from calls to WebGL. A stage draws nothing before look() has given it a view, and
 * a model appears some time after show(), so the tests poll the arrival callback or the canvases
 * first. Once a file is loaded, a changed frame of the same slide is drawn within show(), and its
 * answers are checked straight away.
 */
import { composeMatrix4 } from '@velmora/core/base/numbers/matrices';
import type { Scene3dFrame } from '@velmora/core/markup/scene-3d';
import { onTestFinished, expect, test, vi } from 'vitest';
import { boxFile, madeLight, madeModel, madeScene3d, pixelsOf } from '../made-frames.ts';
import { Scene3dStage } from './stage.ts';

const SIZE = { width: 480, height: 270 };
/**
 * Reaches 60 pixels beyond the slide at the sides and 30 above and below. In shares of the slide
 * that is -60 / 480 = -12.5% for the left and 600 / 480 = 125% for the width.
 */
const view = { region: { x: -60, y: -30, width: 600, height: 330 }, pixelRatio: 1 };
const box = madeModel(boxFile(), { id: 'box' });

function frameWith(x: number): Scene3dFrame {
  const world = composeMatrix4([x, 135, 0], [0, 0, 0, 1], [40, 40, 40]);
  return madeScene3d([{ ...box, world }]);
}

test('the stage shows a slide once its models are there, and tells where they are', async () => {
  const slide = document.createElement('section');
  const arrived: boolean[] = [];
  const stage = new Scene3dStage(() => arrived.push(true));
  onTestFinished(() => stage.close());
  stage.look(view);
  stage.show({ frame: frameWith(240), slide, openText: null });
  // show() has already drawn once without the model, and that doesn't count: the callback comes
  // with the drawing after loading.
  await expect.poll(() => arrived.length, { timeout: 10_000 }).toBe(1);
  expect(stage.canvas.hidden).toBe(false);
  expect([stage.canvas.style.left, stage.canvas.style.width]).toEqual(['-12.5%', '125%']);
  const idAt = (x: number) => stage.queries.hitsAt({ x, y: SIZE.height / 2 }, 0).map(({ id }) => id);
  expect([idAt(240), idAt(400)]).toEqual([['box'], []]);

  stage.show({ frame: frameWith(400), slide, openText: null });
  expect([idAt(240), idAt(400)]).toEqual([[], ['box']]);
  const xs = stage.queries.outlineOf('box')!.map(({ x }) => x);
  expect(Math.min(...xs)).toBeGreaterThan(370);
  const [edge, ...holes] = stage.queries.edgesOf('box')!;
  expect([holes.length, edge!.length < 30]).toEqual([0, true]);
  const ends = [Math.min(...edge!.map(({ x }) => x)), Math.max(...edge!.map(({ x }) => x))];
  // The edges come from a mask and the outline from projected corners, so they may differ by less
  // than half a slide pixel.
  expect(ends).toEqual([Math.min(...xs), Math.max(...xs)].map((x) => expect.closeTo(x, 0)));
  stage.show(null);
  expect([stage.canvas.hidden, idAt(400)]).toEqual([true, []]);
});

test('a model that bends is found and outlined where its bones have brought it', async () => {
  const file = boxFile({
    values: {
      bones: { type: 'VEC4', data: new Uint8Array(24 * 4) },
      weights: { type: 'VEC4', data: Array.from({ length: 24 }, () => [1, 0, 0, 0]).flat() },
      times: { data: [0, 1] },
      places: { type: 'VEC3', data: [0, 0, 0, 4, 0, 0] },
    },
    rest: {
      meshes: [
        {
          primitives: [
            {
              attributes: { POSITION: 'corners', NORMAL: 'normals', JOINTS_0: 'bones', WEIGHTS_0: 'weights' },
              indices: 'triangles',
              material: 0,
            },
          ],
        },
      ],
      nodes: [{ mesh: 0, skin: 0 }, { name: 'Bone' }],
      skins: [{ joints: [1] }],
      scenes: [{ nodes: [0, 1] }],
      animations: [
        {
          name: 'Go',
          samplers: [{ input: 'times', output: 'places' }],
          channels: [{ sampler: 0, target: { node: 1, path: 'translation' } }],
        },
      ],
    },
  });
  const world = composeMatrix4([100, 135, 0], [0, 0, 0, 1], [40, 40, 40]);
  const model = madeModel(file, { world });
  const arrived: boolean[] = [];
  const stage = new Scene3dStage(() => arrived.push(true));
  onTestFinished(() => stage.close());
  stage.look(view);
  const slide = document.createElement('section');
  const show = (elapsed: number) => {
    const frame = madeScene3d([{ ...model, pose: { action: 'Go', elapsed } }]);
    stage.show({ frame, slide, openText: null });
    const xs = stage.queries.outlineOf('model')?.map(({ x }) => x) ?? [];
    const isAt = (x: number) => stage.queries.hitsAt({ x, y: 135 }, 0).length > 0;
    return [isAt(100), isAt(260), Math.round(Math.min(...xs) / 10) * 10];
  };
  // Starts the loading; its answer is dropped, as the model may not be there yet.
  show(0);
  await expect.poll(() => arrived.length, { timeout: 10_000 }).toBe(1);
  expect(show(0)).toEqual([true, false, 80]);
  expect(show(1)).toEqual([false, true, 240]);
});

test('how a slide looked the last time stands in until its models are there', async () => {
  const kept = new Map<string, Uint8Array>();
  const store = {
    spaceStill: async (key: string) => kept.get(key) ?? null,
    keepSpaceStill: async (key: string, picture: Uint8Array) => void kept.set(key, picture),
  };
  const frame = frameWith(240);
  // Each visit gets a stage of its own; the pictures in the store are what the two share.
  const visit = () => {
    const stage = new Scene3dStage(() => undefined, store);
    onTestFinished(() => stage.close());
    stage.look(view);
    return stage;
  };
  const first = visit();
  await first.prepare(frame);
  first.show({ frame, slide: document.createElement('section'), openText: null });
  // The picture is taken after the layer has stood unchanged for three seconds, hence the long
  // timeout.
  await expect.poll(() => kept.size, { timeout: 10_000 }).toBe(1);

  let letThrough = (): void => undefined;
  const { fetch } = window;
  // Holds back one request until letThrough() is called, so that the second stage stays without
  // its model for as long as the test looks at the picture.
  vi.spyOn(window, 'fetch').mockImplementationOnce(async (address) => {
    await new Promise<void>((settle) => (letThrough = settle));
    return fetch(address);
  });
  const second = visit();
  // Comes back although the request is held: a kept picture was found, and prepare() doesn't wait
  // for the model then.
  await second.prepare(frame);
  second.show({ frame, slide: document.createElement('section'), openText: null });
  expect([second.still.hidden, second.canvas.hidden]).toEqual([false, true]);
  expect([second.still.width, second.still.height]).toEqual([SIZE.width, SIZE.height]);
  // The picture covers the slide, not the larger region of the view. The box is about 40 pixels
  // wide around x = 240, so 200 is beside it and transparent.
  expect([pixelsOf(second.still)(240, 135)[3], pixelsOf(second.still)(200, 135)[3]]).toEqual([255, 0]);
  letThrough();
  await expect.poll(() => [second.still.hidden, second.canvas.hidden]).toEqual([true, false]);
  vi.restoreAllMocks();
});

test('however many slides were shown, only those around the last one are held', async () => {
  const slides = Array.from({ length: SLIDES }, (_, index) =>
    madeScene3d([madeModel(boxFile(), { id: `model ${index}` })], { lights: [madeLight({ castShadow: true })] }),
  );
  const arrived: boolean[] = [];
  const stage = new Scene3dStage(() => arrived.push(true));
  onTestFinished(() => stage.close());
  // Asking again for the same kind of context gives the one the renderer draws with, so the spies
  // see its calls from here on.
  const gl = stage.canvas.getContext('webgl2')!;
  const held = (['Texture', 'Buffer', 'Program'] as const).map((kind) => {
    const [made, freed] = [vi.spyOn(gl, `create${kind}`), vi.spyOn(gl, `delete${kind}`)];
    return () => made.mock.calls.length - freed.mock.calls.length;
  });
  stage.look({ ...view, pixelRatio: 0.25 });
  const counts: number[][] = [];
  const { signal } = new AbortController();
  for (const [index, frame] of [...slides, ...slides.toReversed()].entries()) {
    // There and back again: with 8 slides, index 7 and index 8 are both place 7, and index 15 is
    // place 0.
    const place = index < SLIDES ? index : 2 * SLIDES - 1 - index;
    await stage.prepare(frame);
    stage.show({ frame, slide: document.createElement('section'), openText: null });
    // show() has queued its sweep as an idle callback too; waiting for a later one gives it the
    // chance to run before the count.
    await new Promise((settle) => requestIdleCallback(settle));
    // Nearest first. Steps past either end find no slide and drop out.
    const near = [1, -1, 2, -2].flatMap((step) => slides[place + step] ?? []);
    expect(await stage.prepareAhead(near, signal)).toBe(true);
    counts.push(held.map((count) => count()));
  }
  // The third count from the end belongs to index 13, which is place 2 like counts[2]: the same
  // slide with the same neighbours, before and after all the others were shown. A fifth more is
  // tolerated.
  for (const [kind, count] of counts.at(-3)!.entries()) expect(count).toBeLessThanOrEqual(1.2 * counts[2]![kind]!);
});

const SLIDES = 8;
