/*
 * Checks that poses fold into one matrix in list order, and that an empty list gives the identity.
 */
import { expect, test } from 'vitest';
import { composeRotations } from './pose-matrix.ts';

test('poses apply in their order', () => {
  const turn = { center: { x: 10, y: 0 }, x: 0, y: 0, angle: 90, k: 1 };
  const move = { center: { x: 0, y: 0 }, x: 5, y: 0, angle: 0, k: 2 };
  expect(composeRotations([])).toBe('matrix(1, 0, 0, 1, 0, 0)');
  // The origin turns to (10, -10), then doubles and shifts to (25, -20).
  expect(composeRotations([turn, move])).toBe('matrix(0, 2, -2, 0, 25, -20)');
});
