/*
 * Checks when the words of an object can be edited in place. Each case selects one shape alone,
 * varies its provenance or its lock, and asks with the scope `text`.
 */
import { expect, it } from 'vitest';
import { madeSlide, SLIDE_ID } from '../plans/made-slide.ts';
import { editKindForSelection } from './edit-kind.ts';

it.each([
  ['opens the words of a slide', {}, 'text'],
  ['opens those of a placeholder', { provenance: { level: 'layout', placeholder: true } }, 'text'],
  ['leaves what the theme draws to the theme', { provenance: { level: 'layout' } }, undefined],
  ['leaves locked words alone', { object: { locked: true } }, undefined],
])('%s', (_, { provenance, object }: { provenance?: object; object?: object }, kind) => {
  const slide = {
    ...madeSlide([{ id: 'rule', type: 'shape', ...object }]),
    provenance: { objects: provenance ? { rule: provenance } : {} },
  } as never;
  const selection = { activeSlideId: SLIDE_ID, objectIds: ['rule'] } as never;
  // A refusal is null, which `?.kind` turns into the undefined that the table expects.
  expect(editKindForSelection({ selection, presentation: { slides: [slide] } }, 'text')?.kind).toBe(kind);
});
