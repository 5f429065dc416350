/*
 * Follows animated values through changes to their objects: a new slide size, a move or resize,
 * and a turned group that takes its members along. Single values go through
 * `transformAnimationValue`, whole animations through `transformedAnimation`, which must hand back
 * the same objects where nothing changed. `animationMoves` works out the shift that each object's
 * values need.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../objects/records/object-record.ts';
import { animationMoves, transformAnimationValue, transformedAnimation } from './animation-values.ts';
import { fitTransform } from './slide-size.ts';

const frame = { x: 0, y: 0, width: 100, height: 100 };
const shape: ObjectRecord = { id: 'a', type: 'shape', shapeType: 'star', frame };
/**
 * The factor is 1080 / 1920 = 0.5625, and the height left over is shared out above and below:
 * (1080 − 607.5) / 2 = 236.25.
 */
const fit = fitTransform({ width: 1920, height: 1080 }, { width: 1080, height: 1080 });

// A place takes the factor and the offset, so y 100 becomes 56.25 + 236.25 = 292.5. A translation
// is a distance and takes the factor alone; progress is no length and stays.
test.each([
  ['frame.x', 100, 56.25],
  ['frame.y', 100, 292.5],
  ['frame.width', 320, 180],
  ['frame.width', 0, 0],
  ['frame.position', { x: 100, y: 100 }, { x: 56.25, y: 292.5 }],
  ['translation', { x: 100, y: 100 }, { x: 56.25, y: 56.25 }],
  ['strokeWeight', 16, 9],
  ['wipe.feather', 16, 9],
  ['wipe.progress', 0.5, 0.5],
  ['strokeWeight', null, null],
])('%s of %j on another slide size is %j', (parameter, value, scaled) => {
  expect(transformAnimationValue({ parameter }, value, shape, { scale: { fit } })).toEqual(scaled);
});

test('what moves with its object is its place, not its turns', () => {
  // `sized` multiplies the width, 3 × 2 = 6, while `translate` is added to x, 1 + 10 = 11.
  const change = { translate: { x: 10, y: 5 }, sized: { width: 2 } };
  const moved = (parameter: string, value: number) => transformAnimationValue({ parameter }, value, shape, change);
  expect([moved('frame.x', 1), moved('frame.width', 3), moved('rotation', 4), moved('translation.x', 5)]).toEqual([
    11, 6, 4, 5,
  ]);
});

test('an animation that nothing changes in stays the same', () => {
  const target = { objectId: 'a', parameter: 'frame.x' };
  const still = { id: 'one', minDuration: 0, curves: [] };
  const keyframe = { id: 'k', time: 1, value: 2, interrupted: { value: 3, end: 2 } };
  const animation = { steps: [still, { id: 'two', minDuration: 0, curves: [{ target, keyframes: [keyframe] }] }] };
  // `toBe` asks for identity, not equal content: a rule that changes no value must not copy
  // anything.
  expect(transformedAnimation(animation, (_, value) => value)).toBe(animation);
  const changed = transformedAnimation(animation, (_, value) => (value as number) + 1);
  expect(changed.steps[0]).toBe(still);
  // The rule also reaches the value inside `interrupted`, 3 to 4.
  expect(changed.steps[1]!.curves[0]!.keyframes[0]).toMatchObject({ value: 3, interrupted: { value: 4 } });
});

test('members of a turned group follow it by their own measure', () => {
  const objects: ObjectRecord[] = [
    { id: 'o', type: 'group' },
    { id: 'g', type: 'group', parent: 'o', parentInverse: { x: 0, y: 0, rotation: 90, scale: 2 } },
    { ...shape, parent: 'g' },
  ];
  // The group is drawn from x −200 to 0, so this moves it by 20 to the right. In the measure of
  // its members that is halved by the scale and turned back by 90°, which gives (0, −10).
  const moved = {
    objectId: 'g',
    frame: { x: -180, y: 0, width: 200, height: 200 },
    rotation: 90,
    withAnimation: true,
  } as const;
  expect(animationMoves(objects, [moved]).get('a')).toEqual({
    translate: { x: expect.closeTo(0, 6), y: expect.closeTo(-10, 6) },
  });
});
