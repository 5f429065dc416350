/*
 * Checks the reckoning behind the graph without rendering it: curves are plotted, ranges fitted,
 * handles found and read back, and values dragged together. The curves are plain objects on one
 * made-up object, and the state before the step is a function that each case can replace. No case
 * depends on another, since the shared constants are only read.
 */
import type { AnimationKeyframe } from '@velmora/core/animation/records';
import { expect, test } from 'vitest';
import { easingOfHandle, graphBezierHandles } from './bezier-handles.ts';
import { graphValueRange, plotGraphCurve, type PlotOptions } from './plot.ts';
import { graphValueDrag } from './value-drag.ts';

const opacity = { objectId: 'sun', parameter: 'opacity' };
const curveOf = (parameter: string, keyframes: readonly AnimationKeyframe[]) => ({
  target: { objectId: 'sun', parameter },
  keyframes,
});
/**
 * Every parameter starts from 0 here, and two seconds are shown.
 */
const options: PlotOptions = { before: () => 0, shown: 2, mode: 'value', type: 'shape' };

test('a jump is drawn as one, and speeds are those of the way', () => {
  // The value holds at 0 until the keyframe and then is 1. Two points at almost the same time make
  // the line upright.
  const held = plotGraphCurve(curveOf('opacity', [{ id: 'a', time: 1, value: 1, interpolation: 'hold' }]), options)!;
  const jump = held.points.findIndex(({ value }) => value === 1);
  expect(held.points[jump]!.time - held.points[jump - 1]!.time).toBeLessThan(0.001);

  // 30 across and 40 down make a way of 50. Covered in one second, that is the speed expected
  // below.
  const there = { id: 'a', time: 1, value: { x: 30, y: 40 } };
  const before: PlotOptions['before'] = ({ parameter }) => (parameter.startsWith('frame.') ? 0 : undefined);
  const moved = curveOf('frame.position', [there]);
  // A whole point has no single value to draw, so in value mode it must be split into axes first.
  expect(plotGraphCurve(moved, { ...options, before })).toBeNull();
  const bent = curveOf('frame.position', [{ ...there, path: { geometry: 'M0 0 C0 1 1 1 1 0' } }]);
  // The curve of the axis has no path of its own. It comes from the whole curve in the last
  // argument, and so x can fall below both of its ends.
  const across = plotGraphCurve(curveOf('frame.x', [{ id: 'a', time: 1, value: 30 }]), { ...options, before }, bent)!;
  expect(across.keyframes).toEqual([{ id: 'a', time: 1, value: 30 }]);
  expect(across.points[60]!.value).toBeLessThan(0); // the way swings out to the left
  const speed = plotGraphCurve(moved, { ...options, before, mode: 'speed' })!;
  expect(speed.points[60]!.value).toBeCloseTo(50);
  expect(plotGraphCurve(curveOf('fill', [{ id: 'a', time: 1, value: '#fff' }]), options)).toBeNull();
});

test('a flat line has room around it, less where hundredths count', () => {
  const flat = (value: number) => [{ target: opacity, points: [{ time: 0, value }], keyframes: [] }];
  // Fractions get 0.05 on either side, other values 1, and an empty graph the range from 0 to 1.
  expect(graphValueRange(flat(0.5), () => true)).toEqual({ low: 0.45, high: 0.55 });
  expect(graphValueRange(flat(0), () => false)).toEqual({ low: -1, high: 1 });
  expect(graphValueRange([], () => true)).toEqual({ low: 0, high: 1 });
});

test('the moves around a keyframe have handles, and these write their easing', () => {
  const curve = curveOf('opacity', [
    { id: 'a', time: 1, value: 1, interpolation: 'ease-in-out' },
    { id: 'b', time: 2, value: 0, interpolation: 'bounce' },
  ]);
  const handles = graphBezierHandles(curve, 0, 'a');
  // The move to b would add its start, but a bounce has no control points. The start of a's move
  // is there because a comes first.
  expect(handles.map(({ owner, end }) => `${owner}${end}`)).toEqual(['a1', 'a0']);
  const [incoming] = handles;
  // The move runs from 0 to 1 in both time and value, so the place can be read directly as x and
  // y.
  expect(easingOfHandle(incoming!, { time: 0.5, value: 1.2 })).toMatchObject({ x2: 0.5, y2: 1.2 });
  expect(easingOfHandle(incoming!, { time: 9, value: 1 })).toMatchObject({ x2: 1 });
});

test('values that are dragged together stay within what they can be', () => {
  const items = [0.2, 0.7].map((value) => ({ target: opacity, type: 'shape' as const, value }));
  expect(graphValueDrag(items, 0.1004)).toEqual([0.3, 0.8]);
  // Each value stops at its own bound: 0.7 ends at 1 while 0.2 still goes the full way.
  expect(graphValueDrag(items, 0.5)).toEqual([0.7, 1]);
  expect(graphValueDrag([{ target: opacity, type: 'shape' }], 0.1)).toEqual([undefined]);
});
