/*
 * Checks the two request readers of `images.ts` without a window or a session. Valid requests must
 * come back with their meaning unchanged, and each refused one must fail with words that name the
 * rule it broke.
 */
import { expect, test } from 'vitest';
import { readImageGenerationPrepareRequest, readImageStyleRequest } from './images.ts';

const ID = '4d36292f-bf99-491a-aabe-defa1f9112dc';
const target = { type: 'slide-background', slide: 's1' };
const restyle = { prompt: 'As ink', transparentBackground: false };

test('requests keep what they mean', () => {
  // Holds each optional key of a generation request at once, so a key the reader forgot to copy
  // would show up as a difference.
  const whole = { sessionId: 'a', target, operation: 'restyle', restyle, press: 2, again: true } as const;
  expect(readImageGenerationPrepareRequest(whole)).toEqual(whole);
  // `previews: true` is the default and is dropped; only false would be carried on.
  expect(readImageStyleRequest({ action: 'list', previews: true })).toEqual({ action: 'list' });
  expect(readImageStyleRequest({ action: 'export', id: ID })).toEqual({ action: 'export', id: ID });
});

// Each row is laid over a small valid request, so the row alone causes the refusal. The last one
// replaces the whole target.
test.each([
  [{ press: 2 }, 'Invalid image press'],
  [{ press: 0, operation: 'restyle' }, 'Invalid image press'],
  [{ restyle }, 'Invalid image restyle'],
  [{ operation: 'remove' }, 'Invalid image operation'],
  [{ again: false }, 'Invalid image again'],
  [{ target: { ...target, object: 'x' } }, 'must have exactly these keys'],
])('a generation with %j is refused', (given, words) => {
  expect(() => readImageGenerationPrepareRequest({ sessionId: 'a', target, ...given })).toThrow(words);
});

// The second id has dots and slashes, which the pattern for style ids does not allow.
test.each([
  [{ action: 'delete' }, 'Invalid style request'],
  [{ action: 'delete', id: '../../../home' }, 'Invalid style identifier'],
  [{ action: 'save', definition: { name: 'Ink' } }, 'must have the key "prompt"'],
])('%j is refused', (request, words) => {
  expect(() => readImageStyleRequest(request)).toThrow(words);
});
