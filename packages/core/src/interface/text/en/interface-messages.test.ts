/*
 * Checks the problem sentences that windows show, in English and with the wording for the platform
 * `other`. Each message goes through `told`, which formats it with the catalogue from
 * `englishText` and quotes the names of objects. A table compares chosen messages with their exact
 * sentences, and a sweep over the sample messages then looks for signs of a sentence that is
 * missing or badly filled in. The catalogue is built once and shared by all the tests, which only
 * read it.
 */
import { expect, test } from 'vitest';
import type { AnyMessage } from '../../../messages/any-message.ts';
import { formatAuthorMessage } from '../../../messages/format-message.ts';
import { sampleMessages } from '../../../messages/sample-messages.ts';
import { englishText } from '../english.ts';
import { valueInSentence } from '../phrases.ts';

/**
 * Both parts come from one call, so the sentences and the way names are written belong to the same
 * language and platform.
 */
const { authorMessages, messageName } = englishText('other');

/**
 * The callback receives the kind of object and its id, but the kind is dropped: a window shows the
 * quoted name alone. That is why the locked object below reads “card” and the expected sentence
 * supplies the word “Object” itself.
 */
function told(message: AnyMessage): string {
  return formatAuthorMessage(authorMessages, message, (_kind, id) => messageName(id));
}

/**
 * Expected file names go through the same helper as the interface, so these tests check where a
 * marked value stands in the sentence and not which marks it carries.
 */
const velc = valueInSentence('presentation.velc');

// The rows cover different ways of filling a sentence: one marked file name, a reason nested
// inside another message, a list of files joined with “and”, a quoted id, and a plural. In the
// last row two commands select “their backslashes”; a single command would select “its backslash”.
// `%j` prints the message as JSON in the test's title, which shows the code of a failing row.
test.each<[AnyMessage, string]>([
  [
    { code: 'file.read-only', values: { file: 'presentation.velc' } },
    `${velc} is read-only. Make it writable, then try again.`,
  ],
  [
    {
      code: 'file.in-file',
      values: { file: 'slides.md', reason: { code: 'json.syntax', values: { file: 'presentation.velc' } } },
    },
    `${valueInSentence('slides.md')}: ${velc} isn’t valid JSON.`,
  ],
  [
    { code: 'theme-file.file-missing', values: { missing: 'a.png', files: ['master.velc', 'title.velc'] } },
    `“a.png” is missing from the theme’s folder. It is named in ${valueInSentence('master.velc')} and ${valueInSentence('title.velc')}.`,
  ],
  [{ code: 'edit.object-locked', values: { id: 'card' } }, 'Object “card” is locked.'],
  [
    { code: 'scene.picture-code-backslash', values: { id: 'formula', commands: ['frac', 'beta'] } },
    'In the code of image “formula”, “frac” and “beta” lost their backslashes. Choose “Edit…” on the Media tab, then “Update”.',
  ],
])('windows word %j', (message, expected) => {
  // The comparison is exact, so curly quotes, apostrophes and the ellipsis character count too.
  expect(told(message)).toBe(expected);
});

// Reaches as far as `sampleMessages` does: a code without a sample there isn't checked here.
test('every problem has its sentence, also where windows word it differently', () => {
  // A sentence counts as broken when it is empty or starts with white space, or when it contains
  // “undefined” or “[object”. Those last two are what JavaScript writes when a template receives a
  // missing value or a plain object instead of text.
  const broken = sampleMessages().filter(
    (message) => !/^\S/.test(told(message)) || /undefined|\[object/.test(told(message)),
  );
  // Comparing the whole list with an empty one makes a failure show every broken message at once,
  // with its code and values, instead of stopping at the first.
  expect(broken).toEqual([]);
});
