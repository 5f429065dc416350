/*
 * Checks that `operationError` turns a thrown value into a code and a sentence, and that a message
 * for authors survives the turn.
 */
import { expect, test } from 'vitest';
import { authored, coded } from './author-message.ts';
import { PresentationOperationRefusedError } from './refused-operation.ts';
import { operationError } from './request-errors.ts';

// The class alone doesn't settle the code: a RangeError counts as an unknown target only if its
// text starts with "Unknown", while a TypeError with such a text is a failed validation. Text that
// nobody expected is replaced by a fixed sentence.
test.each([
  [new PresentationOperationRefusedError({ code: 'edit.group-two' }), 'validation-failed', 'at least two objects'],
  [new RangeError('Unknown slide "a"'), 'unknown-target', 'Unknown slide "a"'],
  [new TypeError('Unknown presentation property.'), 'validation-failed', 'Unknown presentation property.'],
  [authored(new Error(), { code: 'parent.past-range' }), 'validation-failed', 'keep everything in place'],
  [new Error('disk full of secrets'), 'internal', 'Presentation operation failed unexpectedly'],
])('%s is told as %s', (thrown, code, message) => {
  const error = operationError(thrown);
  expect([error.code, error.message]).toEqual([code, expect.stringContaining(message)]);
  expect(operationError(error)).toBe(error);
});

test('what authors can read goes along', () => {
  const thrown = coded(new TypeError(), { code: 'edit.text-changed' });
  expect(operationError(thrown)).toMatchObject({ authorMessage: { code: 'edit.text-changed' } });
});
