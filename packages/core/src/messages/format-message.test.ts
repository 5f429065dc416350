/*
 * Checks the path from a message to its sentence, and the two rewrites a message can go through
 * before that: `messageWithin` shortens key paths to a field, and `renamedSlide` swaps a slide's
 * id for a name. Both also reach into nested reasons.
 */
import { expect, test, vi } from 'vitest';
import type { KeyPath } from './any-message.ts';
import { setUnexpectedErrorSink } from './caught-errors.ts';
import { AUTHOR_MESSAGES } from './english/author-messages.ts';
import { formatAuthorMessage, locationText, messageWithin, renamedSlide } from './format-message.ts';
import type { AuthorMessage } from './message-record.ts';

test('ids are named as the reader knows them, also in reasons', () => {
  const message: AuthorMessage = {
    code: 'edit.slide-refused',
    values: { slide: 's1', reason: { code: 'edit.all-locked', values: { action: 'delete', ids: ['a', 'b'] } } },
  };
  // The callback supplies the quotation marks itself, so the slide's 4 stands bare. For a list of
  // ids it is called once per id, with the singular kind.
  const named = formatAuthorMessage(AUTHOR_MESSAGES, message, (kind, id) => (kind === 'slide' ? '4' : `“${id}”`));
  expect(named).toBe('Slide 4 can’t be edited. Objects “a” and “b” are locked and can’t be deleted.');
});

// `constructor` is a name every plain object inherits, so a lookup that went beyond the
// catalogue's own keys would find a function for it.
test.each(['future.code', 'constructor'])(
  'the code %s has no sentence: the reader is told, and the log why',
  (code) => {
    const sink = vi.fn();
    setUnexpectedErrorSink(sink);
    const message = { code: 'file.in-file', values: { file: 'slides.md', reason: { code } } };
    // Only the unknown reason is replaced; the sentence around it still names the file.
    expect(formatAuthorMessage(AUTHOR_MESSAGES, message)).toBe('slides.md: Something went wrong.');
    expect(sink.mock.calls[0]?.[0]).toMatchObject({ message: expect.stringContaining(`"${code}"`) });
  },
);

test('a key path shows list indexes in brackets', () => {
  expect(locationText(['slides', 'intro', 'objects', 2, 'fill'])).toBe('slides.intro.objects[2].fill');
});

const missing = (at: KeyPath): AuthorMessage => ({ code: 'format.missing-key', values: { key: 'id', at } });

test('beside its field, a message names only what lies within the field', () => {
  const field = ['slides', 'intro'];
  expect(messageWithin(missing([...field, 'objects']), field)).toEqual(missing(['objects']));
  // Nothing is left of the path after the prefix, and this code has a sentence without `at`, so
  // the key is dropped.
  expect(messageWithin(missing(field), field)).toEqual({ code: 'format.missing-key', values: { key: 'id' } });
  // A path that ends before the prefix does isn't within the field and stays whole.
  expect(messageWithin(missing(['slides']), field)).toEqual(missing(['slides']));

  const boolean: AuthorMessage = { code: 'file.boolean', values: { at: field } };
  // This code isn't among `FIELDLESS_CODES`, so it keeps the full path instead of an empty one.
  expect(messageWithin(boolean, field)).toEqual(boolean);

  const choice: AuthorMessage = { code: 'format.any-of', values: { reasons: [missing(field)] } };
  expect(messageWithin(choice, field)).toEqual(choice);
});

test('a slide’s id gives way to a name where the message names that slide', () => {
  const message: AuthorMessage = {
    code: 'edit.slide-refused',
    values: { slide: 's1', reason: { code: 'edit.newer-slides', values: { ids: ['s1', 's2'] } } },
  };
  // Only the nested list holds `s2`; the outer `s1` stays.
  expect(renamedSlide(message, 's2', 'Title')).toEqual({
    code: 'edit.slide-refused',
    values: { slide: 's1', reason: { code: 'edit.newer-slides', values: { ids: ['s1', 'Title'] } } },
  });
  // `toBe`, because callers get the same object back when nothing was renamed, even with a nested
  // reason.
  expect(renamedSlide(message, 's3', 'Title')).toBe(message);
});
