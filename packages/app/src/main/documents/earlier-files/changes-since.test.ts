/*
 * Compares the counts that changesSince gives for an older and a newer state, and expects the
 * lower one at the state that the writer had most likely read. The decks are so small that a
 * single word, value or object decides. Differences are checked, not the counts themselves.
 */
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { expect, test } from 'vitest';
import { changesSince } from './changes-since.ts';

test('a missing shape was deleted by who knows later values, and unknown to who knows none', () => {
  const deck = (ids: string, countdown: number): PresentationRecord => {
    const shape = { type: 'shape', shapeType: 'rectangle', frame: { x: 0, y: 0, width: 9, height: 9 } } as const;
    const objects = Object.fromEntries([...ids].map((id) => [id, { type: 'own', object: { ...shape, id } } as const]));
    const slides = [{ id: 'one', layout: 'plain', skipped: false, objects, text: {} }];
    return { format: '1.0', type: 'presentation', id: '', theme: '', countdown, slides };
  };
  // Above zero the older state fits the file better, below zero the newest.
  const more = (old: PresentationRecord, newest: PresentationRecord, file: PresentationRecord) => {
    const [since, now] = changesSince([old, newest], file, 'json');
    return now! - since!;
  };
  // The countdown 2 costs the older state 6, the missing b costs the newest only 4.
  expect(more(deck('a', 1), deck('ab', 2), deck('a', 2))).toBeLessThan(0);
  // With equal countdowns only b tells: its own line and its word in the order make 2.
  expect(more(deck('a', 1), deck('ab', 1), deck('ac', 1))).toBeGreaterThan(1); // also when somebody has read the newest
});

const deckOf = (texts: Readonly<Record<string, string>>): PresentationRecord => {
  const slides = Object.entries(texts).map(([id, title]) => {
    return { id, layout: 'plain', skipped: false, objects: {}, text: { title } };
  });
  return { format: '1.0', type: 'presentation', id: '', theme: '', countdown: 0, slides };
};

test('what is gone since from both tells nothing of what somebody had read', () => {
  const states = [deckOf({ one: 'A', two: 'Many words that he deleted' }), deckOf({ one: 'A typed' })];
  // Slide two, if it counted, would add a line and five words to the older state and turn 4
  // against 3 around.
  const [since, now] = changesSince(states, deckOf({ one: 'A his' }), 'markdown');
  expect(now).toBeGreaterThan(since!);
});

test('who writes a common word once more, or adds slides, doesn’t seem to have read the newest state', () => {
  const states = [deckOf({ one: 'Sun and rain' }), deckOf({ one: 'Sun and rain typed' })];
  const files = [{ one: 'Sun and rain and snow and ice' }, { one: 'Sun and rain', two: 'A', three: 'B', four: 'C' }];
  for (const file of files) {
    const [since, now] = changesSince(states, deckOf(file), 'markdown');
    // The missing "typed" decides: 7 against 6 for the first file, as no further "and" passes for
    // known.
    expect(now).toBeGreaterThan(since!);
  }
});
