/*
 * Plans and applies changes of sections and slide order on real shared documents, then reads the
 * outcome back as `section/slide` strings. The tests share one starting deck of three slides in
 * two sections, and cover moves, creation, deletion, merging of two copies, refused targets and an
 * unreadable placement.
 */
import { expect, test } from 'vitest';
import {
  applyCheckedUpdate,
  copySharedDocument,
  encodeDocument,
  newSharedDocument,
  SharedMap,
  SharedText,
} from './crdt.ts';
import { initSequenceValues, readSequenceValue, writeSequenceValue } from './entity-values.ts';
import { DELETED, type EntityMap, NOTES, sharedDocumentHandles, STEPS } from './layout.ts';
import { initNavigation, planNavigation, PLACEMENT, readNavigation } from './navigation.ts';

const sections = [
  { id: 'start', name: 'Start' },
  { id: 'end', name: 'End' },
];
const slides = [
  { id: 'a', section: 'start' },
  { id: 'b', section: 'start' },
  { id: 'c', section: 'end' },
];

/**
 * Steps and notes are needed beside the sequence: `isSlideMap` rejects a map that lacks one of the
 * three, and such a slide would be neither shown nor accepted in a target.
 */
function newSlide(): EntityMap {
  const slide: EntityMap = new SharedMap();
  initSequenceValues(slide, { layout: 'title' });
  slide.set(STEPS, new SharedMap());
  slide.set(NOTES, new SharedText());
  return slide;
}

function deck(doc = newSharedDocument()) {
  const handles = sharedDocumentHandles(doc);
  // A copied document already holds its slides and is only wrapped. For a fresh one the maps go in
  // first, because `initNavigation` throws unless they match the record.
  if (handles.slides.size === 0) {
    for (const { id } of slides) handles.slides.set(id, newSlide());
    initNavigation(handles, { sections, slides });
  }
  const shown = () => readNavigation(handles).slides.map(({ id, section }) => `${section}/${id}`);
  return { ...handles, shown };
}

test('a slide that moves is the only one with a new place', () => {
  const handles = deck();
  const before = slides.map(({ id }) => readSequenceValue(handles.slides.get(id)!, PLACEMENT));
  const plan = planNavigation(handles, { sections, slides: [slides[1]!, slides[0]!, slides[2]!] });
  handles.doc.transact(() => plan.apply());
  expect(handles.shown()).toEqual(['start/b', 'start/a', 'end/c']);
  const after = slides.map(({ id }) => readSequenceValue(handles.slides.get(id)!, PLACEMENT));
  // Compared by identity, so an untouched slide must give back the same object at both reads.
  expect(after.filter((placement, index) => placement !== before[index])).toHaveLength(1);

  // Planning what already stands finds no differing placement or section field, so applying it
  // must leave the encoded state unchanged.
  const state = encodeDocument(handles.doc);
  planNavigation(handles, { sections, slides: readNavigation(handles).slides }).apply();
  expect(encodeDocument(handles.doc)).toEqual(state);
});

test('sections and slides come, go and are renamed in one plan', () => {
  const handles = deck();
  const target = {
    sections: [
      { id: 'middle', name: 'Middle' },
      { id: 'start', name: 'First' },
    ],
    slides: [{ id: 'new', section: 'middle' }, slides[0]!, { id: 'c', section: 'start' }],
  };
  // `start` is only renamed, so it appears among neither the created nor the deleted ids. The map
  // for `new` must not be in a document yet.
  const plan = planNavigation(handles, target, new Map([['new', newSlide()]]));
  expect(plan.change).toMatchObject({
    createdSectionIds: ['middle'],
    deletedSectionIds: ['end'],
    deletedSlideIds: ['b'],
  });
  plan.apply();
  expect(handles.shown()).toEqual(['middle/new', 'start/a', 'start/c']);
  expect(readNavigation(handles).sections).toEqual(target.sections);
  // A deleted slide keeps its map and only gets a mark, which reading the navigation skips.
  expect(readSequenceValue(handles.slides.get('b')!, DELETED)).toBe(true);
});

test('a slide that somebody moved into a section that somebody else deleted is shown in the first one', () => {
  const mine = deck();
  const theirs = deck(copySharedDocument(mine.doc));
  planNavigation(mine, { sections, slides: [slides[0]!, { id: 'b', section: 'end' }, slides[2]!] }).apply();
  // This side leaves `b` where it was and so writes no placement for it. After the merge `b` still
  // names `end`, which is gone, and falls to `start`.
  planNavigation(theirs, { sections: [sections[0]], slides: [slides[0]!, slides[1]!] }).apply();
  applyCheckedUpdate(mine.doc, encodeDocument(theirs.doc), 'meet');
  expect(mine.shown()).toEqual(['start/a', 'start/b']);
});

test.each([
  ['twice', [slides[0]!, slides[0]!], 'Repeated slide "a"'],
  ['unknown', [{ id: 'x', section: 'end' }], 'Missing inserted slide "x"'],
  ['in no section', [{ id: 'a' }], 'Slide a must belong to an existing section'],
])('a slide that is named %s is refused', (_, target, message) => {
  const handles = deck();
  // This map already belongs to the document, so it is refused as an insertion even though the
  // target itself is valid.
  const held = new Map([['a', handles.slides.get('a')!]]);
  expect(() => planNavigation(handles, { sections, slides: target })).toThrow(message);
  expect(() => planNavigation(handles, { sections, slides }, held)).toThrow('An inserted slide must have a new id');
  expect(() => initNavigation(handles, { sections, slides })).toThrow('Navigation initialization requires');
});

test('a place that cannot be read costs nobody the presentation', () => {
  const handles = deck();
  // An order must be a non-empty string, so 7 makes the whole placement unreadable. `a` then goes
  // last in the last section, although its section still says `start`.
  writeSequenceValue(handles.slides.get('a')!, PLACEMENT, { section: 'start', order: 7 });
  expect(handles.shown()).toEqual(['start/b', 'end/c', 'end/a']);
  // The unreadable placement counts as none, so `a` differs from its target and gets a new one.
  planNavigation(handles, { sections, slides }).apply();
  expect(handles.shown()).toEqual(['start/a', 'start/b', 'end/c']);
});
