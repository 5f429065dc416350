/*
 * Checks that a link and its slide settle on the same id, whichever arrives first.
 */
import { expect, test } from 'vitest';
import { awaitedId, linkedIdHere } from './slides-elsewhere.ts';

test('a link leads to a slide of the same id where that says the same, as in a copy of its presentation', () => {
  const from = { id: 'last-year', words: { agenda: ['Agenda', 'Rome'], closing: ['Thank you'], photo: [''] } };
  const here = { id: 'this-year', words: { agenda: ['Agenda', 'Paris'], closing: ['Questions?'], photo: [''] } };
  expect(linkedIdHere('agenda', { from, here })).toBe('agenda');
  // `closing` shares no words, `photo` only blank ones, and `constructor` is in neither record,
  // though plain objects inherit that name.
  for (const id of ['closing', 'photo', 'constructor']) {
    const awaited = linkedIdHere(id, { from, here });
    expect(awaited).toMatch(new RegExp(`^${id}-\\w{6}$`));
    expect(awaitedId(id, { from, here }, new Set([awaited]))).toBe(awaited);
  }
});
