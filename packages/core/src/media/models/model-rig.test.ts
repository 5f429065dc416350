/*
 * Builds one small model in memory, has `glbRig` derive a rig from it, and compares the result
 * with hand-worked values. The rig is then passed to `rigAction` and `rigNode`, which look things
 * up by name. Repeated, absent and awkward names, a partly filled weight list and a channel
 * without a node cover the edge cases.
 */
import { expect, test } from 'vitest';
import { glbRig, rigAction, rigNode } from './model-rig.ts';
import { filledModel } from './tiny-models.ts';

test('a rig knows the nodes of a model, what its Actions move and how that is at rest', () => {
  const model = filledModel(
    {
      times: { data: [0, 1.5] },
      places: { data: [0, 0, 0, 1, 1, 1], type: 'VEC3' },
      shapes: { data: Int8Array.of(0, 0, 127, 64), normalized: true },
      corners: { data: [0, 0, 0, 2, 2, 2], type: 'VEC3', min: [0, 0, 0], max: [2, 2, 2] },
    },
    {
      scenes: [{ nodes: [0] }],
      nodes: [
        { name: 'Body', children: [2, 1], matrix: [2, 0, 0, 0, 0, 2, 0, 0, 0, 0, 2, 0, 0.1, 5, 6, 1] },
        { name: 'Body', mesh: 0, weights: [0.5] },
        {},
      ],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners' }, targets: [{}, {}] }] }],
      animations: [
        {
          name: '__proto__',
          extras: { velmora: { loop: 'repeat' } },
          samplers: [
            { input: 'times', output: 'places', interpolation: 'linear' },
            { input: 'times', output: 'shapes', interpolation: 'STEP' },
          ],
          channels: [
            { sampler: 0, target: { node: 0, path: 'translation' } },
            { sampler: 1, target: { node: 1, path: 'weights' } },
            { sampler: 1, target: { path: 'weights' } },
          ],
        },
      ],
    },
  );
  // The order is 0, 2, 1 because node 0 lists its children as [2, 1]. Node 1 gives one weight for
  // two morph targets, so its rest is filled up to [0.5, 0]. Rest values are rounded to 32-bit
  // floats, while `local` keeps 0.1 as it is.
  const rig = glbRig(model);
  expect(rig).toMatchObject({ names: ['Body', 'Body 2', 'Node 3'], parents: [-1, 0, 0], order: [0, 2, 1] });
  expect(rig.local[0]).toMatchObject({ translation: [0.1, 5, 6], scale: [2, 2, 2] });
  expect(rig.rest).toEqual([{ translation: [Math.fround(0.1), 5, 6] }, { weights: [0.5, 0] }, null]);
  expect(rig.boxes[1]).toEqual([
    [0, 0, 0],
    [2, 2, 2],
  ]);
  // On a plain object this name would reach the prototype, so it must be stored and read as an own
  // entry.
  const action = rigAction(rig, '__proto__')!;
  expect(action).toMatchObject({ duration: 1.5, loop: true });
  expect(action.channels.map(({ interpolation, width }) => [interpolation, width])).toEqual([
    ['LINEAR', 3],
    ['STEP', 2],
  ]);
  expect(action.channels[1]!.output).toEqual(Float32Array.of(0, 0, 1, 64 / 127));
  expect([rigNode(rig, 'Body 2'), rigNode(rig, 'Head')]).toEqual([1, undefined]);
});
