/*
 * Runs messageSentence on small hand-built snapshots to pin down whose object names it uses and
 * how it writes its example number.
 */
import { expect, test } from 'vitest';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { messageSentence } from './failure-sentences.ts';

test('an object is named as on the slide that the sentence is about, whatever has its id elsewhere', () => {
  // Both slides hold an object with the same id, so only the slide id passed below can pick Tree
  // over Lamp.
  const slides = ['Lamp', 'Tree'].map((name, index) => ({
    id: `slide-${index}`,
    objects: [{ id: 'one', type: 'shape', name }],
  }));
  const shown = { shown: {}, document: { presentation: { slides } } } as unknown as RuntimeSnapshot;
  const sentence = messageSentence({ code: 'repeater.shape-text', values: { id: 'one' } }, shown, 'slide-1');
  expect(sentence).toContain('Tree');
});

test('a cell without a number gets an example as the presentation writes numbers', () => {
  const shown = { shown: {}, document: { presentation: { slides: [], locale: 'de' } } } as unknown as RuntimeSnapshot;
  const values = { words: 'many', row: 2, column: 2, others: 0 };
  // The example 1500.3 gets the German decimal comma and no grouping mark.
  expect(messageSentence({ code: 'scene.chart-cell-no-value', values }, shown)).toMatch(/ like 1500,3\.$/);
});
