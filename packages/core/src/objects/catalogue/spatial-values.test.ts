/*
 * Checks that a rotation in space comes out in one stable form or is refused with a definite code,
 * and that a table's frame is reduced to its place.
 */
import { expect, test } from 'vitest';
import { authorMessageOf } from '../../messages/author-message.ts';
import { canonicalSourceForms, canonicalSpaceRotation } from './spatial-values.ts';

test('a quaternion is kept in its unit form, and reading it again changes nothing', () => {
  // The length is about 0.794, the root of 0.63, so `w` becomes 0.3 / 0.794, or 0.377964 in
  // millionths.
  const once = canonicalSpaceRotation({ w: 0.3, x: 0.1, y: -0.7, z: 0.2 }, 'quaternion', []);
  expect(Math.hypot(...Object.values(once))).toBeCloseTo(1, 5);
  // Rounded parts miss 1 by less than 0.00001, so they come back undivided.
  expect(canonicalSpaceRotation(once, 'quaternion', [])).toEqual(once);
});

test.each([
  [{ w: 0, x: 0, y: 0, z: 0 }, 'quaternion', 'file.quaternion-zero'],
  [{ x: 0, y: 90, z: 0 }, 'quaternion', 'file.quaternion'],
  [{ w: 1, x: 0, y: 0, z: 0 }, undefined, 'file.euler-w'],
] as const)('%o in mode %s is refused', (rotation, mode, code) => {
  expect(codeOf(() => canonicalSpaceRotation(rotation, mode, ['rotation']))).toBe(code);
});

test('files hold the place of a table, not its size', () => {
  const frame = { x: 10, y: 20.12345678, width: 300, height: 80 };
  expect(canonicalSourceForms.framePoint(frame, [])).toEqual({ x: 10, y: 20.123457 });
});

function codeOf(read: () => unknown): string | undefined {
  try {
    // A successful read gives undefined, which matches no code.
    return void read();
  } catch (error) {
    return authorMessageOf(error)?.code;
  }
}
