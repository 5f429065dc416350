/*
 * Checks that a change to an object also takes away the animation that would lose its target. One
 * slide with a light and a constrained model serves both tests, and a single step animates
 * properties of each. The expected operations change the step first and the object after it.
 */
import type { LightObject } from '@velmora/core/objects/records/object-record';
import { expect, test } from 'vitest';
import { lightTypeChangeOperation } from './light-type.ts';
import { madeSlide } from './made-slide.ts';
import { removePropertyOperation } from './remove-property.ts';

const size = { width: 1920, height: 1080 };
const light = { id: 'sun', type: 'light', lightType: 'spot', coneAngle: 60, position: { x: 0, y: 0, z: 9 } };
const constraints = [
  { id: 'aim', type: 'aim', target: 'sun', axis: 'z', strength: 1 },
  { id: 'keep', type: 'squash-and-stretch', mode: 'strict', freeAxis: 'y', volume: 1, strength: 1 },
];
/**
 * The id of the keyframe is made of object and parameter, so the expectations below can name it.
 */
const keyed = (objectId: string, parameter: string) => ({
  target: { objectId, parameter },
  keyframes: [{ id: `${objectId} ${parameter}`, time: 1, value: 1 }],
});
const steps = [
  {
    id: 'step',
    minDuration: 1,
    curves: [keyed('sun', 'coneAngle'), keyed('sun', 'intensity'), keyed('robot', 'constraints.aim')],
  },
];
const slide = madeSlide([light, { id: 'robot', type: 'model', constraints }], steps as never);

test('a light that becomes another one loses what only the old one had, with its animation', () => {
  // The cone angle is cleared together with its keyframe, while the animated intensity gets a
  // value. The point of interest is the middle of the slide: half of 1920 by 1080.
  expect(lightTypeChangeOperation(slide, light as LightObject, 'area', size)).toMatchObject({
    operations: [
      { type: 'updateStep', keyframes: { 'sun coneAngle': null } },
      {
        changes: [
          { property: 'lightType', value: 'area' },
          { property: 'coneAngle', value: null, clear: true },
          { property: 'intensity', value: 1 },
          { property: 'pointOfInterest', value: { x: 960, y: 540, z: 0 } },
        ],
      },
    ],
  });
});

test('a constraint goes with the keyframes of its strength, and the last one takes the list along', () => {
  expect(removePropertyOperation(slide, 'robot', 'constraints', 'aim')).toMatchObject({
    operations: [
      { type: 'updateStep', keyframes: { 'robot constraints.aim': null } },
      { changes: [{ property: 'constraints', value: [{ id: 'keep' }] }] },
    ],
  });
  const alone = madeSlide([{ id: 'robot', type: 'model', constraints: constraints.slice(0, 1) }]);
  // No constraint is left, so the property is cleared instead of set to an empty list. This slide
  // has no steps, and the change comes without a batch.
  expect(removePropertyOperation(alone, 'robot', 'constraints', 'aim')).toMatchObject({
    changes: [{ property: 'constraints', value: null, clear: true }],
  });
});
