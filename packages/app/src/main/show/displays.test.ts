/*
 * Checks the choice of displays for a show, and the room left for a presenter's window beside it.
 * The displays stand in one row, with the editor on the first. chosen reduces each result to the
 * ids and the remember flag.
 */
import type { Bounds, Display } from '@velmora/shell/desktop-shell';
import { expect, test } from 'vitest';
import { LEAST_PRESENTER, presenterBeside, showPlaces } from './displays.ts';

const display = (id: number, x: number, width: number, height: number): Display => {
  const bounds = { x, y: 0, width, height };
  return { id, bounds, workArea: bounds, pixelRatio: 1 };
};
const [own, small, large, equal] = [
  display(1, 0, 1280, 800),
  display(2, 1280, 1024, 768),
  display(3, 2304, 1920, 1080),
  display(4, 4224, 1920, 1080),
] as const;
const usual = { rehearsal: false, presenter: true };
const chosen = (displays: readonly Display[], last?: Bounds, wants = usual) => {
  const { audience, presenter, remember } = showPlaces({ displays, current: own.id }, last, wants);
  return [audience.id, presenter?.id, remember];
};

test('a show goes to the display of the last one, else to the largest other one, and its presenter stays', () => {
  expect(chosen([own])).toEqual([1, undefined, false]);
  // Displays 3 and 4 have equal areas, and the first of them wins.
  expect(chosen([own, small, large, equal])).toEqual([3, 1, true]);
  // The remembered place beats the larger display.
  expect(chosen([own, small, large], small.bounds)).toEqual([2, 1, true]);
  expect(chosen([own, large], small.bounds)).toEqual([3, 1, true]); // it isn't there any more
  expect(chosen([own, small], undefined, { ...usual, presenter: false })).toEqual([2, undefined, true]);
  expect(chosen([own, small], undefined, { ...usual, rehearsal: true })).toEqual([1, undefined, false]);
});

// At 1024 the room is tightest: the slides get 1024 - 48 - 480 = 496 pixels, so x is 100 + 16 +
// 496 + 16 = 628 and exactly 480 remain. At 3840 the height limits the slides instead, to 900 - 32
// - 28 = 840.
test.each([1440, 1024, 3840])('beside a show in the window its presenter has room on %i pixels', (width) => {
  const area = { x: 100, y: 20, width, height: 900 };
  const { x, y, ...size } = presenterBeside(area, { width: 1920, height: 1080 });
  expect(size.width).toBeGreaterThanOrEqual(LEAST_PRESENTER.width);
  expect(size.height).toBeGreaterThanOrEqual(LEAST_PRESENTER.height);
  expect(x + size.width).toBeLessThanOrEqual(area.x + area.width);
  expect(y + size.height).toBeLessThanOrEqual(area.y + area.height);
});
