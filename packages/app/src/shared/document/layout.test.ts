/*
 * Checks that the name of a root and its parsed form turn into each other without loss, and that a
 * malformed name parses to nothing. The first table runs each name through the parser and writes
 * the result back, so a name has to be spelled exactly as the writer spells it.
 */
import { expect, test } from 'vitest';
import { parseSharedTypeName, sharedTypeName, type SharedTypeName } from './layout.ts';

const own = { kind: 'own', id: 'photo', number: 0 } as const;
const named = { kind: 'named', id: 'title', number: 0 } as const;

test.each<[string, SharedTypeName]>([
  ['listing/s1', { part: 'listing', slideId: 's1' }],
  ['element/s1/own@photo', { part: 'element', slideId: 's1', inc: own }],
  ['words/s1/own2@photo/3', { part: 'words', slideId: 's1', inc: { ...own, number: 2 }, generation: 3 }],
  ['words/s1/s1/named@title', { part: 'words', slideId: 's1', inc: named, life: 's1' }],
  ['grid/s1/own@photo/9007199254740991', { part: 'grid', slideId: 's1', inc: own, generation: 2 ** 53 - 1 }],
  ['grid/s1/own@photo/past', { part: 'past', slideId: 's1', inc: own }],
  ['grid/s1/own@photo/1/row/r1', { part: 'track', slideId: 's1', inc: own, generation: 1, axis: 'row', id: 'r1' }],
])('%s names a root', (name, parsed) => {
  expect(parseSharedTypeName(name)).toEqual(parsed);
  expect(sharedTypeName(parsed)).toBe(name);
});

// A generation has one spelling: it starts at 1 without leading zeros, so `0` and `01` fail.
// `9007199254740992` is 2 ** 53, one past the last safe integer.
test.each([
  'slides',
  'listing/',
  'listing/s1/s2',
  'element/s1',
  'element/s1/own@photo/1',
  'element/s1/s1/own@photo',
  'words/s1/s1/named1@title',
  'words/s1/own@photo/0',
  'words/s1/own@photo/01',
  'words/s1/own@photo/past',
  'grid/s1/s1/named@title',
  'grid/s1/own@photo/9007199254740992',
  'grid/s1/own@photo/row',
  'grid/s1/own@photo/side/r1',
  'grid/s1/own@photo/row/r1/r2',
])('%s names none', (name) => {
  expect(parseSharedTypeName(name)).toBeUndefined();
});
