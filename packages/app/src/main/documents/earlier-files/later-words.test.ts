/*
 * Follows one title through two merges: first with a program's file made from an older copy, then
 * with what a colleague wrote after having read some of that result.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { readByColleague, withLaterWords } from './later-words.ts';

const deck = (title: string): PresentationRecord => ({
  format: '1.0',
  type: 'presentation',
  id: '',
  theme: 'paper',
  slides: [{ id: 'a', layout: 'plain', skipped: false, objects: {}, text: { title } }],
});
const title = ({ slides }: PresentationRecord) => slides[0]!.text.title;

test('words that a program’s older copy lacks are new from nobody, and deleted by nobody who never had them', () => {
  const written = deck('new one');
  const taken = withLaterWords({ base: deck('one'), live: deck('one two three'), file: deck('new one') });
  expect(title(taken)).toBe('new one two three');
  // "four" is in neither earlier state, so it is his own and stays out.
  expect(title(readByColleague(taken, written, deck('new one two three four')))).toBe('new one two three');
  expect(title(readByColleague(taken, written, deck('new one two thr')))).toBe('new one two thr');
  // `written` had "one", so its absence is his deletion; "three" came later and he may never have
  // had it.
  expect(title(readByColleague(taken, written, deck('new two')))).toBe('new one two');
});
