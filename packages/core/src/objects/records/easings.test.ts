/*
 * Checks that readInterpolation shortens an easing only when the shorter spelling means exactly
 * the same motion.
 */
import { expect, test } from 'vitest';
import { readInterpolation } from './easings.ts';

// An undefined second column means that the easing comes back as given. A control point that is
// off by 0.0000001 already keeps its curve from becoming a preset name.
test.each([
  ['bounce', 'bounce'],
  [{ type: 'cubic-bezier', x1: 0.42, y1: 0, x2: 0.58, y2: 1 }, 'ease-in-out'],
  [{ type: 'cubic-bezier', x1: 0.42, y1: 0, x2: 0.58, y2: 1.0000001 }, undefined],
  [{ type: 'elastic', amplitude: 1 }, 'elastic'],
  [
    { type: 'elastic', amplitude: 1, period: 0.3 },
    { type: 'elastic', period: 0.3 },
  ],
  [{ type: 'elastic', amplitude: 2 }, undefined],
  [{ type: 'bounce', bounciness: 0.25 }, 'bounce'],
  [{ type: 'spring', 'damping-ratio': 0.5 }, undefined],
  [{ type: 'anticipate-overshoot', back: 1.70158 }, 'anticipate-overshoot'],
  [{ type: 'overshoot', back: 2 }, undefined],
])('%o is kept as %o', (easing, kept) => {
  expect(readInterpolation(easing, [])).toEqual(kept ?? easing);
});
