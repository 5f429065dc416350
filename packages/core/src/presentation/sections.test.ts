/*
 * Checks both ways of grouping slides, the strict one that throws on a misplaced slide and the
 * lenient one that moves it to the first section, and the parsing of section lists.
 */
import { expect, test } from 'vitest';
import { flattenSectionSlides, parsePresentationSections, slidesBySection } from './sections.ts';

const sections = [{ id: 'a' }, { id: 'b' }];

test('slides stand together with those of their section', () => {
  const slides = ['b', 'a', 'b'].map((section, index) => ({ id: `s${index}`, section }));
  // Section a is listed first, so s1 leads; s0 and s2 keep their given order within b.
  expect(flattenSectionSlides(sections, slides).map(({ id }) => id)).toEqual(['s1', 's0', 's2']);
  expect(() => flattenSectionSlides([], slides)).toThrow('Slide s0 refers to a section in an unsectioned presentation');
  expect(() => flattenSectionSlides(sections, [{ id: 's' }])).toThrow('Slide s must belong to an existing section');
  expect(slidesBySection(sections, [{ id: 's', section: 'gone' }]).get('a')).toHaveLength(1);
});

test('section lists from outside are checked', () => {
  expect(parsePresentationSections([{ id: 'a', name: ' One\tmore ' }])).toEqual([{ id: 'a', name: 'One more' }]);
  // In turn: no array, an empty name, a line break, an id that is refused (the name A passes
  // below), and no record.
  for (const list of [{}, [{ id: 'a', name: '' }], [{ id: 'a', name: 'A\nB' }], [{ id: 'A', name: 'A' }], [null]]) {
    expect(() => parsePresentationSections(list)).toThrow(TypeError);
  }
  const named = { id: 'a', name: 'A' };
  expect(() => parsePresentationSections([named, named])).toThrow('Section id "a" appears more than once');
  expect(() => parsePresentationSections([{ ...named, title: 'A' }])).toThrow('Section a has unknown properties');
});
