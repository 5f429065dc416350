/*
 * Checks which parameters an object offers for animation, the range in which each stays, and the
 * record that must stand before a part can move. The object `words` serves several tests and holds
 * no more than a frame besides its id and type; the last test needs it without `enter` and `wipe`.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../records/object-record.ts';
import { neededAnimationSetting, parameterBounds, presentationAnimationParameters } from './animation-parameters.ts';

const frame = { x: 0, y: 0, width: 100, height: 50 };
const words: ObjectRecord = { id: 'words', type: 'text', frame };

test('a text moves and changes its look, but its box keeps its size', () => {
  const parameters = presentationAnimationParameters(words);
  expect(parameters).toEqual(expect.arrayContaining(['visible', 'frame.position', 'scale.x', 'wipe.progress', 'fill']));
  // One name to a list: negated, `arrayContaining` passes as soon as one name is missing, so a
  // joint list could hide that the other is there.
  expect(parameters).not.toEqual(expect.arrayContaining(['frame.width']));
  expect(parameters).not.toEqual(expect.arrayContaining(['autoSize']));
});

test('a model in quaternion mode turns as a whole, and each constraint has its strength', () => {
  const parameters = presentationAnimationParameters({
    id: 'robot',
    type: 'model',
    position: { x: 0, y: 0, z: 0 },
    rotationMode: 'quaternion',
    constraints: [{ id: 'look', type: 'aim', target: 'ball', axis: 'z', strength: 1 }],
  });
  // Ten entries: `visible`, four for position, one rotation in place of three, three for scale,
  // then the constraint. The properties that follow are left open.
  expect(parameters.slice(0, 10)).toEqual([
    'visible',
    'position.xyz',
    'position.x',
    'position.y',
    'position.z',
    'rotation',
    'scale.x',
    'scale.y',
    'scale.z',
    'constraints.look',
  ]);
});

test('a light moves what its type draws', () => {
  const light = { id: 'lamp', type: 'light', position: { x: 0, y: 0, z: 0 }, lightType: 'point' } as const;
  const parameters = presentationAnimationParameters(light);
  expect(parameters.filter((parameter) => !/^(?:position|rotation|scale)/.test(parameter))).toEqual([
    'visible',
    'color',
    'castShadow',
    'intensity',
    'lightRadius',
  ]);
});

// `crop.scale` is looked up under its head `crop`, not by the rule for `scale`. `frame.height`
// starts at 0 because sizes are told apart before places, which may be negative.
test.each([
  ['scale.x', 'shape', 0, 1000],
  ['scale.x', 'model', -33554431.984375, 33554431.984375],
  ['crop.scale', 'image', 0.01, 100],
  ['intensity', 'world', 0, 100],
  ['frame.height', 'image', 0, 33554431.984375],
] as const)('%s of a %s stays within %d and %d', (parameter, type, minimum, maximum) => {
  expect(parameterBounds(parameter, type)).toMatchObject({ minimum, maximum });
});

test('a part moves only where its record stands, or has a default', () => {
  // `enter` has no default to move from, whereas `wipe` has one and so needs no record.
  expect(neededAnimationSetting(words, 'enter.progress')).toEqual({ key: 'enter', required: ['based-on'] });
  expect(neededAnimationSetting(words, 'wipe.progress')).toBeUndefined();
  expect(neededAnimationSetting(words, 'frame.x')).toBeUndefined();
});
