/*
 * Checks how poses of groups reach the records inside them, and how drawn places are taken back
 * into what is stored. The first tests apply a pose by hand, to points, framed shapes, lines and
 * lists. The last one gets its poses from the parent inverses in the records, through
 * `restPlacement`. Several checks use `toBe`, because the same record or list must come back when
 * nothing changes.
 */
import { expect, test } from 'vitest';
import type { GroupObject, LineObject, ObjectRecord, ShapeObject } from '../records/object-record.ts';
import { resolveCanvasObjects } from './canvas-objects.ts';
import {
  inputGroupFrame,
  inversesTakenBack,
  posedRecord,
  posedThrough,
  posedTransform,
  restPlacement,
} from './group-poses.ts';
import { chainedPose, groupTransformPoint, inverseAcross, invertedPose, parentInversePose } from './poses.ts';

const pose = { center: { x: 100, y: 100 }, x: 10, y: 0, angle: 90, k: 2 };
const box: ShapeObject = {
  id: 'box',
  type: 'shape',
  shapeType: 'rectangle',
  parent: 'group',
  frame: { x: 100, y: 100, width: 40, height: 20 },
};
const group: GroupObject = { id: 'group', type: 'group' };

test('undoes poses, alone and in a chain', () => {
  const point = { x: 7, y: -3 };
  const chain = [pose, { ...pose, angle: 33, k: 0.3 }];
  // Applied one by one, in the order of the list: `chainedPose` has to give the same point in one
  // step.
  const there = chain.reduce((at, each) => groupTransformPoint(each, at), point);
  expect(groupTransformPoint(chainedPose(chain), point).x).toBeCloseTo(there.x);
  const back = groupTransformPoint(invertedPose(chainedPose(chain)), there);
  expect(back.x).toBeCloseTo(point.x);
  expect(back.y).toBeCloseTo(point.y);
  // Objects that leave their group keep their place by the pose that the group gave them.
  const inverse = parentInversePose(inverseAcross(chain));
  expect(groupTransformPoint(inverse, point).y).toBeCloseTo(there.y);
});

test('poses what is in a group, whatever it turns about', () => {
  const cornered: ShapeObject = { ...box, anchorPoint: { x: 0, y: 0 }, rotation: 20 };
  const drawn = (record: ObjectRecord) => resolveCanvasObjects([record])[0] as ShapeObject;
  for (const record of [box, cornered]) {
    const posed = posedRecord(record, pose) as ShapeObject;
    const center = ({ frame }: ShapeObject) => ({ x: frame.x + frame.width / 2, y: frame.y + frame.height / 2 });
    // Without its parent the record can be resolved alone, as the group isn't in that list.
    const expected = groupTransformPoint(pose, center(drawn({ ...record, parent: undefined as never })));
    const is = center(drawn({ ...posed, parent: undefined as never }));
    expect(is.x).toBeCloseTo(expected.x);
    expect(is.y).toBeCloseTo(expected.y);
    expect(posed).toMatchObject({ rotation: (record.rotation ?? 0) + 90, scale: { x: 2, y: 2 } });
    // A copy of the pose has equal numbers, and the memo goes by those and not by the pose object.
    expect(posedRecord(record, { ...pose })).toBe(posed);
  }
  expect(posedRecord(box, { ...pose, x: 0, angle: 0, k: 1 })).toBe(box);
});

test('scales the stroke of a line, also one that it does not set', () => {
  const line: LineObject = {
    id: 'line',
    type: 'line',
    connection: 'curved',
    start: { x: 100, y: 100 },
    end: { object: 'box', side: 'auto' },
  };
  // The unset stroke is fitted to 2 at a default scale of 0.5, then doubled by the pose. The
  // attached end stays, since it follows its object.
  expect(posedRecord(line, pose, 0.5)).toMatchObject({
    start: { x: 110, y: 100 },
    end: line.end,
    bend: 0.2,
    strokeWeight: 4,
  });
});

test('leaves a list alone that no pose reaches', () => {
  const records = [box];
  const empty = { ...pose, id: 'group', members: new Set<string>() };
  expect(posedThrough(records, [empty], posedRecord)).toBe(records);
  // One member in the records is enough for a new list; `gone` isn't among them and is passed
  // over.
  expect(posedThrough(records, [{ ...empty, members: new Set(['box', 'gone']) }], posedRecord)).not.toBe(records);
});

test('places objects by their parent inverses, and takes changes back', () => {
  const moved: ShapeObject = { ...box, parentInverse: { x: 50, y: 0, rotation: 0, scale: 1 } };
  const placement = restPlacement([group, moved]);
  expect(placement.placed('box')).toMatchObject({ frame: { x: 150, y: 100 } });
  expect(placement.placed('box')).not.toHaveProperty('parentInverse');
  expect(inputGroupFrame([group, moved], 'group')).toMatchObject({ x: 150, width: 40 });
  // Taken back by the shift of 50. The vector below has no place, so only turning and scaling
  // could change it.
  expect(placement.point('box', { x: 150, y: 0 }, true)).toEqual({ x: 100, y: 0 });
  expect(placement.vector('box', { x: 5, y: 0 })).toEqual({ x: 5, y: 0 });

  const whole = { ...group, parentInverse: { x: 0, y: 500, rotation: 90, scale: 2 } };
  const objects = [whole, moved];
  expect(inputGroupFrame(objects, 'group')).toMatchObject({ x: 150, y: 100, width: 40 }); // before its own pose
  const chain = restPlacement(objects).chain('box');
  // The deeper inverse applies first: the box's own, then that of the group around it.
  expect(chain.map(({ id }) => id)).toEqual(['box', 'group']);

  const change = { objectId: 'box', frame: { x: 1, y: 2, width: 30 }, rotation: 15 };
  const taken = inversesTakenBack(change, chain, 10);
  // 15 - 90 = -75. The width stays 30 although the group scales by 2, as only the corner is
  // carried.
  expect(taken).toMatchObject({ rotation: -75, frame: { width: 30 } });
  expect(taken.frame).not.toHaveProperty('height');
  // Exact equality holds because places and rotations are rounded to millionths. The 10 stands for
  // the missing height both ways, or the centers would differ.
  expect(posedTransform(taken, chain, false, 10)).toEqual(change);
});
