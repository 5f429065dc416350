/*
 * Checks where objects of a 3D space end up once parents, aims and the camera's constraints are
 * solved, and which issues are told when they can't be. Most tests describe plain objects with the
 * small builders below and pass them to `solved`, which makes placing records, resolves the camera
 * and places both together. The results are then read from the final matrices or from the list of
 * issues. The last test stands apart and asks only which objects belong to the 3D layer.
 */
import { expect, test } from 'vitest';
import type { ModelRig } from '../../media/models/model-rig.ts';
import { glbRig } from '../../media/models/model-rig.ts';
import { filledModel } from '../../media/models/tiny-models.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import type { CameraObject, ObjectRecord } from '../../objects/records/object-record.ts';
import { scene3dObjects } from './layer-members.ts';
import { placedCamera, placeSpaceWithCamera } from './placed-camera.ts';
import { spacePlacing } from './placing-records.ts';
import type { SpringPlaces } from './space-solver.ts';

const size = { width: 1920, height: 1080 };
const at = (x: number, y = 0, z = 0) => ({ position: { x, y, z } });

/** A body with a head one meter above it, which is a hundred units on a slide. */
const rig: ModelRig = glbRig(
  filledModel(
    {},
    {
      scenes: [{ nodes: [0] }],
      nodes: [
        { name: 'Body', children: [1] },
        { name: 'Head', translation: [0, 1, 0] },
      ],
    },
  ),
);
/**
 * The file name matters: without one, `modelFile` gives nothing, the rig is never looked up, and
 * nodes such as Head can't be found. Whatever is in `more` comes last and replaces the place at
 * zero.
 */
const model = (id: string, more: object = {}) => ({ id, type: 'model', file: `${id}.glb`, ...at(0), ...more });
/**
 * A model with several aims needs a different id for each, because `placingOrder` finds an aim
 * that was given up by its constraint id.
 */
const aim = (target: string, more: object = {}) => ({
  id: 'look',
  type: 'aim',
  target,
  axis: 'z',
  strength: 1,
  ...more,
});
/**
 * The constraint takes the id of its target, and the spring places handed to `solved` are keyed by
 * that same id, as with `car` below.
 */
const follow = (target: string, more: object = {}) => {
  return { id: target, type: 'position', target, axes: ['x', 'y', 'z'], relativeToTarget: true, strength: 1, ...more };
};

/**
 * Every model gets the same rig, whatever its file. Rounding to a millionth keeps the noise of
 * matrix products out of exact comparisons.
 */
function solved(objects: readonly object[], constraints: readonly object[] = [], springs?: SpringPlaces) {
  const record = { id: 'camera', type: 'camera', constraints } as unknown as CameraObject;
  const { placing } = spacePlacing(objects as ObjectRecord[], { rig: () => rig });
  const camera = resolveSlideCamera(size, record);
  const placing3d = placeSpaceWithCamera(placing, size, camera, { record, springs });
  const { placed } = placing3d;
  // Matrices are stored column by column, so entries 12 to 14 hold the place.
  const placeOf = (id: string) =>
    placed
      .final(id)!
      .slice(12, 15)
      .map((part) => Math.round(part * 1e6) / 1e6);
  // Entries 8 to 10 are the model's own z axis, the one that `aim` points by default. Adding 0
  // turns a negative zero into a plain one, which `toEqual` would otherwise tell apart.
  const facing = (id: string) =>
    placed
      .final(id)!
      .slice(8, 11)
      .map((part) => Math.round(part * 1e6) / 1e6 + 0);
  return { ...placing3d, placeOf, facing, drawn: placedCamera(size, camera, placing3d), own: camera };
}

test('objects hang on others, or on a node of a model', () => {
  // Hat and bag come before the man they hang on, so the order of the list can't be the order of
  // placing. The head is 100 units up and the hat 5 more, doubled by the man's scale to 210; the
  // bag lands at 100 + 2 * 7 = 114.
  const { placeOf, placed } = solved([
    { id: 'hat', type: 'light', lightType: 'point', parent: 'man', parentNode: 'Head', ...at(0, 5) },
    { id: 'bag', type: 'shadow-catcher', width: 10, height: 10, parent: 'man', ...at(7) },
    model('man', { ...at(100), scale: { x: 2, y: 2, z: 2 } }),
  ]);
  expect([placeOf('hat'), placeOf('bag')]).toEqual([
    [100, 210, 0],
    [114, 0, 0],
  ]);
  expect(placed.parentOf('hat')).toBe('man');
  expect(placed.issues).toEqual([]);
});

test('a model turns toward what it aims at and stays upright; a node of it can do so alone', () => {
  const lamp = { id: 'lamp', type: 'light', lightType: 'point', ...at(-100, 0, 0) };
  expect(solved([model('man', { constraints: [aim('lamp')] }), lamp]).facing('man')).toEqual([-1, 0, 0]);
  // The lamp is a quarter turn away from the z axis, so half strength stops at 45 degrees, between
  // -x and z.
  const half = solved([model('man', { constraints: [aim('lamp', { strength: 0.5 })] }), lamp]).facing('man');
  expect(half).toEqual([-Math.SQRT1_2, 0, Math.SQRT1_2].map((part) => expect.closeTo(part)));
  // A target straight behind asks for half a turn, which many axes could give. Only a turn about
  // the upright axis leaves the model's y axis, entries 4 to 6, pointing up.
  const behind = solved([model('man', { constraints: [aim('lamp')] }), { ...lamp, ...at(0, 0, -50) }]);
  expect(behind.placed.final('man')!.slice(4, 7)).toEqual([0, 1, 0].map((part) => expect.closeTo(part)));

  // An aim of a node leaves the matrix of the model alone. It is handed on through `nodeAims` with
  // the index of the node and the target's place, ready for `rigPose`.
  const { placed, facing } = solved([model('man', { constraints: [aim('lamp', { node: 'Head' })] }), lamp]);
  expect(facing('man')).toEqual([0, 0, 1]);
  expect(placed.nodeAims('man')).toEqual([{ node: 1, axis: 'z', strength: 1, target: { x: -100, y: 0, z: 0 } }]);
  expect(placed.node('man', 'Head')!.slice(12, 15)).toEqual([0, 100, 0].map((part) => expect.closeTo(part)));
});

test('the camera keeps its distance to what it follows, goes there, or trails on a spring', () => {
  const car = model('car', at(1160, 540, 100));
  // The car is 200 right of the slide's middle and 100 in front of it, and the camera moves by
  // just that much. At half strength on x alone, 960 becomes 1060.
  expect(solved([car], [follow('car')]).camera).toEqual({ x: 1160, y: 540, z: expect.closeTo(2766.67, 1) });
  expect(solved([car], [follow('car', { axes: ['x'], strength: 0.5 })]).camera).toMatchObject({ x: 1060, y: 540 });
  expect(solved([car], [follow('car', { relativeToTarget: false })]).camera).toEqual({ x: 1160, y: 540, z: 100 });
  // The spring still rests in the middle of the slide, so the camera hasn't moved and its own
  // record comes back, while `targets` already names the car's real place.
  const trailing = solved([car], [follow('car')], { car: { at: { x: 960, y: 540, z: 0 } } });
  expect(trailing.camera.x).toBe(960);
  expect(trailing.targets).toEqual([{ x: 1160, y: 540, z: 100 }]);
  expect(trailing.drawn).toBe(trailing.own);
});

const codes = (objects: readonly object[], constraints?: readonly object[]) =>
  solved(objects, constraints).placed.issues.map(({ code, objectId }) => `${objectId}: ${code}`);

test('what leads round in a circle or to nothing is told, and the rest stands', () => {
  // Each model hangs on the next and the last on the first, so all three lose their parent and
  // each gets its own issue.
  const ring = ['a', 'b', 'c'].map((id, index) => model(id, { parent: ['b', 'c', 'a'][index], ...at(index) }));
  expect(codes(ring)).toEqual(['a: 3d-parent-cycle', 'b: 3d-parent-cycle', 'c: 3d-parent-cycle']);
  // A shape gets no placing record, so as a parent it counts as absent.
  expect(codes([model('a', { parent: 'b' }), { id: 'b', type: 'shape' }])).toEqual(['a: 3d-parent']);

  // The hand is carried by the man's turn, and that turn would depend on where the hand is. The
  // aim is given up, while the parent stays.
  const [man, hand] = [model('man', { constraints: [aim('hand')] }), model('hand', { parent: 'man', ...at(50) })];
  expect(solved([man, hand]).placed.aimsGivenUp).toEqual([{ objectId: 'man', constraintId: 'look' }]);
  expect(codes([man, hand])).toEqual(['man: aim-cycle']);
  // Aiming at each other is no circle, because an aim needs only the target's origin, and both
  // origins are known before either model turns.
  const eachOther = [model('a', { constraints: [aim('b')] }), model('b', { ...at(9), constraints: [aim('a')] })];
  expect(codes(eachOther)).toEqual([]);
  // The head moves with the turn of its own model, so this aim does wait for itself.
  const ownHead = model('man', { constraints: [aim('man', { targetNode: 'Head' })] });
  expect(codes([ownHead])).toEqual(['man: aim-cycle']);

  const lost = [aim('gone'), aim('camera', { id: 'eye', node: 'Eye' }), aim('man', { id: 'arm', targetNode: 'Arm' })];
  expect(codes([model('man', { constraints: lost })])).toEqual([
    'man: aim-target',
    'man: aim-node',
    'man: aim-target-node',
  ]);
  const camera = [follow('gone'), follow('man', { targetNode: 'Arm' })];
  expect(codes([model('man')], camera)).toEqual(['camera: position-target', 'camera: position-target-node']);
  expect(codes([model('man'), model('hat', { parent: 'man', parentNode: 'Arm' })])).toEqual(['hat: parent-node']);
});

test('a long chain and numbers beyond all measure still give places', () => {
  // One unit per link adds up to 20,000. The list is reversed so that children come before
  // parents, and a chain this long would strain any solver that called itself once per parent.
  const chain = Array.from({ length: 20_000 }, (_, index) => {
    return model(`m${index}`, { ...at(1), ...(index > 0 && { parent: `m${index - 1}` }) });
  });
  expect(solved(chain.toReversed()).placeOf('m19999')).toEqual([20_000, 0, 0]);

  // Two such scales multiplied give 1e400, beyond what a number can hold, yet no entry of a final
  // matrix may become infinite or NaN.
  const huge = { x: 1e200, y: 1e200, z: 1e200 };
  const grown = ['a', 'b', 'c'].map((id, index) =>
    model(id, { scale: huge, ...(index > 0 && { parent: 'abc'[index - 1] }) }),
  );
  const { placed } = solved(grown);
  expect(['a', 'b', 'c'].flatMap((id) => placed.final(id)!).every(Number.isFinite)).toBe(true);
});

test('the 3D layer holds what is drawn in it, its lights and camera, and what its models aim at', () => {
  const objects = [
    model('man', { constraints: [aim('box')] }),
    { id: 'box', type: 'shape' },
    { id: 'lamp', type: 'light' },
    { id: 'camera', type: 'camera' },
  ] as unknown as ObjectRecord[];
  const nodes = [{ id: 'man', type: 'model' }] as never;
  // Only the man is among the drawn nodes. The box, though a shape, is held because he aims at it.
  expect(scene3dObjects({ nodes, lights: [] }, { objects }, () => true)).toEqual(['box', 'camera', 'lamp', 'man']);
  expect(scene3dObjects({ nodes, lights: [] }, { objects }, () => false)).toEqual([]);
});
