/*
 * Checks that newChart sets a font size only where the chart's own labels would come out smaller
 * than the slide's label size.
 */
import { expect, test } from 'vitest';
import { newChart } from './new-objects.ts';

test('the words of a new chart can be read, however little room the slide had for it', () => {
  const size = { width: 1920, height: 1080 };
  const chart = (width: number, height: number) => newChart({ x: 0, y: 0, width, height }, size);
  expect(chart(400, 300)).toMatchObject({ fontSize: 28 });
  expect(chart(1600, 800)).not.toHaveProperty('fontSize');
});
