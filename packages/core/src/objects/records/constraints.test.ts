/*
 * Checks readConstraintList and constraintSource as a pair. Sources in file spelling are read into
 * full constraints and must come back as the same lean sources, so a default that is filled in on
 * one side has to be dropped on the other. The last table covers refusals, which depend on the
 * object type as well as on the value.
 */
import { expect, test } from 'vitest';
import { constraintSource, readConstraintList } from './constraints.ts';

const follow = { id: 'follow', type: 'position', target: 'car' };
const look = { id: 'look', type: 'aim', target: 'car' };

test('a constraint reads with every part and is written without what goes without saying', () => {
  const sources = [
    follow,
    { ...follow, id: 'near', axes: ['x'], 'relative-to-target': false, spring: { 'damping-ratio': 0.5, response: 1 } },
    { ...look, node: 'head', 'target-node': 'door', axis: '-x', strength: 0.5 },
    { id: 'soft', type: 'squash-and-stretch', 'free-axis': 'x' },
  ];
  const read = readConstraintList('model', sources, []);
  expect(read[0]).toEqual({ ...follow, axes: ['x', 'y', 'z'], relativeToTarget: true, strength: 1 });
  expect(read.map(constraintSource)).toEqual(sources);
});

test('all axes in another order are all axes', () => {
  // Three axes are as many as the default has, so constraintSource puts the default order in their
  // place and the key drops out.
  const [read] = readConstraintList('camera', [{ ...follow, axes: ['z', 'x', 'y'] }], []);
  expect(constraintSource(read!)).toEqual(follow);
});

// With look at 0, 2 and 3, the place is index 2, the first repeat. An aim constraint is refused
// for a camera, whose format knows fewer kinds than a model's.
test.each([
  ['model', { look }, { code: 'file.constraint-list', values: { at: ['constraints'] } }],
  [
    'model',
    [look, { ...follow, id: 'other' }, look, look],
    { code: 'file.constraint-repeated', values: { at: ['constraints', 2, 'id'], id: 'look' } },
  ],
  ['camera', [look], { code: 'format.must-be' }],
] as const)('a %s refuses %o', (type, value, authorMessage) => {
  expect(() => readConstraintList(type, value, ['constraints'])).toThrow(
    expect.objectContaining({ authorMessage: expect.objectContaining(authorMessage) }),
  );
});
