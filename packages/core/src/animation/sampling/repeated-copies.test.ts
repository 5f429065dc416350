/*
 * Checks where a repeated object and its copies stand during a step whose linear curve runs from 0
 * to 100 in 10 seconds. Two cases share the same expected places, a repeated shape moved by its
 * frame and a repeated group moved by its translation, so the copies must lag alike in both.
 */
import { expect, test } from 'vitest';
import type { ObjectRecord } from '../../objects/records/object-record.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import type { PresentationStep } from '../records.ts';
import { sampleSlide } from './sample-slide.ts';

type Made = ObjectRecord & { readonly frame: Frame };
const shape = (id: string, more: object) =>
  ({ id, type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 100, height: 50 }, ...more }) as Made;

test('each copy does what its object does a little later, and flies the same way', () => {
  const move = (objectId: string, parameter: string): PresentationStep => ({
    id: 'move',
    minDuration: 0,
    curves: [
      {
        target: { objectId, parameter },
        keyframes: [
          { id: 'a', time: 0, value: 0, interpolation: 'linear' },
          { id: 'b', time: 10, value: 100, interpolation: 'linear' },
        ],
      },
    ],
  });
  const lagging = {
    copies: 3,
    position: { x: 0, y: 100 },
    rotation: 0,
    scale: 1,
    anchorPoint: { x: 0.5, y: 0.5 },
    stagger: 1,
    staggerRandomness: 0,
    endOpacity: 1,
    positionRandomness: 0,
    rotationRandomness: 0,
    scaleRandomness: 0,
    seed: 0,
  };
  const placesAt = (objects: Made[], step: PresentationStep, time: number) => {
    const sample = sampleSlide({ objects }, { steps: [step] }, { stepId: 'move', time }, { context: {} });
    // The group has no frame and drops out here, so only the places of its shapes are compared.
    return (sample.objects as Made[]).flatMap(({ frame }) =>
      frame ? [[Math.round(frame.x), Math.round(frame.y)]] : [],
    );
  };
  // At 5 seconds the object itself has reached 50. The copies are 1 and 2 seconds behind it, which
  // gives 40 and 30, and each adds another 100 to y.
  const moved = [
    [50, 0],
    [40, 100],
    [30, 200],
  ];
  expect(placesAt([shape('bar', { repeater: lagging })], move('bar', 'frame.x'), 5)).toEqual(moved);
  const row = [{ id: 'row', type: 'group', repeater: lagging } as unknown as Made, shape('bar', { parent: 'row' })];
  expect(placesAt(row, move('row', 'translation.x'), 5)).toEqual(moved);
  // The step waits for the last copy.
  expect(placesAt(row, move('row', 'translation.x'), 12)).toEqual([
    [100, 0],
    [100, 100],
    [100, 200],
  ]);
});
