/*
 * Checks where dashes and dots fall by reading the written path data back into numbers. Outlines
 * of boxes, triangles and lines go through `dashedOutlinePath`, and `placesOf` turns the result
 * into one list of coordinates per dash. Ellipses and overlong patterns are checked by their dash
 * array instead, since they have no separate dashes to read.
 */
import { expect, test } from 'vitest';
import { strokePattern, type StrokePattern } from '../../geometry/path-paint.ts';
import { dashedOutlinePath, MAX_DASHES } from './dashed-path.ts';
import { insideBoxOutline, linePattern, polygonPattern, type PatternedOutline } from './outlines.ts';
import { sceneLinePaint } from '../../objects/geometry/line-paint.ts';
import type { LineNode } from '../../scene/node-types.ts';

/**
 * Both are multiples of the stroke weight: at weight 2 a dash is 6 pixels long and a gap 4, before
 * fitting.
 */
const dashes: StrokePattern = { dash: 3, gap: 2 };
const dots = strokePattern('dotted')!;

function boxPattern(width: number, height: number, weight: number, corner = 0): PatternedOutline {
  return { outline: insideBoxOutline({ width, height }, weight, corner).outline(), weight };
}

/** The places of each dash. */
function placesOf(patterned: PatternedOutline, pattern = dashes, ends?: Parameters<typeof dashedOutlinePath>[2]) {
  // A straight dash becomes four numbers, and one that bends around a sharp corner six, with the
  // corner in the middle. The tests tell them apart by that length.
  const { d } = dashedOutlinePath(patterned, pattern, ends)!;
  return d
    .split('M')
    .slice(1)
    .map((dash) => dash.trim().split(/ L?/).map(Number));
}

test('one dash bends around each corner of a box, and equal sides have equally many', () => {
  // The stroke's middle runs from 1 to 201 and from 1 to 101. Sides of 200 and 100 pixels hold 20
  // and 10 periods of 10 pixels, which leaves 19 and 9 whole dashes between the corner dashes.
  const places = placesOf(boxPattern(202, 102, 2));
  const bent = places.filter((dash) => dash.length === 6);
  expect(bent.map((dash) => dash.slice(2, 4))).toEqual([
    [201, 1],
    [201, 101],
    [1, 101],
    [1, 1],
  ]);
  const on = (axis: number, at: number) => places.filter((dash) => dash.length === 4 && dash[axis] === at).length;
  expect([on(1, 1), on(1, 101), on(0, 1), on(0, 201)]).toEqual([19, 19, 9, 9]);
});

test('an ellipse and a round box begin with the middle of a gap at their top', () => {
  const ellipse: PatternedOutline = {
    outline: { kind: 'ellipse', box: { x: 0, y: 0, width: 100, height: 100 } },
    weight: 2,
  };
  const { pathLength, ...array } = dashedOutlinePath(ellipse, dashes)!;
  const [dash, gap] = array['stroke-dasharray']!.split(' ').map(Number) as [number, number];
  // The circle is about 314 pixels around, and 31.4 periods of 10 are rounded to 31.
  expect(pathLength! / (dash + gap)).toBeCloseTo(31, 6);
  expect(array['stroke-dashoffset']).toBeCloseTo(dash + gap / 2, 6);

  const top = placesOf(boxPattern(202, 102, 2, 20)).filter((places) => places[1] === 1 && places.length === 4);
  // Round corners count as no corners, so the pattern is a single run. The nearest dash ends on
  // both sides of the top's middle, 101, must be equally far from it.
  const left = Math.max(...top.map(([, , to]) => to!).filter((x) => x < 101));
  const right = Math.min(...top.map(([from]) => from!).filter((x) => x > 101));
  expect(101 - left).toBeCloseTo(right - 101, 2);
});

test('more dashes than anybody could tell apart are a dash array', () => {
  const around = (length: number) => dashedOutlinePath(boxPattern(length, length, 1), dots)!;
  // At a quarter of the limit, 375, each side counts 188 dots, 752 in all, so they are written one
  // by one. At 1500 the count is 3004, and the outline stays one closed piece with a dash array.
  expect(around(MAX_DASHES / 4)['stroke-dasharray']).toBeUndefined();
  expect(around(MAX_DASHES)).toMatchObject({ 'stroke-dasharray': '0 2', d: expect.stringMatching(/^M.*Z$/) });
});

const line: LineNode = {
  type: 'line',
  id: 'line',
  opacity: 1,
  locked: false,
  visible: true,
  start: { x: 0, y: 0 },
  end: { x: 200, y: 0 },
  stroke: 'text',
  strokeWeight: 4,
  strokeStyle: 'dashed',
};

function linePlaces(changes: Partial<LineNode>, pattern = dashes) {
  const changed = { ...line, ...changes };
  return placesOf(linePattern(changed, sceneLinePaint(changed)!, { x: 0, y: 0 })!, pattern);
}

test('a line begins and ends with half a dash, and an arrow head sits on one', () => {
  // At weight 4 a period is 20 pixels, so 200 pixels hold ten. A whole dash is 12 long, and its
  // half covers 0 to 6 and 194 to 200.
  expect(linePlaces({})[0]).toEqual([0, 0, 6, 0]);
  expect(linePlaces({}).at(-1)).toEqual([194, 0, 200, 0]);
  for (const trim of [{ start: 0, end: 0.61 }, { start: 0, end: 0.64 }, undefined]) {
    const changes: Partial<LineNode> = { capEnd: 'arrow', ...(trim && { trim }) };
    const { along } = sceneLinePaint({ ...line, ...changes })!.stroke as { along: { endHead: number } };
    const last = linePlaces(changes).at(-1)!;
    // The last dash must begin more than a stroke weight before the head's base and reach it, or a
    // gap would part the head from its line.
    expect(last[0]).toBeLessThan(along.endHead - 4);
    expect(last[2]).toBeGreaterThanOrEqual(along.endHead);
  }
});

test('dots are lines without length', () => {
  const places = linePlaces({ end: { x: 16, y: 0 } }, dots);
  expect(places).toEqual([
    [0, 0, 0, 0],
    [8, 0, 8, 0],
    [16, 0, 16, 0],
  ]);
});

test('while a step changes an outline, its dashes grow without a jump', () => {
  const triangle = (width: number) =>
    polygonPattern(
      [
        { x: 0, y: 0 },
        { x: width, y: 0 },
        { x: 0, y: 50 },
      ],
      2,
    );
  const ends = [triangle(100), triangle(130)] as const;
  const marks = (width: number) => placesOf(triangle(width), dashes, ends).filter((dash) => dash[1] === 0);
  let before = marks(100);
  for (let width = 100.25; width <= 130; width += 0.25) {
    const now = marks(width);
    // Only the nine whole dashes of the first width are compared, as new ones come in at the far
    // end. Fitted anew, the side would go from 10 to 11 periods between 104.75 and 105, and the
    // ninth dash would jump by some 8 pixels.
    for (const [index, [from]] of before.slice(0, 9).entries())
      expect(Math.abs(now[index]![0]! - from!)).toBeLessThan(0.5);
    before = now;
  }
});

test('the last dash of a line ends where the line does', () => {
  const long = { ...line, start: { x: 96, y: 0 }, end: { x: 820, y: 0 }, strokeWeight: 8 };
  const paint = sceneLinePaint(long)!;
  // A rounding error can put the last dash slightly past the end. Were it wrapped to the start, as
  // on a closed outline, that dash would have more than four numbers.
  expect(placesOf(linePattern(long, paint, { x: 92, y: -4 })!).filter((dash) => dash.length !== 4)).toEqual([]);
});
