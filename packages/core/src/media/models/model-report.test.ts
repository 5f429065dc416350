/*
 * Builds tiny GLB files in memory and checks the reports read back from them. The models cover the
 * edges of a report: hidden nodes and a moving square, a file without any vertices, and a skeleton
 * whose feet walk. Values are written under names, which accessors and samplers then use in place
 * of indices.
 */
import { expect, test } from 'vitest';
import { glbReport, glbStrides } from './model-report.ts';
import { filledModel, tinyGlb } from './tiny-models.ts';

const samplers = [{ input: 'times', output: 'places' }];
/**
 * The file must hold values called `times` and `places`, which the shared sampler names.
 */
const animated = (name: string, node: number, more: object = {}) => ({
  name,
  samplers,
  channels: [{ sampler: 0, target: { node, path: 'translation' } }],
  ...more,
});

function fileOf(values: Parameters<typeof filledModel>[0], rest: object): Uint8Array {
  const { json, bin } = filledModel(values, rest);
  return tinyGlb(json, bin!);
}

/** A square that sinks for a second, beside a card that is scaled to a line and a bead that is scaled to nothing. */
const square = fileOf(
  {
    corners: { data: [0, 0, 0, 1, 0, 0, 1, 2, 0, 0, 2, 0], type: 'VEC3' },
    times: { data: [0, 1, 2] },
    places: { data: [0, 1, 0, 0, -1, 0, 0, -1, 0.5], type: 'VEC3' },
  },
  {
    extensionsUsed: ['KHR_materials_unlit'],
    scenes: [{ nodes: [0, 1, 2] }],
    nodes: [
      { name: 'Square', mesh: 0, extras: { velmora: { 'cast-shadow': false } } },
      { name: 'Card', mesh: 0, scale: [1, 1, 0] },
      { name: 'Bead', children: [3], scale: [0, 0, 1] },
      { mesh: 0 },
    ],
    meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
    materials: [{ name: 'color:accent' }, { name: 'Wood' }, { name: 'color:accent' }],
    animations: [animated('Sink', 0, { extras: { velmora: { loop: 'repeat' } } })],
  },
);

test('a report tells how large a model is, what is hidden in it and how its Actions move', () => {
  const report = glbReport(square);
  // The bead's child is left out because only the topmost hidden node is listed. The card keeps a
  // width and a height, so just one of its extents is thin and it doesn't count as hidden.
  expect(report).toMatchObject({
    bounds: { min: { x: 0, y: 0, z: 0 }, max: { x: 1, y: 2, z: 0 } },
    height: 2,
    colorRoles: ['accent'],
    nodeCount: 4,
    jointCount: 0,
    extensions: ['KHR_materials_unlit'],
    hiddenAtRest: [{ nodeIndex: 2, name: 'Bead', globalScale: { x: 0, y: 0, z: 1 } }],
    castsNoShadows: [{ nodeIndex: 0, name: 'Square' }],
  });
  // The square starts one unit up, so the top is 2 + 1 = 3. It reaches -1 at second 1 and stays
  // there; the first time counts, and the stay is long enough to be held ground. Without a skin
  // there are no feet, hence null for stride and flights.
  expect(report.actions).toEqual([
    {
      name: 'Sink',
      start: 0,
      end: 2,
      loop: 'repeat',
      bounds: { min: { x: 0, y: -1, z: 0 }, max: { x: 1, y: 3, z: 0.5 } },
      lowest: { y: -1, time: 1 },
      seam: Math.hypot(2, 0.5),
      weights: null,
      stride: null,
      flights: null,
      ground: { lowest: -1 },
    },
  ]);
});

test('a model without vertices has no size', () => {
  // The only key is at 0, so the Action has no length and its step is 0 seconds.
  const file = fileOf(
    { times: { data: [0] }, places: { data: [0, 0, 0], type: 'VEC3' } },
    { scenes: [{ nodes: [0] }], nodes: [{}], animations: [animated('Rest', 0)] },
  );
  const report = glbReport(file);
  expect(report).toMatchObject({ bounds: null, height: 0, hiddenAtRest: [] });
  // Without a box each height is Infinity, which can't count as held, so the ground is null.
  expect(report.actions[0]).toMatchObject({ end: 0, bounds: null, lowest: null, seam: 0, ground: { lowest: null } });
});

test('the feet of a skeleton tell how far its walk goes', () => {
  // Each foot slides back for half of the two seconds, and swings forward through the air in the other half.
  const slide = [0, 0, 0.4, 0, 0, -0.4, 0, 0.3, 0, 0, 0, 0.4];
  const swing = [0, 0, -0.4, 0, 0.3, 0, 0, 0, 0.4, 0, 0, -0.4];
  // `Foot.L.end` also matches the name of a foot but stands below one, so it is dropped. The
  // unskinned mesh only gives the model its height.
  const file = fileOf(
    {
      corners: { data: [0, 0, 0, 0, 1.8, 0, 0.2, 1, 0], type: 'VEC3' },
      slideTimes: { data: [0, 1, 1.5, 2] },
      slide: { data: slide, type: 'VEC3' },
      swingTimes: { data: [0, 0.5, 1, 2] },
      swing: { data: swing, type: 'VEC3' },
    },
    {
      scenes: [{ nodes: [0, 4] }],
      nodes: [
        { name: 'Hips', children: [1, 2] },
        { name: 'Foot.L', children: [3] },
        { name: 'Foot.R' },
        { name: 'Foot.L.end' },
        { mesh: 0 },
      ],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners' } }] }],
      skins: [{ joints: [0, 1, 2, 3] }],
      animations: [
        {
          name: 'Walk',
          samplers: [
            { input: 'slideTimes', output: 'slide' },
            { input: 'swingTimes', output: 'swing' },
          ],
          channels: [1, 2].map((node) => ({ sampler: node - 1, target: { node, path: 'translation' } })),
        },
      ],
    },
  );
  // A foot on the ground goes 0.8 back in one second, which makes 1.6 over the two seconds. It
  // slides towards -z, so forward is +z.
  const stride = { type: 'inPlace', distance: expect.closeTo(1.6, 1), forward: { z: 1 }, certain: true };
  expect(glbStrides(file)).toMatchObject({ height: expect.closeTo(1.8), actions: [{ name: 'Walk', stride }] });
  // One foot is down at every moment, so the list is empty; null would mean a model without feet.
  expect(glbReport(file).actions[0]).toMatchObject({ stride: { type: 'inPlace' }, flights: [] });
});
