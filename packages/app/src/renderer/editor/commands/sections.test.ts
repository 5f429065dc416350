import { expect, test } from 'vitest';
import { sectionFrom } from './sections.ts';

test('a section begins at the slide that is shown, and the slides before the first one get a section, too', () => {
  const slides = [{ id: 'a' }, { id: 'b' }];
  const name = 'Untitled section';
  const atB = { type: 'insertSection', beforeSlideId: 'b', name, sectionId: 'new' };
  for (const [title, named] of [
    ['Waves', 'Waves'],
    ['', name],
  ]) {
    expect(sectionFrom('b', 'new', { slides }, title)).toEqual({
      type: 'batch',
      operations: [{ type: 'insertSection', beforeSlideId: null, name: named }, atB],
    });
  }
  expect(sectionFrom('b', 'new', { slides, sections: [{ id: 'one', name }] })).toEqual(atB);
  expect(sectionFrom('a', 'new', { slides })).toEqual({ ...atB, beforeSlideId: 'a' });
});
