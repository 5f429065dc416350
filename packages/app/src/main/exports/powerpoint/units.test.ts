/*
 * Checks that slides of usual, too large and too small sizes scale evenly into the allowed range,
 * and that angles wrap into one turn.
 */
import { expect, test } from 'vitest';
import { angleUnits, slideUnits } from './units.ts';

// At 144 lengths to the inch, 16,128 would make 112 inches, so everything is halved to 56.
test.each([
  ['the usual slide', { width: 1920, height: 1080 }, [12_192_000, 6_858_000]],
  ['one beyond 56 inches', { width: 16_128, height: 8064 }, [51_206_400, 25_603_200]],
  ['one below an inch', { width: 72, height: 144 }, [914_400, 1_828_800]],
])('%s keeps its proportions within what PowerPoint allows', (_, size, [width, height]) => {
  const { emu, type } = slideUnits(size);
  expect([emu(size.width), emu(size.height)]).toEqual([width, height]);
  expect(type(size.width)).toBe(Math.round(width! / 127));
});

test('angles run from 0 to a whole turn', () => {
  expect([-30, 0, 360, 90.5].map(angleUnits)).toEqual([19_800_000, 0, 0, 5_430_000]);
});
