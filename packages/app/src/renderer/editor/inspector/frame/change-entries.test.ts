/*
 * Sends one updater through `changesOperation` for an object whose layout has a repeater that the
 * slide overrides, and expects a real change back.
 */
import { expect, test } from 'vitest';
import { madeSlide } from '../../plans/made-slide.ts';
import { NO_STYLE } from '../../plans/object-values.ts';
import { changesOperation } from './change-entries.ts';

test('what the layout gives and the slide took away can be switched on again', () => {
  const frame = { x: 0, y: 0, width: 10, height: 10 };
  const box = { id: 'box', type: 'shape', shapeType: 'ellipse', frame };
  const repeater = { copies: 3 };
  const inherited = { ...box, repeater };
  const slide = {
    ...madeSlide([box]),
    provenance: { objects: { box: { level: 'layout', overridden: ['repeater'], inherited } } },
  } as never;
  // If `shown` were the layout's repeater, the result would equal it, the change would be dropped
  // and the operation would be null.
  const switchOn = { property: 'repeater', value: (shown: unknown) => shown ?? repeater } as const;
  expect(changesOperation(slide, ['box'], [switchOn], NO_STYLE)).toMatchObject({
    changes: [{ property: 'repeater', value: repeater }],
  });
});
