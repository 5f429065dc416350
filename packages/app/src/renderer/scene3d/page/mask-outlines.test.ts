/*
 * Draws small masks as rows of digits and checks how many lines `maskOutlines` finds and where
 * they run. A digit from 0 to 3 is a third of full cover each: 1 becomes 85, below the half at
 * 127.5, and 3 becomes 255.
 */
import { expect, test } from 'vitest';
import { maskOutlines } from './mask-outlines.ts';

function outlinesOf(...rows: readonly string[]) {
  const covered = new Uint8Array(rows.flatMap((row) => [...row].map((pixel) => Number(pixel) * 85)));
  return maskOutlines({ width: rows[0]!.length, height: rows.length, covered });
}

test('lines run around everything that is covered, and around its holes', () => {
  const ring = outlinesOf(
    '00000000',
    '03333330',
    '03333330',
    '03300330',
    '03300330',
    '03333330',
    '03333330',
    '00000000',
  );
  expect(ring).toHaveLength(2);
  const spans = ring.map((line) => line.map(({ x }) => x)).map((xs) => [Math.min(...xs), Math.max(...xs)]);
  expect(spans).toEqual([
    [1, 7],
    [3, 5],
  ]);
});

test('a pixel that is covered in part moves the line, and things that touch at a corner stay apart', () => {
  const [line] = outlinesOf('0000', '0310', '0310', '0000');
  // From 255 at 1.5 to 85 at 2.5 the half is reached after 0.75 of the way: 1.5 + 0.75 = 2.25.
  expect(Math.max(...line!.map(({ x }) => x))).toBeCloseTo(2.25);
  expect(outlinesOf('000000', '033000', '033000', '000330', '000330', '000000')).toHaveLength(2);
});
