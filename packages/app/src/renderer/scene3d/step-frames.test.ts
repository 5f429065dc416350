/*
 * Checks which moments and which objects stepFrameAnchors picks from the curves of one step, with
 * a model, a light, a text that has a model and a flat shape.
 */
import type { TimedStep } from '@velmora/core/animation/records';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { expect, test } from 'vitest';
import { stepFrameAnchors } from './step-frames.ts';

test('a step is made ready for whatever it does in space, in its first two rounds', () => {
  const objects = [
    { id: 'tree', type: 'model' },
    { id: 'sun', type: 'light' },
    { id: 'word', type: 'text', model: { type: 'file' } },
    { id: 'box', type: 'shape' },
  ] as unknown as readonly SlideObject[];
  const curve = (objectId: string, parameter: string, time: number, start?: number) => ({
    target: { objectId, parameter },
    keyframes: [{ id: parameter, time, value: 1, ...(start !== undefined && { start }) }],
  });
  const curves = [
    curve('tree', 'opacity', 0.5),
    curve('sun', 'intensity', 0.8),
    curve('word', 'enter.progress', 1, 0.2),
    curve('box', 'opacity', 0.3),
  ];
  // Three rounds are cut to two, so 0.2, 0.5, 0.8 and 1 come back one second later, up to 2. The
  // shape's 0.3 is missing, and the light gives its 0.8 without being in a set.
  const step: TimedStep = { id: 'step', minDuration: 0, curves, repeatCount: 3, pass: 1 };
  expect(stepFrameAnchors(objects, step)).toEqual({
    anchors: [0, 0.2, 0.5, 0.8, 1, 1.2, 1.5, 1.8, 2],
    touched: new Set(['tree', 'word']),
    faded: new Set(['tree', 'word']),
    blurred: new Set(['word']),
  });
});
