/** What it takes to mend a character. Twice the Action should take no more than twice the time. */
import { filledModel, tinyGlb } from '@velmora/core/media/models/tiny-models';
import { settleActions } from './settle-actions.ts';

const VERTICES = 100_000;
const JOINTS = 24;

/** Its joints all turn, once in a second. */
function movingCharacter(seconds: number): Uint8Array {
  // One key more than the steps, so that both ends have one: 10 seconds give 301 keys, the last at
  // 300 / 30 = 10, which is the max that the accessor states.
  const keys = seconds * 30 + 1;
  const times = Array.from({ length: keys }, (_, key) => key / 30);
  const turns = times.flatMap((time) => {
    // Half the angle, as a quaternion about x wants it: each joint swings 0.6 radians either way.
    // Whole seconds end in the pose they began with.
    const half = 0.3 * Math.sin(2 * Math.PI * time);
    return [Math.sin(half), 0, 0, Math.cos(half)];
  });
  // The joints are nodes 0 to 23, each the child of the one before, so the body with the mesh is
  // node 24, which is JOINTS in the scene's list.
  const joints = Array.from({ length: JOINTS }, (_, joint) => joint);
  const { json, bin } = filledModel(
    {
      corners: { data: Array.from({ length: 3 * VERTICES }, (_, at) => (at % 17) / 10), type: 'VEC3' },
      slots: { data: Uint8Array.from({ length: 4 * VERTICES }, (_, at) => at % JOINTS), type: 'VEC4' },
      shares: { data: Array.from({ length: 4 * VERTICES }, () => 0.25), type: 'VEC4' },
      times: { data: times, min: [0], max: [seconds] },
      turns: { data: turns, type: 'VEC4' },
    },
    {
      scenes: [{ nodes: [0, JOINTS] }],
      nodes: [
        ...joints.map((joint) => ({
          name: `Joint ${joint}`,
          translation: [0, 0.1, 0],
          ...(joint + 1 < JOINTS && { children: [joint + 1] }),
        })),
        { name: 'Body', mesh: 0, skin: 0 },
      ],
      skins: [{ joints }],
      meshes: [{ primitives: [{ attributes: { POSITION: 'corners', JOINTS_0: 'slots', WEIGHTS_0: 'shares' } }] }],
      animations: [
        {
          name: 'Walk',
          samplers: [{ input: 'times', output: 'turns' }],
          channels: joints.map((node) => ({ sampler: 0, target: { node, path: 'rotation' } })),
        },
      ],
    },
  );
  return tinyGlb(json, bin!);
}

/**
 * At 30 samples a second, findLoopWindow searches 10 seconds (300 steps) with a stride of 1, and
 * 60 seconds (1,800 steps) with a first stride of 6.
 */
export const benchmarks = [
  {
    name: 'Models: an Action of a character with 100,000 vertices, looped and stood on the floor',
    sizes: [10, 60],
    unit: 'seconds',
    // The model is built before the work is returned, so the returned function does nothing but
    // settle it. The name it passes has to be that of the animation above.
    prepare(seconds: number) {
      const glb = movingCharacter(seconds);
      return () => settleActions(glb, ['Walk']);
    },
  },
];
