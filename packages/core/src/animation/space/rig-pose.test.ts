/*
 * Checks how stacked Actions become translations of nodes, and how a pose is cut down to the
 * layers and time that still matter. The tests share one small rig, and the places they expect
 * follow from its keys. No world matrix is passed, so aims play no part here.
 */
import { expect, test } from 'vitest';
import { glbRig } from '../../media/models/model-rig.ts';
import { filledModel } from '../../media/models/tiny-models.ts';
import type { ActionPose } from '../../scene/node-types.ts';
import { rigPose, settledPose } from './rig-pose.ts';

const move = (output: string, node = 0, path = 'translation') => ({
  samplers: [{ input: 'times', output }],
  channels: [{ sampler: 0, target: { node, path } }],
});

/**
 * Walk takes node 0 along x from 0 to 8 in four seconds, two units each second, while Sway and
 * Wave hold z at 4 on both keys. Node 2 stands above node 0, and its doubled scale matters once a
 * height is carried into the space of its child.
 */
const rig = glbRig(
  filledModel(
    {
      times: { data: [0, 4] },
      along: { data: [0, 0, 0, 8, 0, 0], type: 'VEC3' },
      aside: { data: [0, 0, 4, 0, 0, 4], type: 'VEC3' },
    },
    {
      scenes: [{ nodes: [2] }],
      nodes: [{ children: [1] }, {}, { children: [0], scale: [2, 2, 2] }],
      animations: [
        { name: 'Walk', ...move('along') },
        { name: 'Sway', ...move('aside') },
        { name: 'Wave', ...move('aside', 1) },
      ],
    },
  ),
);

const placeOf = (pose?: ActionPose, node = 0) => rigPose(rig, pose).nodes.get(node)!.translation;

// In the last case a period of 9 seconds fits round(9 / 4) = 2 plays, so 4.5 seconds of waiting
// make one play. The other 8 seconds make two, and three whole plays lead back to x = 0.
test.each<[string, ActionPose, number]>([
  ['an Action', { action: 'Walk', elapsed: 1 }, 2],
  ['one that has ended', { action: 'Walk', elapsed: 9 }, 8],
  ['one that repeats', { action: 'Walk', elapsed: 9, loop: 'repeat' }, 2],
  ['one that the model lacks', { action: 'Fly', elapsed: 1 }, 0],
  ['a part of one', { action: 'Walk', elapsed: 1, clipTrim: { start: 1, end: 3 } }, 4],
  ['a part that has ended', { action: 'Walk', elapsed: 3, clipTrim: { start: 1, end: 3 } }, 6],
  ['steps that follow the way', { action: 'Walk', cycles: 2.5 }, 4],
  ['one that is blending in', { action: 'Walk', elapsed: 4, blend: 0.5 }, 4],
  [
    'one that fits the loop of a wait',
    { action: 'Walk', elapsed: 12.5, loop: 'repeat', rest: { seconds: 4.5, period: 9 } },
    0,
  ],
])('a model is posed by %s', (_name, pose, x) => {
  expect(placeOf(pose)![0]).toBeCloseTo(x, 5);
});

test('a clip can play higher than its file has it, as high as it has blended in', () => {
  const raised = { action: 'Walk', elapsed: 0, clipOffset: { y: 3 } };
  expect(placeOf(raised)).toEqual([0, 1.5, 0]); // the node above doubles it
  // Sway has no offset, so at half blend it draws the height of 3 down to 1.5, which the node
  // above turns into 0.75.
  const back: ActionPose = { action: 'Sway', elapsed: 0, blend: 0.5, under: raised };
  expect(placeOf(back)).toEqual([0, 0.75, 2]);
});

test('what no longer shows is left out of a pose, and an unchanged pose stays the same record', () => {
  const under: ActionPose = { action: 'Walk', elapsed: 2 };
  // Wave moves node 1 and Walk node 0, so neither hides the other; Sway hides Walk because it
  // fully covers the same translation.
  const kept: ActionPose = { action: 'Wave', elapsed: 1, under };
  expect(settledPose(kept, rig.actions)).toBe(kept);
  expect(settledPose({ action: 'Sway', elapsed: 1, under }, rig.actions)).toEqual({ action: 'Sway', elapsed: 1 });
  expect(settledPose({ action: 'Fly', elapsed: 1, under }, rig.actions)).toBe(under);
  expect(settledPose({ action: 'Fly' }, rig.actions)).toBeUndefined();

  const long: ActionPose = { action: 'Walk', elapsed: 5 };
  expect(settledPose(long, rig.actions)).toEqual({ action: 'Walk', elapsed: 4 });
  expect(settledPose({ ...long, clipTrim: { start: 1, end: 3 } }, rig.actions)).toMatchObject({ elapsed: 2 });
  // A repeating clip keeps time past its end, since its place is found from the remainder.
  expect(settledPose({ ...long, loop: 'repeat' }, rig.actions)).toMatchObject({ elapsed: 5 });
});
