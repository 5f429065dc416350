/*
 * Checks that `StepGhosts` compares objects with where they stand as the edited step begins,
 * leaving later steps out.
 */
import { expect, test } from 'vitest';
import { madePlan, madeSlide } from '../../plans/made-slide.ts';
import { StepGhosts } from './step-ghosts.ts';

test('an object has no copy where only a later step takes it', () => {
  const frame = { x: 0, y: 0, width: 100, height: 50 };
  const box = { id: 'box', type: 'shape', shapeType: 'rectangle', frame };
  // Both steps take no time, so they start together; if this jump counted, x would be 300 against
  // 0 in `plan.objects`, and a copy would appear.
  const jump = { target: { objectId: 'box', parameter: 'frame.x' }, keyframes: [{ id: 'k', time: 0, value: 300 }] };
  const plan = madePlan(
    madeSlide(
      [box],
      [
        { id: 'step', minDuration: 0, curves: [] },
        { id: 'next', start: 'after-previous', minDuration: 0, curves: [jump] },
      ],
    ),
  );
  const section = document.createElement('section');
  new StepGhosts().show(section, { plan, stepId: 'step', objects: plan.objects }, ['box']);
  expect(section.childElementCount).toBe(0);
});
