/*
 * Checks the ends of slide transitions, where layers must stand exactly in place or wholly
 * outside.
 */
import { expect, test } from 'vitest';
import { TRANSITION_TYPES } from '../objects/motion-defaults.ts';
import { transitionFrame } from './transition-frame.ts';

test('every transition ends with the new slide as it is', () => {
  for (const type of TRANSITION_TYPES) {
    if (type === 'none') continue;
    const { to, from, over } = transitionFrame({ type, direction: 'up' }, 1);
    // A layer leaves out what it doesn't change, so these defaults fill the gaps before comparing.
    const whole = { translate: [0, 0], opacity: 1, scale: 1, clip: [0, 0, 0, 0] };
    expect({ ...whole, ...to }, type).toEqual(whole);
    if (over === 'from') expect(from.translate, type).toEqual([0, -1]);
  }
});

test('a pushed slide leaves the way it is told', () => {
  // Vitest's toEqual tells -0 from 0, so the still axis must come out as plain 0.
  expect(transitionFrame({ type: 'push', direction: 'right' }, 0)).toEqual({
    from: { translate: [0, 0] },
    to: { translate: [-1, 0] },
    over: 'to',
  });
  expect(transitionFrame({ type: 'wipe', direction: 'left' }, 0).to.clip).toEqual([0, 0, 0, 1]);
});
