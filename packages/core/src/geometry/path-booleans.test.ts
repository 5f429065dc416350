/*
 * Combines small rectangles and compares where the result begins and how wide it is, then checks
 * which way contours wind once a fill rule has been resolved.
 */
import { expect, test } from 'vitest';
import { pathContoursBounds } from '../base/paths/contours.ts';
import { drained } from '../base/resumable.ts';
import { parsePathData } from '../values/path-data.ts';
import { type FilledOutline, loadPathBooleans, type PathBoolean } from './path-booleans.ts';

const outline = (data: string): FilledOutline => ({ outline: parsePathData(data).contours });
const SQUARE = outline('M0 0H10V10H0Z');
const ASIDE = outline('M5 0H15V10H5Z');
const FAR = outline('M20 0H30V10H20Z');

// The extent is the left edge and the width. `SQUARE` spans 0 to 10 and `ASIDE` 5 to 15, so they
// share [5, 5]; null stands for no area.
test.each<[PathBoolean, FilledOutline, readonly number[] | null]>([
  ['unite', ASIDE, [0, 15]],
  ['unite', FAR, [0, 30]],
  ['intersect', ASIDE, [5, 5]],
  ['intersect', FAR, null],
  ['intersect', outline('M10 0H15V10H10Z'), null], // they only touch
  ['subtract', ASIDE, [0, 5]],
  ['subtract', outline('M-1 -1H11V11H-1Z'), null],
  ['exclude', ASIDE, [0, 15]],
  ['exclude', SQUARE, null],
])('%s %#', async (operation, other, extent) => {
  const { combined } = await loadPathBooleans();
  const result = drained(combined([SQUARE, other], operation));
  const bounds = result && pathContoursBounds(result.outline);
  expect(bounds && [bounds.x, bounds.width]).toEqual(extent);
});

test('a hole that only a rule makes winds the other way afterwards', async () => {
  const { wound } = await loadPathBooleans();
  // The sign of the shoelace sum tells the direction; `at(-1)` pairs the first point with the
  // last.
  const turns = (filled: FilledOutline) =>
    wound(filled).map(({ points }) =>
      Math.sign(points.reduce((sum, { x, y }, at) => sum + x * points.at(at - 1)!.y - y * points.at(at - 1)!.x, 0)),
    );
  const ring = outline('M0 0H9V9H0ZM3 3H6V6H3Z');
  expect(turns({ ...ring, evenodd: true }).toSorted()).toEqual([-1, 1]);
  // Both squares run the same way, so the nonzero rule fills the inner one too and one contour is
  // left.
  expect(turns(ring)).toHaveLength(1);
});
