/*
 * Checks where freeFrame puts a new frame on a 1920 by 1080 slide. The slides hold only the fields
 * needed here, hence the casts. In the first test each result becomes an object for the next call,
 * so the expected places depend on their order.
 */
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { freeFrame } from './free-frame.ts';

const size = { width: 1920, height: 1080 };
const middle = { x: 860, y: 440, width: 200, height: 200 };

test('what is inserted one after the other doesn’t lie on what came before it', () => {
  const frames = [middle];
  // Reads frames anew at each call, so frames pushed later count too.
  const slideOf = (level: string) => {
    const objects = frames.map((frame, index) => ({ id: `o${index}`, type: 'shape', frame }));
    const provenance = { objects: Object.fromEntries(objects.map(({ id }) => [id, { level }])) };
    return { objects, provenance } as unknown as ResolvedSlide;
  };
  expect(freeFrame(middle, slideOf('layout'), size)).toEqual(middle);
  // Down gives 660, then 880, which ends exactly at 1080. Then up gives 220 and 0, and at last 20
  // aside.
  while (frames.length < 6) frames.push(freeFrame(middle, slideOf('slide'), size));
  expect(frames.map(({ x, y }) => `${x} ${y}`)).toEqual([
    '860 440',
    '860 660',
    '860 880',
    '860 220',
    '860 0',
    '880 460',
  ]);

  // Only the middle one stays. Both frames below share its centre, 960 540, so they count as
  // taken.
  frames.length = 1;
  const wide = { x: 460, y: 490, width: 1000, height: 100 };
  expect(freeFrame(wide, slideOf('slide'), size)).toEqual({ ...wide, y: 660 });
  const large = { x: 100, y: 40, width: 1720, height: 1000 };
  expect(freeFrame(large, slideOf('slide'), size)).toEqual({ ...large, x: 120, y: 60 });
});

test('words that were written in the middle aren’t hidden by what comes next', () => {
  const words = { x: 840, y: 500, width: 600, height: 120 };
  const landing = (autoSize: string) =>
    freeFrame(
      middle,
      {
        objects: [{ id: 'code', type: 'text', frame: words, autoSize }],
        provenance: { objects: { code: { level: 'slide' } } },
      } as unknown as ResolvedSlide,
      size,
    );
  // Growing words end at 620, plus the gap of 20.
  expect([landing('both'), landing('none')]).toEqual([{ ...middle, y: 640 }, middle]);
});
