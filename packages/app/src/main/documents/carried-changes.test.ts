/*
 * Checks where our typed word may go into a text that another program wrote meanwhile, and where
 * it must be given up.
 */
import { LongText } from '@velmora/core/base/text/long-text';
import { expect, test } from 'vitest';
import { carriedChanges } from './carried-changes.ts';

const text = (lines: string) => lines.replaceAll(', ', '\n');

// Beside it fails since only a line break and “four” lie between both changes. In front of it
// works, because “two” with both its line breaks stayed as it was.
test.each([
  ['in front of it', 'one x, two, three, four, five', 'one x, two, three typed, four, five'],
  ['behind it', 'one, two, three, four, five x, six', 'one, two, three typed, four, five x, six'],
  ['beside it', 'one, two, three, four x, five', undefined],
  ['in the same line', 'one, two, three x, four, five', undefined],
  ['all around it', 'two, three, four', undefined],
])('a change is carried into what another program wrote: %s', (_, theirs, carried) => {
  const member = (words: string) => ({ status: 'present', text: words, sha256: '' }) as const;
  const known = { jsonText: '{}', markdownText: text('one, two, three, four, five') };
  const ours = { markdownText: new LongText([text('one, two, three typed, four, five')]) };
  const found = carriedChanges(known, ours, { json: member('{}'), markdown: member(text(theirs)) });
  expect(found?.markdownText).toBe(carried && text(carried));
});
