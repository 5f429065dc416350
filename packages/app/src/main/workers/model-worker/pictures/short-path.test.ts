/*
 * Checks that a shortened path has the expected text and, parsed again, nearly the same bounds as
 * its source.
 */
import { pathContoursBounds } from '@velmora/core/base/paths/contours';
import { parsePathData } from '@velmora/core/values/path-data';
import { expect, test } from 'vitest';
import { shortPath } from './short-path.ts';

test('a short path is the same line', () => {
  const { contours } = parsePathData('M10.004 -0.5 L10.5 0.25 C12 3 -4.123 5 6 7 L1 1 Z M0 0 L3 4');
  const path = shortPath(contours);
  // The pen starts at 10, -0.5 after rounding, so the line to 10.5, 0.25 becomes `l.5 .75`.
  expect(path).toBe('M10-.5l.5 .75c1.5 2.75-14.62 4.75-4.5 6.75l-5-6zM0 0l3 4');
  const [one, other] = [contours, parsePathData(path).contours].map(pathContoursBounds);
  for (const side of ['x', 'y', 'width', 'height'] as const) expect(other![side]).toBeCloseTo(one![side], 1);
});
