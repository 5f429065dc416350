/*
 * Checks that different spellings of a path end in one kept text, that faulty text is refused with
 * a code, and that rounding is noted. readPathGeometry caches its results by text, while
 * parsePathData reads anew. Two tests depend on this: one repeats a text to get the cached result,
 * the other alters it to force a new reading.
 */
import { array, assert, constantFrom, integer, property, tuple } from 'fast-check';
import { expect, test } from 'vitest';
import { parsePathData, pathGeometryContours, readPathGeometry } from './path-data.ts';

// In the T case the control (0.5, 1) is mirrored at (1, 0) to (1.5, -1), and two thirds of the way
// there is 1.333333 -0.666667. In the last case the steps miss 0.1 by a tiny sum error, so the
// closing point is dropped only because places are compared after rounding.
test.each([
  ['M0 0 L1 0 1 1 Z', 'M0 0 L1 0 L1 1 Z'],
  ['M0 0 1 0 1 1', 'M0 0 L1 0 L1 1'],
  ['m.5.5l.5,0h-1v+5e-1z', 'M0.5 0.5 L1 0.5 L0 0.5 L0 1 Z'],
  ['M0 0 L1 1 Z L1 0', 'M0 0 L1 1 Z M0 0 L1 0'],
  ['M0 0 Z Z', 'M0 0 Z'],
  ['M0 0 M1 1 L2 2 M5 5', 'M1 1 L2 2'],
  ['M5 5', 'M5 5'],
  ['M0 0 C0 0 1 1 1 1', 'M0 0 L1 1'],
  ['M0 0 Q0.5 1 1 0', 'M0 0 C0.333333 0.666667 0.666667 0.666667 1 0'],
  ['M0 0 Q0.5 1 1 0 T2 0', 'M0 0 C0.333333 0.666667 0.666667 0.666667 1 0 C1.333333 -0.666667 1.666667 -0.666667 2 0'],
  ['M0 0 S1 1 2 0', 'M0 0 C0 0 1 1 2 0'],
  ['M0 0 c0 1 1 1 1 0 s1 -1 1 0', 'M0 0 C0 1 1 1 1 0 C1 -1 2 -1 2 0'],
  ['M0 0 L1 0 L1 1 L0 0 Z', 'M0 0 L1 0 L1 1 Z'],
  ['m0.1 0.1 l0.2 0 l0 0.2 l-0.2 -0.2 z', 'M0.1 0.1 L0.3 0.1 L0.3 0.3 Z'],
])('%s is kept as %s', (text, geometry) => {
  expect(readPathGeometry(text)).toBe(geometry);
});

test('an arc needs nothing between its flags, and ends where it is told to', () => {
  const [contour] = parsePathData('M0 0 A1 1 0 11 2 0').contours;
  expect(contour?.points.at(-1)).toMatchObject({ x: 2, y: 0 });
  expect(contour?.points[1]).toEqual({
    x: expect.closeTo(1),
    y: expect.closeTo(-1),
    in: expect.anything(),
    out: expect.anything(),
  });
});

// Offsets count from 1. An overflowing sum of finite numbers is placed at the command's first
// operand, here 11. In the last case the move adds one point to the 20,000 lines.
test.each([
  ['Z', { code: 'path.no-move' }],
  ['L1 1', { code: 'path.no-move' }],
  ['1 1', { code: 'path.no-move' }],
  ['M0 0 Z 1 1', { code: 'path.no-command' }],
  ['M0 0 X1 1', { code: 'path.command', values: { command: 'X' } }],
  ['M0 0 L1 ,', { code: 'path.number', values: { offset: 10 } }],
  ['M0 0 L1 1e999', { code: 'path.non-finite', values: { offset: 9 } }],
  ['M1e308 0 l1e308 0', { code: 'path.non-finite', values: { offset: 11 } }],
  ['M0 0 A1 1 0 2 1 1 1', { code: 'path.arc-flag', values: { offset: 13 } }],
  [`M0 0${' 1 1'.repeat(20_000)}`, { code: 'path.points', values: { limit: 20_000 } }],
])('%.20s is refused with its reason', (text, reason) => {
  expect(() => readPathGeometry(text, ['a'])).toThrow(
    expect.objectContaining({ authorMessage: { code: 'file.in-field', values: { at: ['a'], reason } } }),
  );
});

test('a geometry needs path data', () => {
  for (const value of [' \n', 5]) {
    expect(() => readPathGeometry(value)).toThrow(
      expect.objectContaining({ authorMessage: { code: 'path.geometry', values: { at: ['geometry'] } } }),
    );
  }
});

test('every reading of a text that is too fine notes the rounding', () => {
  // The value must come before the spread, because reading is what sets the flag that the spread
  // copies.
  const read = () => {
    const rounding = { rounded: false };
    return { value: readPathGeometry('M0 0 L0.1234567 1', [], { rounding }), ...rounding };
  };
  const noted = { value: 'M0 0 L0.123457 1', rounded: true };
  expect([read(), read()]).toEqual([noted, noted]);
});

test('what is kept reads back the same, however points come to lie on each other', () => {
  // Steps of 0.4 millionths round to 0, 0, 1 and 1 millionths, so points that differ when read can
  // coincide once written.
  const place = integer({ min: 0, max: 3 }).map((step) => step * 4e-7);
  const command = tuple(constantFrom('M', 'L', 'c', 'Q', 'S', 'T', 'Z'), array(place, { minLength: 6, maxLength: 6 }));
  const operands = { M: 2, L: 2, c: 6, Q: 4, S: 4, T: 2, Z: 0 };
  assert(
    property(array(command, { minLength: 1, maxLength: 8 }), (commands) => {
      const text = `M0 0 ${commands.map(([letter, places]) => letter + places.slice(0, operands[letter]).join(' ')).join(' ')}`;
      const kept = readPathGeometry(text);
      // The added space makes a new cache key, so the kept text is really read again.
      expect(readPathGeometry(`${kept} `)).toBe(kept);
      expect(parsePathData(kept).contours).toEqual(pathGeometryContours(kept));
    }),
    { numRuns: 300 },
  );
});
