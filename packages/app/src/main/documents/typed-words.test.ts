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
