import { expect, test } from 'vitest';
import { newerObjects, newerSlides, unreadObjectsRefusal } from './newer-content.ts';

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
const unread = { source: file({ glow: 1 }, [{ id: 'alien', type: 'hologram', parent: 'holder' }]), read: file({}) };
const ids = ['plain', 'looks', 'title', 'moved', 'played', 'holder', 'alien'];

test('objects are held back for their own record, for their animation and for what stands in them', () => {
  expect(newerObjects('s', ids, { unread })).toEqual(['looks', 'title', 'moved', 'played', 'holder', 'alien']);
  expect(newerObjects('s', ids, { unread }, false)).toEqual(['looks', 'title', 'holder', 'alien']);
  expect(newerObjects('t', ids, { unread })).toEqual([]);
});

test('a layout can hold its objects back, too', () => {
  const layout = { source: { objects: [{ id: 'plain', glow: 1 }] }, read: { objects: [{ id: 'plain' }] } };
  expect(newerObjects('s', ids, { theme: [undefined, layout] })).toEqual(['plain']);
});

test('slides are held back for their text as well', () => {
  expect(newerSlides(['s', 't'], unread)).toEqual(['s']);
  expect(newerSlides(['s', 't'], { markdownBlocks: [{ text: '…', page: 't' }] })).toEqual(['t']);
});

test('what a plain file holds and nobody can read comes from no newer version', () => {
  const codeIn = (format: string) => unreadObjectsRefusal(format, 'layout', ['card']).code;
  expect([codeIn('1.0'), codeIn('1.9')]).toEqual(['edit.unread-objects-inherited', 'edit.newer-objects-inherited']);
});
