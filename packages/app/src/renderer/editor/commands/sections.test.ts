import { expect, test } from 'vitest';
import { sectionFrom } from './sections.ts';

test('a section begins at the slide that is shown, and the slides before the first one get a section, too', () => {
  const slides = [{ id: 'a' }, { id: 'b' }];
  const name = 'Untitled section';
  const atB = { type: 'insertSection', beforeSlideId: 'b', name, sectionId: 'new' };
  expect(sectionFrom('b', 'new', { slides })).toEqual({
    type: 'batch',
    operations: [{ type: 'insertSection', beforeSlideId: null, name }, atB],
  });
  expect(sectionFrom('b', 'new', { slides, sections: [{ id: 'one', name }] })).toEqual(atB);
  expect(sectionFrom('a', 'new', { slides })).toEqual({ ...atB, beforeSlideId: 'a' });
});
