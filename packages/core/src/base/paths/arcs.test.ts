/*
 * Samples the curves that stand in for an arc and compares the places with the circle or ellipse
 * they should follow. The sampling walks the curves in order, because each one leaves out its
 * start and goes on from the end before it. Input that gives a line or nothing is checked on the
 * curves themselves.
 */
import { expect, test } from 'vitest';
import { arcCubics } from './arcs.ts';
import { cubicAt, type Point } from './contours.ts';

const round = { radiusX: 1, radiusY: 1, rotation: 0, largeArc: false, sweep: true };

/** The places of the arc at every eighth of its curves, its start left out. */
function placesOn(from: Point, to: Point, arc: typeof round): Point[] {
  let at = from;
  return arcCubics(from, to, arc).flatMap(({ c1, c2, to: end }) => {
    const start = at;
    at = end;
    return [1, 2, 3, 4, 5, 6, 7, 8].map((step) => ({
      x: cubicAt(start.x, c1.x, c2.x, end.x, step / 8),
      y: cubicAt(start.y, c1.y, c2.y, end.y, step / 8),
    }));
  });
}

// Two circles of radius 1 pass through (0, 0) and (1, 1), centred at (0, 1) and (1, 0). The short
// way round either is a quarter and the long way three, with one curve to a quarter.
test.each([
  { largeArc: false, sweep: true, center: { x: 0, y: 1 }, quarters: 1 },
  { largeArc: false, sweep: false, center: { x: 1, y: 0 }, quarters: 1 },
  { largeArc: true, sweep: true, center: { x: 1, y: 0 }, quarters: 3 },
  { largeArc: true, sweep: false, center: { x: 0, y: 1 }, quarters: 3 },
])(
  'of the four arcs between two points, $largeArc and $sweep take $quarters quarters',
  ({ center, quarters, ...way }) => {
    const places = placesOn({ x: 0, y: 0 }, { x: 1, y: 1 }, { ...round, ...way });
    expect(places).toHaveLength(quarters * 8);
    expect(places.at(-1)).toEqual({ x: 1, y: 1 });
    for (const { x, y } of places) expect(Math.hypot(x - center.x, y - center.y)).toBeCloseTo(1, 3);
  },
);

test('a turned ellipse that is too small grows until it reaches both ends', () => {
  // Turned by 90 degrees, the radius of 2 lies along y, where half the distance is 4, so both
  // radii double, to 4 and 2. The half ellipse takes two curves, and the first ends at (2, 4).
  const places = placesOn({ x: 0, y: 0 }, { x: 0, y: 8 }, { ...round, radiusX: 2, radiusY: 1, rotation: 90 });
  expect(places[7]).toEqual({ x: expect.closeTo(2, 9), y: expect.closeTo(4, 9) });
});

test('a short arc of a huge circle is nearly straight', () => {
  // The handles of a straight, evenly run cubic stand at its thirds, so a chord of 3 puts the
  // first at x = 1.
  const [curve] = arcCubics({ x: 0, y: 0 }, { x: 3, y: 0 }, { ...round, radiusX: 1e12, radiusY: 1e12 });
  expect(curve!.c1).toEqual({ x: expect.closeTo(1, 6), y: expect.closeTo(0, 6) });
});

test('without a radius the arc is a line, and between equal ends it is nothing', () => {
  const from = { x: 0, y: 0 };
  const to = { x: 2, y: 1 };
  expect(arcCubics(from, to, { ...round, radiusX: 0 })).toEqual([{ c1: from, c2: to, to }]);
  expect(arcCubics(from, from, round)).toEqual([]);
});
