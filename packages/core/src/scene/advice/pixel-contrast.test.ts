/*
 * Checks textContrastRatios on a single row of 100 made pixels, where each run covers a stretch of
 * known colours.
 */
import { expect, test } from 'vitest';
import { textContrastRatios, type InkedRun } from './pixel-contrast.ts';

const [black, white] = [0, 1].map((level) => ({ r: level, g: level, b: level, a: 1 })) as [
  InkedRun['color'],
  InkedRun['color'],
];
/** 100 pixels: the first 4 black, the next 46 white, the rest grey. */
const data = Uint8Array.from({ length: 400 }, (_, place) =>
  place % 4 === 3 ? 255 : place < 16 ? 0 : place < 200 ? 255 : 119,
);
const run = (x: number, width: number, more: Partial<InkedRun> = {}): InkedRun => ({
  color: black,
  rects: [{ x, y: 0, width, height: 1 }],
  size: 20,
  weight: 400,
  ...more,
});

// In the first case 5 of 100 pixels may be passed over. The 4 black ones use up 4, so the grey
// ones decide with 4.68 instead of 1.
test.each([
  ['the worst of a few pixels is passed over', [run(0, 100)], 4.68, 4.5],
  [
    'the run that falls shortest counts, large words need less',
    [run(4, 40), run(60, 10, { color: white, size: 24 })],
    4.47,
    3,
  ],
  ['an outline makes letters readable', [run(4, 40, { color: white, stroke: black })], 21, 4.5],
  ['letters that let light through read worse', [run(4, 40, { color: { ...black, a: 0.5 } })], 3.97, 4.5],
])('%s', (_, runs, ratio, requiredRatio) => {
  // The second text starts at 200, beyond the width of 100, so it covers no pixel and is left out.
  const texts = [
    { id: 'a', runs },
    { id: 'beside', runs: [run(200, 10)] },
  ];
  expect(textContrastRatios({ data, width: 100 }, texts)).toEqual([{ objectId: 'a', ratio, requiredRatio }]);
});
