/*
 * Measures one resolved slide the way a page would, in two passes. The first finds nothing and
 * yields the signatures; these become the keys of the lookup for the second, which applies the
 * sizes. The later calls show when a result is reused and when words have to be measured again.
 */
import { expect, test } from 'vitest';
import { presentationFieldTable } from '../../words/fields/field-table.ts';
import { resolved } from '../made-slides.ts';
import type { TextNeed } from '../resolution-types.ts';
import { measuredSlide } from './measured-slide.ts';

const note = { id: 'note', type: 'text', 'auto-size': 'height', 'min-height': 50, frame: { x: 10, y: 20, width: 300 } };
const { slide } = resolved(
  { overrides: { grid: { type: 'table' } }, objects: [note] },
  { note: 'Page {{slide-number}}', grid: '| a | b |\n| - | - |\n| c | d |' },
);
/**
 * The order of the ids decides the slide numbers: one comes first in deck('one') and second in
 * deck('zero', 'one').
 */
const deck = (...ids: string[]) => ({
  fields: presentationFieldTable({ slides: ids.map((id) => ({ id, text: {} })) }),
});

test('texts and tables take the sizes that a page measured', () => {
  const context = { theme: 'paper', deck: deck('one') };
  const before = measuredSlide(slide, () => undefined, context);
  // Without measures nothing changes, so the slide itself comes back, not a copy.
  expect(before.slide).toBe(slide);
  expect([...before.awaited.keys()]).toEqual(['grid', 'note']);

  // A text takes a size and a table takes row heights; the wrong kind would count as unmeasured.
  const known = new Map<string, TextNeed>([
    [before.unmeasured.get('note')!, { width: 320, height: 90 }],
    [before.unmeasured.get('grid')!, [200, 40]],
  ]);
  const measured = measuredSlide(slide, (signature) => known.get(signature), context);
  const object = (id: string) => measured.slide.objects.find((each) => each.id === id);
  // Only the height grows: the width stays 300 though the words need 320, and 90 exceeds the
  // minimum of 50.
  expect(object('note')).toMatchObject({ frame: { x: 10, y: 20, width: 300, height: 90 } });
  // The needs are lower bounds for the rows: they add up to 240, yet the table stands at 350.
  expect(object('grid')).toMatchObject({ frame: { height: 350 } });
  expect(measured.slide.textNeeds).toEqual({ grid: [200, 40], note: { width: 320, height: 90 } });
  // The lookup is a new function, but its answers are compared, not its identity.
  expect(measuredSlide(slide, (signature) => known.get(signature), context)).toBe(measured);

  // Another number and another font are other words to measure.
  const later = measuredSlide(slide, (signature) => known.get(signature), { ...context, deck: deck('zero', 'one') });
  // The grid names no field, so its signature outlasts the new slide number.
  expect([...later.unmeasured.keys()]).toEqual(['note']);
  const otherTheme = measuredSlide(slide, (signature) => known.get(signature), { ...context, theme: 'glass' });
  // The theme key is part of both signatures.
  expect(otherTheme.unmeasured.size).toBe(2);
});
