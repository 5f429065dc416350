/*
 * Checks on plain objects, without a window session, which operation starts a section and when an
 * existing section counts as still unnamed.
 */
import { expect, test } from 'vitest';
import { sectionFrom, unnamedSectionAt } from './sections.ts';

test('a section begins at the slide that is shown, and the slides before the first one get a section, too', () => {
  const slides = [{ id: 'a' }, { id: 'b' }];
  const name = 'Untitled section';
  const atB = { type: 'insertSection', beforeSlideId: 'b', name, sectionId: 'new' };
  // An empty title falls back to the untitled name, so the section before is never nameless.
  for (const [title, named] of [
    ['Waves', 'Waves'],
    ['', name],
  ]) {
    expect(sectionFrom('b', 'new', { slides }, title)).toEqual({
      type: 'batch',
      operations: [{ type: 'insertSection', beforeSlideId: null, name: named }, atB],
    });
  }
  // Sections exist already, so no slide is left outside and a single insert is enough.
  expect(sectionFrom('b', 'new', { slides, sections: [{ id: 'one', name }] })).toEqual(atB);
  expect(sectionFrom('a', 'new', { slides })).toEqual({ ...atB, beforeSlideId: 'a' });
});

test('a section that nobody has named yet gets its name, and none is left without slides', () => {
  const slides = ['a', 'b', 'c'].map((id) => ({ id, section: id === 'c' ? 'second' : 'first' }));
  const named = (name: string) => ({
    slides,
    sections: [
      { id: 'first', name },
      { id: 'second', name: 'Untitled section' },
    ],
  });
  expect(unnamedSectionAt('a', named('Waves'), 'Waves')?.id).toBe('first');
  expect(unnamedSectionAt('c', named('Waves'), 'Wind')?.id).toBe('second');
  expect(unnamedSectionAt('a', named('Before lunch'), 'Waves')).toBe(undefined);
  // Slide b follows a in the same section, so nothing begins there, although the name matches.
  expect(unnamedSectionAt('b', named('Waves'), 'Waves')).toBe(undefined);
  // Without sections, both the slide and the place before it yield undefined, which counts as no
  // beginning.
  expect(unnamedSectionAt('a', { slides: [{ id: 'a' }] }, '')).toBe(undefined);
});
