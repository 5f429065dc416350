/*
 * Runs the insertion and copying of slides on one small order, with two slides in `a`, one in `b`
 * and none in `empty`, and then reads operations on sections from plain values. The planners
 * return new lists, so all cases can share the same constants.
 */
import { expect, test } from 'vitest';
import {
  planPresentationSlideDuplication,
  planPresentationSlideInsertion,
  readNavigationOperation,
} from './section-plans.ts';

const sections = [{ id: 'a' }, { id: 'b' }, { id: 'empty' }];
const slides = [
  { id: 'a1', section: 'a' },
  { id: 'a2', section: 'a' },
  { id: 'b1', section: 'b' },
];

// Without a place the slide follows `b1` and joins its section, not the empty one at the end. Null
// means first in the whole order, or first in the section when one is named.
test.each([
  [{}, 'a1 a2 b1 x', 'b'],
  [{ afterSlideId: null }, 'x a1 a2 b1', 'a'],
  [{ sectionId: 'b', afterSlideId: null }, 'a1 a2 x b1', 'b'],
  [{ sectionId: 'empty' }, 'a1 a2 b1 x', 'empty'],
  [{ afterSlideId: 'a1' }, 'a1 x a2 b1', 'a'],
])('a slide inserted with %j', (place, order, section) => {
  const plan = planPresentationSlideInsertion({ sections, slides }, 'x', place);
  expect([plan.slides.map(({ id }) => id).join(' '), plan.slide.section]).toEqual([order, section]);
});

test('a slide stands in the section of its neighbour', () => {
  const insert = (place: object, order = { sections, slides }) => planPresentationSlideInsertion(order, 'x', place);
  expect(() => insert({ afterSlideId: 'a1', sectionId: 'b' })).toThrow('must be in the destination section');
  // A null section asks for no section at all, which is accepted only where there are none.
  expect(() => insert({ sectionId: null })).toThrow('Unknown destination section');
  expect(insert({ sectionId: null }, { sections: [], slides: [] }).slide).toEqual({ id: 'x' });
});

// The copies are asked for in reverse, yet they come out in the order of their sources.
test('copies stand together behind the last slide that was copied', () => {
  const copies = [
    { sourceId: 'a2', copyId: 'y' },
    { sourceId: 'a1', copyId: 'x' },
  ];
  expect(planPresentationSlideDuplication({ sections, slides }, copies)).toEqual([
    ...slides.slice(0, 2),
    { id: 'x', section: 'a' },
    { id: 'y', section: 'a' },
    slides[2],
  ]);
});

test('an operation on sections is read whole or refused', () => {
  const remove = { type: 'deleteSection', sectionId: 'a', withSlides: true };
  expect(readNavigationOperation(remove)).toEqual(remove);
  expect(() => readNavigationOperation({ ...remove, withSlides: 'yes' })).toThrow('withSlides must be a boolean');
  // A missing key is refused before any value is read, hence the other message.
  expect(() => readNavigationOperation({ type: 'deleteSection', sectionId: 'a' })).toThrow('missing or unknown');
});
