/*
 * Each test opens a presentation in memory, runs one `rescaleSlides` operation and looks at the
 * stored slide or the error.
 */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { expect, test } from 'vitest';
import { openPresentation } from '../edits-fixture.ts';

const [from, to] = [
  { width: 1280, height: 720 },
  { width: 1024, height: 768 },
];
const frame = { x: 100, y: 100, width: 200, height: 100 };
const card = { id: 'card', type: 'shape', 'shape-type': 'rectangle', frame, 'stroke-weight': 10 };

// With 'fit' the factor is the smaller of 1024/1280 and 768/720, so 0.8; the height becomes 576,
// which leaves 96 above, and y is 100 * 0.8 + 96 = 176. With 'fill' it is 1.066667, and x is
// 106.67 - 170.67 = -64.
test.each([
  ['fit', { x: 80, y: 176, width: 160, height: 80 }],
  ['fill', { x: -64, y: 106.666667, width: 213.333333, height: 106.666667 }],
] as const)('slides are rescaled by "%s"', (policy, expected) => {
  const steps = [{ id: 'go', curves: { 'card.frame.x': { keyframes: { k: { time: 1, value: 100 } } } } }];
  const overrides = { rule: { frame: { x: 100 } } };
  const { run, slide } = openPresentation({ one: { objects: [card], overrides, steps } });
  run({ type: 'rescaleSlides', rescale: { from, to, policy } });
  const { objects, steps: moved } = slide('one');
  expect(objects.card).toMatchObject({ object: { frame: expected } });
  // An override that sets only x must not gain the other sides of the frame.
  expect(objects.rule).toEqual({ type: 'override', properties: { frame: { x: expected.x } } });
  expect(moved![0]!.curves[0]!.keyframes[0]!.value).toBe(expected.x);
});

test('slides that have the size are left alone', () => {
  const { run } = openPresentation({ one: { objects: [card] } });
  expect(() => run({ type: 'rescaleSlides', rescale: { from, to: from } })).toThrow(PresentationNoChangeError);
});
