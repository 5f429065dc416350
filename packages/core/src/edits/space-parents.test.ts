/*
 * Hangs objects on a small slide's models, takes them off again, and checks that nothing moves
 * meanwhile. A plan from `planReparenting` or `strandedSpaceChildren` changes no record, so
 * `applied` first writes its relations into a new list, and `placeOf` or `placedSpace` then works
 * out where things are before and after. The last two tests expect refusals instead and compare
 * only the `authorMessage` of the error, not its class.
 */
import { expect, test } from 'vitest';
import {
  placedSpace,
  withWorldPlacement,
  worldPlacement,
  type HangingObject,
} from '../animation/space/world-placement.ts';
import { glbRig } from '../media/models/model-rig.ts';
import { filledModel } from '../media/models/tiny-models.ts';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { planReparenting, strandedSpaceChildren, type SpaceRelation } from './space-parents.ts';

const size = { width: 1920, height: 1080 };
const at = (x: number, y: number, z: number) => ({ x, y, z });
const model = (id: string, more: object = {}) =>
  ({ id, type: 'model', file: `${id}.glb`, position: at(100, 50, 0), ...more }) as ObjectRecord;
/**
 * Foot sits half a unit off the model's origin and is doubled, so an inverse taken from the model
 * as a whole would put the hat elsewhere.
 */
const rig = glbRig(
  filledModel({}, { scenes: [{ nodes: [0] }], nodes: [{ name: 'Foot', translation: [0, 0.5, 0], scale: [2, 2, 2] }] }),
);
/**
 * The body's turn and its scale of 2 make a missing inverse show in the hat's place and size. The
 * lamp's scale of 0 leaves a matrix without an inverse, which the `parent.no-size` case needs.
 */
const slide = [
  model('body', { rotation: at(20, 30, 40), scale: at(2, 2, 2) }),
  model('hat', { position: at(300, 200, 10), rotation: at(0, 90, 0) }),
  { id: 'lamp', type: 'light', lightType: 'point', position: at(0, 0, 0), scale: at(0, 0, 0) } as ObjectRecord,
];

function applied(
  objects: readonly ObjectRecord[],
  relations: ReadonlyMap<string, SpaceRelation>,
): readonly ObjectRecord[] {
  // Objects without a relation pass through as they are. The spread keeps an earlier `parentNode`
  // when the relation has none, so it suits objects that hung on no node before.
  return objects.map((object) => {
    const relation = relations.get(object.id);
    if (!relation) return object;
    if (relation.parent === null) return withWorldPlacement(object as HangingObject, relation.placement);
    return { ...object, ...relation } as ObjectRecord;
  });
}
const placeOf = (objects: readonly ObjectRecord[], id: string) => {
  const { position, scale } = worldPlacement(
    placedSpace(objects, { size }),
    objects.find((each) => each.id === id) as HangingObject,
  );
  // Three numbers of position, then three of scale; rotation isn't compared.
  return [...Object.values(position), ...Object.values(scale!)];
};
/**
 * Four digits let each number be off by less than 0.00005, room for the rounding of inverted and
 * multiplied matrices.
 */
const near = (numbers: readonly number[]) => numbers.map((number) => expect.closeTo(number, 4));

test('an object stays in its place while it is hung on another, taken off, and left behind', () => {
  const hung = applied(slide, planReparenting(slide, { ids: ['hat'], parent: 'body' }, { size }));
  expect(placeOf(hung, 'hat')).toEqual(near(placeOf(slide, 'hat')));
  const moved = hung.map((object) =>
    object.id === 'body' ? ({ ...object, position: at(0, 0, 0) } as ObjectRecord) : object,
  );
  // Proves that the hat really hangs: had the plan done nothing, the check before this one would
  // pass as well.
  expect(placeOf(moved, 'hat')).not.toEqual(near(placeOf(slide, 'hat')));

  const freed = applied(moved, planReparenting(moved, { ids: ['hat'], parent: null }, { size }));
  expect(placeOf(freed, 'hat')).toEqual(near(placeOf(moved, 'hat')));
  // The hat still names the body as its parent here, so its place has to come from `moved`, where
  // the body still exists.
  const left = moved.filter(({ id }) => id !== 'body');
  expect(placeOf(applied(left, strandedSpaceChildren(moved, left, { size })), 'hat')).toEqual(
    near(placeOf(moved, 'hat')),
  );
});

test('an object stays in its place on a node of a model, and a camera on what it follows', () => {
  const context = { size, modelRig: () => rig };
  const hung = applied(slide, planReparenting(slide, { ids: ['hat'], parent: 'body', node: 'Foot' }, context));
  const space = placedSpace(hung, context);
  const { position } = worldPlacement(space, hung.find(({ id }) => id === 'hat') as HangingObject);
  expect(Object.values(position)).toEqual(near([300, 200, 10]));

  const follow = { id: 'f', type: 'position', target: 'hat', axes: ['x'], relativeToTarget: true, strength: 1 };
  const camera = { id: 'camera', type: 'camera', parent: 'body', constraints: [follow] } as unknown as ObjectRecord;
  const filmed = [...slide, camera];
  // Entries 12 to 14 of the matrix are its translation.
  const cameraAt = (objects: readonly ObjectRecord[]) =>
    placedSpace(objects, context).placed.final('camera')!.slice(12, 15);
  const freed = applied(filmed, planReparenting(filmed, { ids: ['camera'], parent: null }, context));
  expect(cameraAt(freed)).toEqual(near(cameraAt(filmed)));
});

test('a model can’t carry what it aims at, and one whose file is on its way carries nothing', () => {
  const aim = { id: 'look', type: 'aim', target: 'hat', axis: 'z', strength: 1 };
  const aiming = [model('body', { constraints: [aim] }), slide[1]!];
  // Returns a function, since `toThrow` has to make the call itself.
  const hang = (context: object) => () =>
    planReparenting(aiming, { ids: ['hat'], parent: 'body' }, { size, ...context });
  const refusal = (code: string, values: object) => expect.objectContaining({ authorMessage: { code, values } });
  expect(hang({})).toThrow(refusal('parent.aim', { id: 'hat', parent: 'body', model: 'body' }));
  // Both models are on their way, and the first in the list is named. This is checked before any
  // aim, so the same hanging now gives another code.
  expect(hang({ isArriving: () => true })).toThrow(refusal('parent.model-arriving', { id: 'body' }));
});

// The order of the checks decides the code: a node on the lamp is refused for its type before its
// size matters. For the cycle, the walk starts at `child`, goes up to `body`, and finds it among
// the moving ids.
test.each([
  [
    { ids: ['hat'], parent: 'gone' },
    { code: 'parent.invalid-target', values: { id: 'gone' } },
  ],
  [{ ids: ['hat'], parent: 'lamp', node: 'Head' }, { code: 'parent.nodes-need-model' }],
  [
    { ids: ['hat'], parent: 'body', node: 'Head' },
    { code: 'parent.node-missing', values: { id: 'body', node: 'Head' } },
  ],
  [
    { ids: ['hat'], parent: 'lamp' },
    { code: 'parent.no-size', values: { parent: 'lamp' } },
  ],
  [
    { ids: ['body'], parent: 'child' },
    { code: 'parent.cycle', values: { id: 'body', parent: 'child' } },
  ],
])('%j is refused', (destination, authorMessage) => {
  const objects = [...slide, model('child', { parent: 'body' })];
  const context = { size, modelRig: () => rig };
  expect(() => planReparenting(objects, destination, context)).toThrow(expect.objectContaining({ authorMessage }));
});
