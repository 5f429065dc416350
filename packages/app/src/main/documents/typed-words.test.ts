import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { slideState } from '../outside-changes/slide-state.ts';
import { TypedWords } from './typed-words.ts';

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
