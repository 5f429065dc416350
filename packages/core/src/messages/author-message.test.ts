/*
 * Checks how thrown values turn into messages for the author, and what refusals carry. An error
 * with a message gives that message back; one without goes to the sink for unexpected errors and
 * comes back in general words. The sink is shared by the whole module, so each test that counts
 * reports first sets a mock of its own. Refusals are returned and not thrown, which lets the last
 * test build them right in its table.
 */
import { expect, test, vi } from 'vitest';
import {
  AuthorError,
  authored,
  authorReason,
  coded,
  inFile,
  isAuthorError,
  missingKeyRefusal,
  numberRefusal,
  unknownKeyRefusal,
  wordsRefusal,
} from './author-message.ts';
import { setUnexpectedErrorSink } from './caught-errors.ts';
import type { AuthorMessage } from './message-record.ts';

test('the type check asks for the values that a sentence needs', () => {
  const messages: readonly AuthorMessage[] = [
    { code: 'file.exists-in', values: { name: 'a', folder: 'b' } },
    // @ts-expect-error a value is missing
    { code: 'file.exists-in', values: { name: 'a' } },
    // @ts-expect-error the reason lacks its place
    { code: 'file.in-file', values: { file: 'a', reason: { code: 'file.uuid' } } },
    // @ts-expect-error no sentence has this code
    { code: 'file.exists' },
  ];
  expect(messages).toHaveLength(4);
});

test('an error says its message in English and keeps it', () => {
  const error = new AuthorError({ code: 'name.empty' });
  expect(error).toMatchObject({ name: 'AuthorError', message: 'Enter a name.', authorMessage: { code: 'name.empty' } });
  expect(isAuthorError(error)).toBe(true);
  // `coded` adds a message but leaves the name "TypeError", and `isAuthorError` goes by the name.
  // `authored` in the next line changes the name too.
  expect(isAuthorError(coded(new TypeError(), { code: 'name.empty' }))).toBe(false);
  expect(authorReason(authored(new RangeError(), { code: 'name.empty' }))).toEqual({ code: 'name.empty' });
});

test('a fault of the program is told to the log once and to the author in general words', () => {
  const sink = vi.fn();
  setUnexpectedErrorSink(sink);
  // The same object goes in twice and gets the same answer, but the set of reported errors stops
  // the second report. A string such as "boom" can't be held in that set and goes straight to the
  // sink.
  const fault = new Error('x is not a function');
  expect(authorReason(fault)).toEqual({ code: 'internal.unexpected' });
  authorReason(fault);
  authorReason('boom');
  expect(sink.mock.calls).toEqual([[fault], ['boom']]);
});

test('a full drive is told as such, whoever wrote to it', () => {
  expect(authorReason(Object.assign(new Error(), { code: 'ENOSPC' }))).toEqual({ code: 'folder.drive-full' });
});

test('a file that the system can’t read is named; a wrong call of ours counts as a fault', () => {
  const sink = vi.fn();
  setUnexpectedErrorSink(sink);
  const failed = Object.assign(new Error(), { code: 'EACCES' });
  expect(inFile('slides.md', failed)).toEqual({ code: 'file.read-failed', values: { file: 'slides.md' } });
  expect(sink).not.toHaveBeenCalled();
  // The underscores in this code keep it from matching the pattern for system failures, which
  // EACCES does match. So it is reported as a fault.
  inFile('slides.md', Object.assign(new TypeError(), { code: 'ERR_INVALID_ARG_TYPE' }));
  expect(sink).toHaveBeenCalledOnce();
});

// For "cornerRadius" the message points to the key itself, while `at` on the error stays with the
// record around it. An infinite maximum is left out of the expected value.
test.each([
  [
    unknownKeyRefusal(['objects', 'a'], 'cornerRadius', ['corner-radius']),
    { code: 'file.spelled', values: { at: ['objects', 'a', 'cornerRadius'], spelling: 'corner-radius' } },
    { at: ['objects', 'a'], unknownKey: 'cornerRadius' },
  ],
  [
    unknownKeyRefusal([], 'colour', new Set(['color'])),
    { code: 'format.unknown-key', values: { key: 'colour' } },
    { at: [] },
  ],
  [missingKeyRefusal([], 'id'), { code: 'format.missing-key', values: { key: 'id' } }, { at: ['id'] }],
  [
    numberRefusal(['x'], { minimum: 0, maximum: Infinity }, true),
    { code: 'format.must-be', values: { at: ['x'], expected: { kind: 'number', minimum: 0, whole: true } } },
    { name: 'RangeError' },
  ],
  [
    wordsRefusal(['x'], { describe: 'describe.color' }),
    { code: 'format.must-be', values: { at: ['x'], expected: { kind: 'text', describe: 'describe.color' } } },
    { name: 'TypeError' },
  ],
])('%s', (error, message, fields) => {
  expect(error.authorMessage).toEqual(message);
  // Compares only the fields that a row lists, whereas the message above must match as a whole.
  expect(error).toMatchObject(fields);
});
