import { describe, expect, it } from 'vitest';
import { measureSegments, repeatedGuideLength, rulerSteps, rulerTicks } from './distances.ts';
import { floorHorizon } from './floor-horizon.ts';
import { linkButtonPlacement } from './link-button.ts';
import { nearestOutlinePoint, placeInsideSlide } from './nearest-free-point.ts';
import { popoverRegion, visibleRegion } from './popover-region.ts';

const box = (x: number, y: number, width: number, height: number) => ({ x, y, width, height });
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
  expect(ticks[0]!.at).toBe(0.5);
  expect([0.25, 1, 8].map((zoom) => rulerSteps(zoom).major)).toEqual([200, 50, 10]);
  expect(repeatedGuideLength(100, { step: 50, end: 320 })).toBe(201);
});

describe('a place for a mark', () => {
  it('is the nearest one that no box covers', () => {
    const outline = corners(box(0, 0, 100, 100));
    expect(nearestOutlinePoint({ x: 10, y: 10 }, outline, [corners(box(-10, -10, 50, 200))])).toEqual({ x: 40, y: 10 });
    expect(nearestOutlinePoint({ x: 10, y: 10 }, outline, [corners(box(-10, -10, 200, 200))])).toBeNull();
  });

  it('lies on the slide, beside what it belongs to', () => {
    const slide = { width: 1000, height: 500 };
    const placement = { box: corners(box(800, 100, 300, 100)), slide, half: 10, cleared: [], keepOut: [] };
    expect(placeInsideSlide({ x: 500, y: 300 }, placement)).toEqual({ x: 500, y: 300 });
    const inside = placeInsideSlide({ x: 1120, y: 90 }, placement);
    expect(inside).toEqual({ x: 990, y: 90 });
    const elsewhere = placeInsideSlide({ x: 1120, y: 90 }, { ...placement, cleared: [box(900, 50, 100, 100)] });
    expect(elsewhere).toEqual({ x: 990, y: 210 });
  });
});

describe('a popover', () => {
  const measures = {
    scroll: { left: 0, top: 100 },
    slide: { left: 50, top: 50 },
    visible: { left: 0, top: 20, right: 800, bottom: 600 },
    clear: { top: 40, bottom: 600 },
    unitsPerPixel: 2,
  };
  const slide = { width: 1920, height: 1080 };

  it('keeps a margin to the edge of what is seen, as far as it has room', () => {
    const visible = visibleRegion(measures)!;
    expect(visible.shown).toEqual(box(-100, 140, 1600, 1160));
    const { region, inner } = popoverRegion(box(10, 300, 50, 50), visible, slide, 2, { width: 300, height: 200 });
    expect(region).toEqual(box(0, 180, 1500, 900));
    expect(inner).toEqual(box(0, 204, 1476, 876));
    const tight = popoverRegion(box(10, 300, 50, 50), visible, slide, 2, { width: 750, height: 200 });
    expect(tight.inner.width).toBe(1500);
  });

  it('has the whole slide while nothing of it is seen', () => {
    expect(visibleRegion({ ...measures, visible: { left: 0, top: 0, right: 0, bottom: 9 } })).toBeNull();
    expect(popoverRegion(box(0, 0, 1, 1), null, slide, 1, { width: 1, height: 1 }).region).toMatchObject(slide);
  });
});

it('puts the link button outside of the box, however it is turned', () => {
  for (const rotation of [0, 45, 200]) {
    const shape = { id: 'a', type: 'shape', shapeType: 'rectangle', frame: box(0, 0, 100, 100), rotation } as const;
    const { center, size } = linkButtonPlacement(shape, 0.5, 20)!;
    expect(size).toBe(10);
    expect(Math.hypot(center.x - 50, center.y - 50)).toBeGreaterThan(Math.hypot(50, 50));
  }
});

it('finds the horizon of a level camera, and none straight down', () => {
  const level = [1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1] as const;
  expect(floorHorizon({ view: level, fovY: 40 }, 800, 600)).toEqual([
    { x: 0, y: 300 },
    { x: 800, y: 300 },
  ]);
  const down = [1, 0, 0, 0, 0, 0, 1, 0, 0, -1, 0, 0, 0, 0, 0, 1] as const;
  expect(floorHorizon({ view: down, fovY: 40 }, 800, 600)).toBeUndefined();
});
