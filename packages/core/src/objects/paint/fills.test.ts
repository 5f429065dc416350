/*
 * Checks the CSS written for fills, the places given to gradient stops and the colours read at a
 * point. The tests share one red-to-blue gradient that runs from left to right, so that `x` alone
 * decides its colour.
 */
import { expect, test } from 'vitest';
import type { Gradient, LinearGradient, RadialGradient } from '../records/property-values.ts';
import { fillCss, gradientColorAt, gradientStopPositions } from './fills.ts';

const roles = { accent: '#ff0000', text: '#000000' };
const stops = [{ color: 'accent' }, { color: '#0000ff' }];
const across: LinearGradient = { type: 'linear', angle: 90, stops };
const box = { width: 200, height: 100 };
const left = { x: 0, y: 0, width: 100, height: 100 };
/**
 * A line's length is a fraction of its frame's diagonal: in `left`, 141.42 × 0.7071 gives 100.
 */
const line = { x: 0.5, y: 0.5, length: Math.SQRT1_2 }; // as long as a square is wide

test('writes fills that fill their box', () => {
  expect(fillCss({ type: 'none' })).toEqual({});
  expect(fillCss({ type: 'solid', color: 'accent' })).toEqual({ color: 'var(--color-accent)' });
  expect(fillCss(across).image).toBe('linear-gradient(90deg,var(--color-accent),#0000ff)');
  const radial: RadialGradient = { type: 'radial', center: { x: 0.5, y: 1 / 3 }, shape: 'circle', stops };
  // A region equal to the box counts as none, so the radius is left to CSS as `farthest-corner`.
  const placement = { box, region: { x: 0, y: 0, ...box } };
  expect(fillCss(radial, placement).image).toBe(
    'radial-gradient(circle farthest-corner at 50% 33.333%,var(--color-accent),#0000ff)',
  );
});

test('keeps a gradient on its frame in a larger box', () => {
  const lined = { ...across, line };
  expect(fillCss(lined, { box: left }).image).toBe('linear-gradient(90deg,var(--color-accent) 0%,#0000ff 100%)');
  // The line is centred at 50 and 100 long, so it covers 0 to 100 of the 200 painted: 0% to 50%.
  expect(fillCss(lined, { box, frame: left }).image).toBe('linear-gradient(90deg,var(--color-accent) 0%,#0000ff 50%)');
  expect(fillCss(across, { box, region: { ...left, x: 100 } }).image).toBe(
    'linear-gradient(90deg,var(--color-accent) 50%,#0000ff 100%)',
  );
  const radial: RadialGradient = { type: 'radial', center: { x: 0.5, y: 0.5 }, shape: 'ellipse', stops };
  // From the centre the region reaches 50 both ways; times √2, the ellipse passes through its
  // corners at 70.711.
  expect(fillCss(radial, { box, region: left, frame: left }).image).toBe(
    'radial-gradient(ellipse 70.711px 70.711px at 50px 50px,var(--color-accent) 0%,#0000ff 100%)',
  );
});

test('spreads stops without a position between their neighbours', () => {
  // Open ends become 0 and 1, 0.2 is raised to the 0.5 before it, and the gaps get the midpoints
  // 0.25 and 0.75.
  const positions = [undefined, undefined, 0.5, 0.2, undefined, undefined];
  const placed = positions.map((position) => ({ color: 'text', ...(position !== undefined && { position }) }));
  expect(gradientStopPositions(placed)).toEqual([0, 0.25, 0.5, 0.5, 0.75, 1]);
});

test('tells the colour of a gradient at a point', () => {
  const at = (gradient: Gradient, x: number) => gradientColorAt(gradient, box, roles)?.({ x, y: 50 });
  expect(at(across, 50)).toEqual({ r: 0.75, g: 0, b: 0.25, a: 1 });
  // Channels are weighted by alpha, so halfway to transparent black the red stays 1 and only alpha
  // halves.
  expect(at({ ...across, stops: [{ color: 'accent' }, { color: '#00000000' }] }, 100)).toEqual({
    r: 1,
    g: 0,
    b: 0,
    a: 0.5,
  });
  // With both stops at 0.5 there is no span to divide by: the first colour holds up to and
  // including 100, the second begins past it.
  const hard = { ...across, stops: stops.map((stop) => ({ ...stop, position: 0.5 })) };
  expect(at(hard, 100)).toMatchObject({ r: 1, b: 0 });
  expect(at(hard, 101)).toMatchObject({ r: 0, b: 1 });
  // One colour that the scheme lacks leaves the whole gradient without an answer, even where
  // another stop is known.
  expect(at({ ...across, stops: [{ color: 'gone' }, { color: 'text' }] }, 0)).toBeUndefined();
  const radial: Gradient = { type: 'radial', center: { x: 0, y: 0.5 }, shape: 'circle', stops };
  expect(at(radial, 0)).toMatchObject({ r: 1, b: 0 });
});
