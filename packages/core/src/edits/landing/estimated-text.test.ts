/*
 * Compares the estimated frame of one short word with rough edges, for different alignments, a box
 * without size and a turned box.
 */
import { expect, test } from 'vitest';
import type { ObjectOf } from '../../objects/records/object-record.ts';
import { theme } from '../../scene/made-slides.ts';
import { estimatedWordsFrame } from './estimated-text.ts';

const frame = { x: 100, y: 100, width: 1000, height: 500 };

// The turned case rotates about the centre of the box, (600, 350), not of the words: a stretch 500
// to 300 left of it and 250 to 150 above lands at x 750 to 850, y -150 to 50.
test.each<[string, Partial<ObjectOf<'text'>>, readonly [left: number, top: number, right: number, bottom: number]]>([
  ['in a corner of its box', {}, [100, 100, 300, 200]],
  ['in the opposite corner', { align: 'right', verticalAlign: 'bottom' }, [900, 500, 1100, 600]],
  [
    'around the point from which its box grows',
    { frame: { ...frame, width: 0, height: 0 }, autoSize: 'both', align: 'center' },
    [0, 100, 200, 200],
  ],
  ['on their side when it is turned', { rotation: 90 }, [750, -150, 850, 50]],
])('the words of a text stand %s', (_, changes, [left, top, right, bottom]) => {
  const text = { id: 'note', type: 'text', text: 'Words', fontSize: 60, frame, ...changes } as const;
  const { x, y, width, height } = estimatedWordsFrame(text, theme.master);
  for (const [is, about] of [
    [x, left],
    [y, top],
    [x + width, right],
    [y + height, bottom],
  ] as const) {
    // The edges are round numbers, so the tolerance absorbs the estimate's inexactness.
    expect(Math.abs(is - about)).toBeLessThan(40);
  }
});
