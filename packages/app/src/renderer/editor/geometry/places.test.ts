/*
 * Checks with plain numbers where things around the slide end up: measured distances, ruler ticks,
 * the link button and other buttons, and the horizon of the floor. The cases share one slide of
 * 1000 by 500 and small helpers that build boxes and their corners. Each result can be worked out
 * by hand from those numbers.
 */
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { describe, expect, it } from 'vitest';
import { measureSegments, repeatedGuideLength, rulerSteps, rulerTicks } from './distances.ts';
import { floorHorizon } from './floor-horizon.ts';
import { placeInsideSlide } from './inside-slide.ts';
import { linkButtonPlacement } from './link-button.ts';
import { spaceView } from './manipulator/view.ts';

const box = (x: number, y: number, width: number, height: number) => ({ x, y, width, height });
const SLIDE = { width: 1000, height: 500 };
const corners = ({ x, y, width, height }: ReturnType<typeof box>) => [
  { x, y },
  { x: x + width, y },
  { x: x + width, y: y + height },
  { x, y: y + height },
];

describe('distances', () => {
  it.each([
    ['an inner box', box(20, 30, 10, 10), box(0, 0, 100, 100), [20, 70, 30, 60]],
    ['boxes side by side', box(0, 0, 10, 10), box(30, 5, 10, 10), [20]],
    ['boxes that touch', box(0, 0, 10, 10), box(10, 0, 10, 10), []],
    ['boxes that overlap', box(0, 0, 10, 10), box(5, 5, 10, 10), []],
  ])('of %s', (_, a, b, expected) => {
    // The inner box spans 20 to 30 across and 30 to 40 down, so the order of the gaps is left 20,
    // right 100 - 30 = 70, top 30, bottom 60.
    expect(measureSegments(a, b).map(({ from, to }) => to - from)).toEqual(expected);
  });
});

it('labels a ruler at round numbers, from its very start', () => {
  const ticks = rulerTicks(200, 40, 0.5, { major: 100, minor: 10 });
  expect(ticks.filter(({ label }) => label)).toEqual([
    { at: 40.5, label: '0' },
    { at: 90.5, label: '100' },
    { at: 140.5, label: '200' },
    { at: 190.5, label: '300' },
  ]);
  // Slide value -80 lies at 40 - 80 * 0.5 = 0, plus the half pixel that every expected place here
  // has.
  expect(ticks[0]!.at).toBe(0.5);
  expect([0.25, 1, 8].map((zoom) => rulerSteps(zoom).major)).toEqual([200, 50, 10]);
  expect(repeatedGuideLength(100, { step: 50, end: 320 })).toBe(201);
});

it('puts a button on the slide, beside what it belongs to', () => {
  const placement = { box: corners(box(800, 100, 300, 100)), slide: SLIDE, half: 10, keepOut: [] };
  expect(placeInsideSlide({ x: 500, y: 300 }, placement)).toEqual({ x: 500, y: 300 });
  // The box reaches past the slide to 1100, so x stops at 1000 less half a button.
  expect(placeInsideSlide({ x: 1120, y: 90 }, placement)).toEqual({ x: 990, y: 90 });
  // At (990, 90) the button would cover the area to keep out of. It goes below the box instead:
  // 200 plus its half of 10.
  const elsewhere = placeInsideSlide({ x: 1120, y: 90 }, { ...placement, keepOut: [box(900, 50, 100, 100)] });
  expect(elsewhere).toEqual({ x: 990, y: 210 });
});

it('puts the link button outside of the box, however it is turned', () => {
  for (const rotation of [0, 45, 200]) {
    const { center, size } = linkButtonPlacement({ place: box(300, 200, 100, 100), rotation }, 0.5, 20, SLIDE);
    expect(size).toBe(10);
    // No corner is further from the centre than this, so the check holds for every rotation.
    expect(Math.hypot(center.x - 350, center.y - 250)).toBeGreaterThan(Math.hypot(50, 50));
  }
});

it('keeps the link button of what fills the slide on the slide, beside the handle of its corner', () => {
  const { center } = linkButtonPlacement({ place: box(0, 0, 1000, 500) }, 1, 20, SLIDE);
  expect(center).toEqual({ x: 986, y: 18 });
});

it('finds the horizon of a level camera in the middle, higher when it looks down, and none straight down', () => {
  const horizonOf = (y: number, z: number) => {
    const camera = { position: { x: 500, y, z }, pointOfInterest: { x: 500, y: 250, z: 0 } };
    return floorHorizon(spaceView(SLIDE, resolveSlideCamera(SLIDE, camera), 1));
  };
  expect(horizonOf(250, 1000)).toEqual([
    { x: 0, y: 250 },
    { x: 1000, y: 250 },
  ]);
  const [left, right] = horizonOf(300, 1000)!;
  expect(left.y).toBeCloseTo(right.y);
  expect(left.y).toBeLessThan(250);
  // Here the camera differs from its point of interest in y alone, so it looks straight along that
  // axis.
  expect(horizonOf(5000, 0)).toBeUndefined();
});
