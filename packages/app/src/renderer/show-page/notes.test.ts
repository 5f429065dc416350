/*
 * Runs the notes part on made-up decks and states, cast to the types of the show because they hold
 * only the fields that the part reads. One test checks the direction of each line, the other the
 * scroll position when the size changes.
 */
import { expect, onTestFinished, test } from 'vitest';
import type { ShowDeck } from '../../shared/contracts/show-page.ts';
import type { ShownShow } from '../../shared/show/running-show.ts';
import { slideNotes } from './notes.ts';

test('in an Arabic presentation notes that begin with a foreign name are read as the others', () => {
  const lines = ['React Native إطار!', 'Horizon Inc.'];
  const notes = slideNotes({ slides: [{ notes: lines }], settings: { locale: 'ar' } } as unknown as ShowDeck, 'notes');
  notes.update({ state: { slide: 0, notesVisible: true } } as unknown as ShownShow);
  // The first line begins with Latin letters but holds an Arabic word, so it follows the
  // presentation; the second has nothing Arabic in it.
  expect(Array.from(notes.element.children, (line) => (line as HTMLElement).dir)).toEqual(['rtl', 'ltr']);
});

test('who makes the notes larger goes on reading where they were', () => {
  const lines = Array.from({ length: 40 }, (_, line) => `Line ${line}`);
  const notes = slideNotes({ slides: [{ notes: lines }], settings: {} } as unknown as ShowDeck, 'notes');
  document.body.append(notes.element);
  onTestFinished(() => notes.element.remove());
  // The size reaches the words only through `--notes-size`, and without a fixed height nothing
  // would scroll.
  notes.element.style.cssText = 'height:200px;overflow:auto;font-size:calc(var(--notes-size) * 1px)';
  const sized = (notesSize: number) =>
    notes.update({ state: { slide: 0, notesVisible: true, notesSize } } as unknown as ShownShow);
  const first = () => {
    const { top } = notes.element.getBoundingClientRect();
    return [...notes.element.children].find((line) => line.getBoundingClientRect().bottom > top)!.textContent;
  };

  sized(12);
  notes.element.children[20]!.scrollIntoView();
  // No pause before this: the first update has asked for a frame that scrolls back to the top.
  sized(40);
  expect(first()).toBe('Line 20');
});
