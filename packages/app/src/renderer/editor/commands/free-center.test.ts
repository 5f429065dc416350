/*
 * Checks that a new object's proposed middle steps aside for objects the slide itself holds, and
 * ignores a frame that fills the slide or belongs to the layout.
 */
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { madeSlide } from '../plans/made-slide.ts';
import { freeCenter } from './free-center.ts';

test('what is inserted one after the other doesn’t hide what came before it', () => {
  // The first frame covers the slide and counts as background. The other two have their middles at
  // 960,540 and 980,560.
  const frames: readonly Frame[] = [
    { x: 0, y: 0, width: 1920, height: 1080 },
    { x: 860, y: 490, width: 200, height: 100 },
    { x: 880, y: 460, width: 200, height: 200 },
  ];
  const center = (levels: readonly string[]) => {
    const objects = frames.map((frame, index) => ({ id: `o${index}`, type: 'shape', frame }));
    const provenance = { objects: Object.fromEntries(levels.map((level, index) => [`o${index}`, { level }])) };
    return freeCenter({ ...madeSlide(objects), provenance } as unknown as ResolvedSlide, { width: 1920, height: 1080 });
  };
  // Both middles are taken, so the place moves on past each of them.
  expect(center(['slide', 'slide', 'slide'])).toEqual({ x: 1000, y: 580 });
  // With the second frame on the layout, the middle of the slide is free.
  expect(center(['slide', 'layout', 'slide'])).toEqual({ x: 960, y: 540 });
});
