/*
 * Checks how objects hidden at the start of the next slide are found and then shown from its
 * start. Both slides hold the same four objects. What objectsEnteringNext finds is handed to
 * showFromStartOperation, first with all steps and then with steps cut down so that one of them
 * ends up empty. The later cases build on the objects found first.
 */
import { expect, test } from 'vitest';
import { madeSlide } from './made-slide.ts';
import { objectsEnteringNext, showFromStartOperation } from './show-from-start.ts';

const frame = { x: 0, y: 0, width: 10, height: 10 };
const objects = ['faded', 'popped', 'other', 'gone'].map((id) => ({ id, type: 'shape', shapeType: 'ellipse', frame }));
const fade = { objectId: 'faded', parameter: 'opacity' };

test('what the next slide brings in by itself is shown from its start', () => {
  // This object has left by the end of the first slide, so its entrance on the next one doesn't
  // make it a carried object.
  const leaving = [{ objectId: 'gone', kind: 'exit', effect: 'fade', duration: 1 }];
  const before = madeSlide(objects, [{ id: 'leave', minDuration: 1, curves: [], effects: leaving }] as never);
  const next = {
    ...madeSlide(objects, [
      {
        id: 'fade',
        minDuration: 1,
        curves: [
          {
            target: fade,
            keyframes: [
              { id: 'shown', time: 0.5, value: 1 },
              { id: 'dimmed', time: 1, value: 0.5 },
            ],
          },
        ],
      },
      {
        id: 'pop',
        minDuration: 1,
        curves: [],
        effects: [
          { objectId: 'popped', kind: 'enter', effect: 'scale', duration: 1 },
          { objectId: 'gone', kind: 'enter', effect: 'scale', duration: 1 },
        ],
      },
    ] as never),
    initial: [{ target: fade, value: 0 }],
  };
  const carried = objectsEnteringNext(before, next);
  expect(carried.map(({ objectId }) => objectId)).toEqual(['faded', 'popped']);
  // The keyframe at 0.5 is the first that doesn't hide the object. Another follows it, so it stays
  // as a held value from which the dimming starts, and the hidden initial value goes.
  const held = { time: 0.5, value: 1, target: fade, interpolation: 'hold' };
  expect(showFromStartOperation(next, carried)).toEqual({
    type: 'batch',
    operations: [
      { type: 'updateStep', slideId: 'slide', stepId: 'fade', keyframes: { shown: held } },
      { type: 'updateStep', slideId: 'slide', stepId: 'pop', effects: { popped: null } },
      { type: 'updateInitial', slideId: 'slide', values: [{ target: fade, value: null }] },
    ],
  });
  // Nothing else happens in the step.
  const alone = { ...next, steps: next.steps.map((step) => ({ ...step, effects: step.effects?.slice(0, 1) ?? [] })) };
  // With its one effect gone the step would do nothing, so it is deleted instead of updated. The
  // object passed here has no reveals, hence no change to the initial values.
  expect(showFromStartOperation(alone, carried.slice(1))).toEqual({
    type: 'deleteSteps',
    slideId: 'slide',
    stepIds: ['pop'],
  });
  // What plays with it waits for the click from now on.
  const followed = {
    ...alone,
    steps: [...alone.steps, { id: 'on', start: 'with-previous', minDuration: 1, curves: [] }],
  };
  expect(showFromStartOperation(followed as never, carried.slice(1))).toMatchObject({
    operations: [
      { type: 'updateStep', stepId: 'on', start: null },
      { type: 'deleteSteps', stepIds: ['pop'] },
    ],
  });
});
