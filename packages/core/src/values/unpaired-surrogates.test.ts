/*
 * Checks that a lone half of a surrogate pair is found in keys as well as in values, and how its
 * refusal reads.
 */
import { expect, test } from 'vitest';
import { englishAuthorMessage } from '../messages/author-message.ts';
import { unpairedSurrogate, unpairedSurrogateRefusal } from './unpaired-surrogates.ts';

// The backslashes are doubled so that JSON.parse makes the surrogates.
test.each([
  ['{"a":["\\ud83d\\ude00",{"b":"x\\ud800"}]}', ['a', 1, 'b']],
  ['{"a":{"\\udc00":1}}', ['a', '\udc00']],
  ['{"a":"\\ud83d\\ude00"}', undefined],
])('half a character in %s stands at %j', (json, at) => {
  expect(unpairedSurrogate(JSON.parse(json))).toEqual(at);
});

test('the refusal says which text is wrong', () => {
  expect(englishAuthorMessage(unpairedSurrogateRefusal(['title']))).toBe(
    '"title" must be text with no unpaired surrogate such as \\ud800.',
  );
});
