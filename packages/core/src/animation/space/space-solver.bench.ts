/*
 * Measures two kinds of work in 3D space: placing a chain of models with aims, and posing one rig
 * under two layered Actions. Each `prepare` builds its input for a given size and returns a
 * function that does one round of the work. The models of the chain have no file, so no rig takes
 * part there.
 */
import { glbRig } from '../../media/models/model-rig.ts';
import { filledModel } from '../../media/models/tiny-models.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { ActionPose } from '../../scene/node-types.ts';
import { placeSpaceWithCamera } from './placed-camera.ts';
import { spacePlacing } from './placing-records.ts';
import { rigPose } from './rig-pose.ts';

const size = { width: 1920, height: 1080 };
const position = { x: 0, y: 0, z: 0 };

/** A chain of bones that all turn for ten seconds, with a key for each frame. */
function bones(count: number) {
  // The last of the 300 keys lies at 299 / 30, just under ten seconds. Each holds the identity
  // rotation, so channels are sampled in full though no bone changes its direction.
  const times = Array.from({ length: 300 }, (_, key) => key / 30);
  return glbRig(
    filledModel(
      { times: { data: times }, turns: { data: times.flatMap(() => [0, 0, 0, 1]), type: 'VEC4' } },
      {
        scenes: [{ nodes: [0] }],
        nodes: Array.from({ length: count }, (_, node) =>
          node + 1 < count ? { children: [node + 1] } : { name: 'Head' },
        ),
        animations: [
          {
            name: 'Turn',
            samplers: [{ input: 'times', output: 'turns' }],
            channels: Array.from({ length: count }, (_, node) => ({ sampler: 0, target: { node, path: 'rotation' } })),
          },
        ],
      },
    ),
  );
}

export const benchmarks = [
  {
    name: '3D space: a chain of models that aim at each other',
    sizes: [100, 1000],
    unit: 'models',
    // Each model hangs on the one before it and aims at the one with half its index, m5 at m2.
    // With parents and constraints present, `stepsInOrder` can't take its shortcut and has to ask
    // for a solving order.
    prepare(count: number) {
      const objects = Array.from({ length: count }, (_, index) => ({
        id: `m${index}`,
        type: 'model',
        position,
        ...(index > 0 && { parent: `m${index - 1}` }),
        constraints: [{ id: 'look', type: 'aim', target: `m${Math.floor(index / 2)}`, axis: 'z', strength: 1 }],
      })) as unknown as ObjectRecord[];
      return () => placeSpaceWithCamera(spacePlacing(objects).placing, size, resolveSlideCamera(size)).placed.issues;
    },
  },
  {
    name: '3D space: a model posed by two Actions',
    sizes: [50, 500],
    unit: 'bones',
    prepare(count: number) {
      const rig = bones(count);
      let frame = 0;
      return () => {
        // Time moves on by a thirtieth of a second per call and wraps after 300 calls. The upper
        // layer is at half blend, so its channels are mixed with what the lower one has set.
        const elapsed = (frame++ % 300) / 30;
        const pose: ActionPose = { action: 'Turn', elapsed, blend: 0.5, under: { action: 'Turn', elapsed } };
        return rigPose(rig, pose);
      };
    },
  },
];
