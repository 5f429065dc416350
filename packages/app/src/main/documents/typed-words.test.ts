/*
 * Checks which changes noted by TypedWords count as lost when another state of the presentation
 * arrives. The tests first call note with what the files held and what stands here, so that new
 * words and replaced values are remembered. They then offer possible next states, as a merge of
 * slides or of the whole, or as a full presentation for areLost. The expected answers stand in the
 * order of those states.
 */
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { wholeState } from '../outside-changes/merge-document.ts';
import { slideState } from '../outside-changes/slide-state.ts';
import { TypedWords } from './typed-words.ts';

/**
 * The body has a Yes of its own, so a Yes in the title is the second one on the slide.
 */
const slide = (title: string): SlideRecord => ({
  id: 'one',
  layout: 'plain',
  skipped: false,
  objects: {},
  text: { title, body: 'Yes or no' },
});
const titled = (title: string): PresentationRecord => ({
  format: '1.0',
  type: 'presentation',
  id: '',
  theme: '',
  slides: [slide(title)],
});

test('a word is missed when it goes, also where it stands a second time', () => {
  const typed = new TypedWords();
  const here = titled('Sure? Yes');
  typed.note(titled('Sure?'), here);
  const wouldGo = (title: string) =>
    typed.wouldGo(here, { rewritten: new Map([['one', slideState(slide(title))]]), whole: undefined });
  // Only the second Yes was noted. The first title leaves one Yes of two, the next loses just
  // Sure?, which the files had already, and the last keeps both.
  expect(['Sure?', 'Yes', 'Quite sure? Yes'].map(wouldGo)).toEqual([true, false, false]);
});

test('a word isn’t missed when a colleague writes on behind the same letters', () => {
  const typed = new TypedWords();
  typed.note(titled('So'), titled('So t'));
  const here = titled('So to t');
  // The noted word is the single t. Neither title has it as a word, but "So to th" only adds a
  // letter to "So to t", which puts no words at stake, while "So to" cuts the t off.
  const next = ['So to th', 'So to'];
  const merges = next.map((title) => ({ rewritten: new Map([['one', slideState(slide(title))]]), whole: undefined }));
  expect(next.map((title) => typed.areLost(here, titled(title)))).toEqual([false, true]);
  expect(merges.map((merge) => typed.wouldGo(here, merge))).toEqual([false, true]);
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
  // Notes add up: after both, x 1 and x 2 are remembered as older places, and no opacity as what
  // stood before 0.5.
  typed.note(deck(1), deck(2));
  typed.note(deck(2), here);
  const wouldGo = (next: PresentationRecord, known?: PresentationRecord) =>
    typed.wouldGo(here, { rewritten: new Map([['one', slideState(next.slides[0]!)]]), whole: undefined }, known);
  const nexts = [here, deck(1, 0.5), deck(3), deck(7, 0.5)];
  // Whoever had read x 3 and opacity 0.5 may choose x 7, but x 1 and the absent opacity are older
  // values and count as lost.
  expect(nexts.map((next) => wouldGo(next, here))).toEqual([false, true, true, false]);
  // Here x 3 was never read, so even x 7, which is no older place, is missed.
  for (const known of [undefined, deck(2, 0.5)]) {
    expect(nexts.map((next) => wouldGo(next, known))).toEqual([false, true, true, true]);
  }
});

test('orders and settings are missed like places, but not for what is new among them', () => {
  const deck = (ids: string, countdown: number): PresentationRecord => {
    const shape = { type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 9, height: 9 } } as const;
    // Letter keys keep the order in which they are inserted; digits would be sorted by number, and
    // the order under test would vanish.
    const objects = Object.fromEntries([...ids].map((id) => [id, { type: 'own', object: { ...shape, id } } as const]));
    const slides = [...ids].map((id) => ({ id, layout: 'plain', skipped: false, objects, text: {} }));
    return { format: '1.0', type: 'presentation', id: '', theme: '', countdown, slides };
  };
  const here = deck('bac', 2);
  const wouldGo = (stood: PresentationRecord, next: PresentationRecord, part: 'slide' | 'whole') => {
    const typed = new TypedWords();
    typed.note(stood, here);
    const rewritten = new Map(next.slides.map((slide) => [slide.id, slideState(slide)]));
    const merge =
      part === 'slide' ? { rewritten, whole: undefined } : { rewritten: new Map(), whole: wholeState(next) };
    return typed.wouldGo(here, merge, here);
  };
  const nexts = [deck('abc', 2), deck('badc', 2), deck('cba', 2), deck('bac', 1), deck('bac', 3)];
  const gone = (part: 'slide' | 'whole') => nexts.map((next) => wouldGo(deck('abc', 1), next, part));
  // Compared by shared ids, badc still reads bac, and cba never stood before, so only abc is an
  // older order.
  expect(gone('slide')).toEqual([true, false, false, false, false]);
  // The countdown belongs to the whole: 1 stood before 2 and is missed, while 3 is new.
  expect(gone('whole')).toEqual([true, false, false, true, false]);
});

test('an answer is missed when somebody deletes the comment', () => {
  const author = { author: { name: 'Ada' }, created: '2027-01-02T00:00:00.000Z' };
  const deck = (...replies: readonly string[]): PresentationRecord => {
    const answers = replies.map((id) => ({ id, text: id, ...author }));
    const comment = { id: 'a', text: 'Really?', slide: 's', position: { x: 0, y: 0 }, resolved: false, ...author };
    const comments = [{ ...comment, replies: answers }];
    return { format: '1.0', type: 'presentation', id: '', theme: '', slides: [], comments };
  };
  const typed = new TypedWords();
  typed.note(deck('one'), deck('one', 'two'));
  const wouldGo = (next: PresentationRecord) =>
    typed.wouldGo(deck('one', 'two'), { rewritten: new Map(), whole: wholeState(next) });
  // Only the answer "two" was noted, so losing "one" is no loss; deleting the comment takes "two"
  // along with it.
  expect([deck('two'), deck('one'), { ...deck(), comments: [] }].map(wouldGo)).toEqual([false, true, true]);
});
