/*
 * Checks what readers get back for a wrong value and what they leave in the issue list that they
 * pass in. The tests that use such a list start with an empty one and compare it whole, so one
 * issue too many fails just as a missing one does.
 */
import { expect, test } from 'vitest';
import { readingNewerMinor } from '../values/format-reading.ts';
import { formatWords } from '../values/formats.ts';
import { readFormatValue } from '../values/read-value.ts';
import { markdownLocator } from './issue-places.ts';
import type { Issue } from './issue.ts';
import { memberRefusalIssue, readableFormatVersion, reportUnknownKeys, uuidOrIssue } from './refusal-issues.ts';

// The last column holds the code, place and message values of the one expected issue. A newer
// minor version such as 1.3 still opens, and the number 1 is as invalid as '01.0'.
test.each([
  ['1.3', 'velc', '1.3', undefined],
  ['2.0', 'velc', undefined, ['newer-major-version', ['velmora'], { declared: '2.0', readable: '1' }]],
  ['01.0', 'md', undefined, ['invalid-format-version', ['frontmatter', 'velmora'], { readable: '1.0' }]],
  [1, 'md', undefined, ['invalid-format-version', ['frontmatter', 'velmora'], { readable: '1.0' }]],
  [undefined, 'velc', undefined, ['missing-key', ['velmora'], { key: 'velmora' }]],
] as const)('version %o of %s', (version, source, read, issue) => {
  const issues: Issue[] = [];
  expect(readableFormatVersion(version, source, issues)).toBe(read);
  expect(issues.map(({ code, at, authorMessage }) => [code, at, authorMessage])).toEqual(
    issue ? [[issue[0], issue[1], expect.objectContaining({ values: expect.objectContaining(issue[2]) })]] : [],
  );
});

test('a refused value is reported at its own place, or kept unread when a newer file may hold it', () => {
  const issues: Issue[] = [];
  const read = readingNewerMinor((reading) => {
    for (const value of ['zz', 5]) {
      try {
        readFormatValue(formatWords(['a']), value, ['slides', 's', 'x'], reading);
      } catch (error) {
        // The error carries the exact place of the value, which wins over the vaguer `['slides']`
        // given here as a fallback.
        memberRefusalIssue(error, ['slides'], issues, 'invalid-value', reading);
      }
    }
  });
  expect(read.kept).toBe(true);
  // The unknown word leaves no issue, the number does. `slideId` isn't passed by the reporter: it
  // comes from the place.
  expect(issues).toMatchObject([{ code: 'invalid-value', at: ['slides', 's', 'x'], slideId: 's' }]);
});

test('unknown keys and wrong ids are told with the word they are about', () => {
  const issues: Issue[] = [];
  reportUnknownKeys({ id: 1, saveId: 2 }, new Set(['id', 'save-id']), [], issues);
  expect(uuidOrIssue('X', ['id'], issues, 'md')).toBeUndefined();
  expect(issues).toMatchObject([
    { code: 'unknown-key', subject: 'saveId', authorMessage: { code: 'file.spelled' } },
    { code: 'invalid-uuid', source: 'md', at: ['id'] },
  ]);
});

test('offsets of the Markdown member are told as lines', () => {
  const locate = markdownLocator('a\n\nb');
  // A line break belongs to the line that it ends, and offset 4, just past the text, still has a
  // line.
  expect([0, 1, 2, 3, 4].map((offset) => locate(offset).line)).toEqual([1, 1, 2, 3, 3]);
});
