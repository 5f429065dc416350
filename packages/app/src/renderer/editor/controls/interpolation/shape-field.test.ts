/*
 * Pins down how the fields read an easing and write it back: numbers shown as percentages are
 * stored as fractions, null restores the default, and a key that doesn't belong to the easing's
 * kind changes nothing.
 */
import type { Easing } from '@velmora/core/objects/motion-defaults';
import { expect, test } from 'vitest';
import { shapeField, timingField, withShape, withTiming } from './shape-field.ts';

// Each row holds an easing, its field's key, the number shown, the number typed and the resulting
// record. A typed 40 % is stored as 0.4, while back is taken as it is.
test.each<[Easing, string, number, number, Easing]>([
  ['bounce', 'bounciness', 25, 40, { type: 'bounce', bounciness: 0.4 }],
  ['overshoot', 'back', 1.70158, 3, { type: 'overshoot', back: 3 }],
  ['elastic', 'amplitude', 100, 150, { type: 'elastic', amplitude: 1.5 }],
  [{ type: 'spring', 'damping-ratio': 0.2 }, 'damping', 20, 70, { type: 'spring', 'damping-ratio': 0.7 }],
])('%j shows and takes its shape', (easing, key, shown, typed, changed) => {
  const field = shapeField(easing)!;
  expect(field).toMatchObject({ key, value: shown });
  expect(withShape(easing, field.key, typed)).toEqual(changed);
  expect(shapeField(withShape(changed, field.key, null))!.value).toBe(field.defaultValue);
});

test('an easing that has become another one in the meantime stays as it is', () => {
  expect(shapeField('ease-out')).toBeUndefined();
  expect(withShape('ease-out', 'back', 3)).toBe('ease-out');
  expect(withShape('bounce', 'back', 3)).toBe('bounce');
});

test('a spring and a swing can have a time of their own, and fit their move without one', () => {
  expect(timingField('elastic')).toMatchObject({ key: 'period', value: null });
  expect(withTiming('elastic', 'period', 0.3)).toEqual({ type: 'elastic', period: 0.3 });
  // With its period gone only the type is left, so the short form returns.
  expect(withTiming({ type: 'elastic', period: 0.3 }, 'period', null)).toBe('elastic');
  expect(withTiming('bounce', 'response', 1)).toBe('bounce');
  expect(timingField('linear')).toBeUndefined();
});
