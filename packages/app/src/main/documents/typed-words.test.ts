import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { array, assert, constantFrom, property } from 'fast-check';
import { expect, test } from 'vitest';
import { slideState } from '../outside-changes/slide-state.ts';
import { newWords, TypedWords, wordsIn } from './typed-words.ts';

test('a word is missed when it goes, also where it stands a second time', () => {
  const slide = (title: string): SlideRecord => ({
    id: 'one',
    layout: 'plain',
    skipped: false,
    objects: {},
    text: { title, body: 'Yes or no' },
  });
  const deck = (title: string): PresentationRecord => ({
    format: '1.0',
    type: 'presentation',
    id: '',
    theme: '',
    slides: [slide(title)],
  });
  const typed = new TypedWords();
  const here = deck('Sure? Yes');
  typed.note(deck('Sure?'), here);
  const wouldGo = (title: string) =>
    typed.wouldGo(here, { rewritten: new Map([['one', slideState(slide(title))]]), headings: undefined });
  expect(['Sure?', 'Yes', 'Quite sure? Yes'].map(wouldGo)).toEqual([true, false, false]);
});

test('a place or opacity is missed when an older one comes back, and any other one where nobody had read it', () => {
  const deck = (x: number, opacity?: number): PresentationRecord => {
    const object = {
      id: 'card',
      type: 'shape',
      frame: { x, y: 0, width: 9, height: 9 },
      ...(opacity && { opacity }),
    } as const;
    const slide: SlideRecord = {
      id: 'one',
      layout: 'plain',
      skipped: false,
      objects: { card: { type: 'own', object: { ...object, shapeType: 'rectangle' } } },
      text: {},
    };
    return { format: '1.0', type: 'presentation', id: '', theme: '', slides: [slide] };
  };
  const typed = new TypedWords();
  const here = deck(3, 0.5);
  typed.note(deck(1), deck(2));
  typed.note(deck(2), here);
  const wouldGo = (next: PresentationRecord, known?: PresentationRecord) =>
    typed.wouldGo(here, { rewritten: new Map([['one', slideState(next.slides[0]!)]]), headings: undefined }, known);
  const nexts = [here, deck(1, 0.5), deck(3), deck(7, 0.5)];
  expect(nexts.map((next) => wouldGo(next, here))).toEqual([false, true, true, false]);
  for (const known of [undefined, deck(2, 0.5)]) {
    expect(nexts.map((next) => wouldGo(next, known))).toEqual([false, true, true, true]);
  }
});

test('the new words of a text are those that the older one lacks', () => {
  const piece = constantFrom('a', 'ab', 'é', 'b', '𝒳', ' ', '\n', '-', 'c1');
  const text = array(piece, { maxLength: 12 }).map((pieces) => pieces.join(''));
  assert(
    property(text, text, text, text, (head, old, now, tail) => {
      const [older, newer] = [[head + old + tail], [head + now + tail]];
      const known = wordsIn(older);
      expect(new Set(newWords(older, newer))).toEqual(new Set([...wordsIn(newer)].filter((word) => !known.has(word))));
    }),
    { numRuns: 2000 },
  );
});
