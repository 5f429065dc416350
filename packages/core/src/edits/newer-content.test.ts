/*
 * Checks which objects and slides are held back because they contain something that this version
 * couldn't read. Most cases set a source beside what was read from it, and the difference marks
 * the owner. Others take the unreadable parts from a shared slide, where the format version
 * decides whether they count.
 */
import { expect, test } from 'vitest';
import type { SlideRecord } from '../presentation/file/records.ts';
import { newerObjects, newerSlides, unreadObjectsRefusal } from './newer-content.ts';

/**
 * `extra` lands inside a curve and a cue. The curve's owner is the part of its key before the
 * first dot, `moved`; the cue names its owner in `object`.
 */
const step = (extra: object) => ({
  id: 'one',
  curves: { 'moved.frame.x': { keyframes: {}, ...extra } },
  cues: { c: { type: 'play', object: 'played', ...extra } },
});
const file = (extra: object, more: object[] = []) => ({
  slides: {
    s: {
      objects: [{ id: 'plain' }, { id: 'looks', fill: 'red', ...extra }, ...more],
      overrides: { title: { ...extra } },
      initial: {},
      steps: [step(extra)],
    },
    t: { objects: [] },
  },
});
/**
 * `glow` is in the source only, and `alien` is missing from what was read as a whole, so its
 * parent `holder` is held back with it.
 */
const unread = { source: file({ glow: 1 }, [{ id: 'alien', type: 'hologram', parent: 'holder' }]), read: file({}) };
const ids = ['plain', 'looks', 'title', 'moved', 'played', 'holder', 'alien'];

test('objects are held back for their own record, for their animation and for what stands in them', () => {
  expect(newerObjects('s', ids, { unread })).toEqual(['looks', 'title', 'moved', 'played', 'holder', 'alien']);
  // Without the animation `moved` and `played` are free again, since only a curve and a cue spoke
  // against them.
  expect(newerObjects('s', ids, { unread }, false)).toEqual(['looks', 'title', 'holder', 'alien']);
  expect(newerObjects('t', ids, { unread })).toEqual([]);
});

test('a layout can hold its objects back, too', () => {
  // A layout is compared directly, not looked up by the id of a slide; an undefined entry of the
  // theme is passed over.
  const layout = { source: { objects: [{ id: 'plain', glow: 1 }] }, read: { objects: [{ id: 'plain' }] } };
  expect(newerObjects('s', ids, { theme: [undefined, layout] })).toEqual(['plain']);
});

test('what a colleague with a newer version writes at the same time holds back as well', () => {
  // Effects are keyed by the object they belong to, so `photo` is held back and `card` isn't.
  const step = { id: 'one', effects: { photo: { type: 'exit', effect: 'evaporate' } } };
  const slide: SlideRecord = {
    id: 's',
    layout: 'plain',
    skipped: false,
    objects: {},
    text: {},
    unreadable: { steps: [step] },
  };
  const slides = [slide, { ...slide, id: 't', unreadable: {} }];
  expect(newerObjects('s', ['card', 'photo'], { format: '1.9', slide })).toEqual(['photo']);
  expect(newerSlides(['s', 't'], { format: '1.9', slides })).toEqual(['s']);
  expect(newerSlides(['s'], { format: '1.0', slides })).toEqual([]); // a mistake that two people made together
});

test('slides are held back for their text as well', () => {
  const held = { format: '1.9', slides: [] };
  expect(newerSlides(['s', 't'], { ...held, unread })).toEqual(['s']);
  // This block is tied to its slide by `page` alone; there is no source to compare.
  expect(newerSlides(['s', 't'], { ...held, unread: { markdownBlocks: [{ text: '…', page: 't' }] } })).toEqual(['t']);
});

test('what a plain file holds and nobody can read comes from no newer version', () => {
  // The ids and the change are the same in both calls, so the format alone decides the code.
  const codeIn = (format: string) => unreadObjectsRefusal(format, 'layout', ['card']).code;
  expect([codeIn('1.0'), codeIn('1.9')]).toEqual(['edit.unread-objects-inherited', 'edit.newer-objects-inherited']);
});
