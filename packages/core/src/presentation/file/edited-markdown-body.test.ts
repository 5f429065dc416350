/*
 * Compares two ways of reading an edited text, going on from an earlier reading and starting from
 * the beginning, over random slides and random edits. Wherever the first way gives a result, both
 * must be equal and free of issues.
 */
import { array, assert, constantFrom, nat, property } from 'fast-check';
import { expect, test } from 'vitest';
import { drained } from '../../base/resumable.ts';
import type { Issue } from '../../issues/issue.ts';
import { editedMarkdownBody } from './edited-markdown-body.ts';
import { readMarkdownBody } from './markdown-body.ts';

const front = '---\nvelmora: "1.0"\nid: "0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10"\n---\n';
const words = [
  'x',
  'x\n',
  '\n',
  '```\n',
  '<!--\n',
  '-->\n',
  '<!-- slide\n',
  '\n<!-- text: u -->\ny',
  '\n<!-- notes -->\nz',
];
const starts = ['a', 'b', 'c'].map((id) => `\n<!-- slide: ${id} -->\n\n<!-- text: t -->\n`);
const section = '\n<!-- section: s -->\n# S\n';
/**
 * Naming the words twice makes them 18 of 22 choices, so most inserted pieces leave the markers of
 * slides and sections alone.
 */
const piece = constantFrom(...words, ...words, ...starts, section);

test('after an edit within a slide, all is read as from the beginning', () => {
  let gone = 0;
  // Either there is no section at all, or r opens the text and s stands between the slides b and
  // c.
  const slides = constantFrom('', section.replaceAll('s -', 'r -')).chain((first) =>
    array(constantFrom(...words), { maxLength: 3 }).map((more) => [
      first,
      ...starts.flatMap((start, at) => [start, ...more, ...(first && at === 1 ? [section] : [])]),
    ]),
  );
  // An edit deletes at most one piece and inserts up to two. A position beyond the end appends.
  assert(
    property(slides, nat(12), nat(1), array(piece, { maxLength: 2 }), (before, at, deleted, inserted) => {
      const issues: Issue[] = [];
      const text = front + before.join('');
      const body = readMarkdownBody(text, issues);
      // The earlier text must be without problems, which editedMarkdownBody requires.
      if (issues.length > 0) return;
      const edited = front + before.toSpliced(at, deleted, ...inserted).join('');
      const again = drained(editedMarkdownBody(edited, { text, body }));
      if (!again) return;
      gone++;
      expect(again).toEqual(readMarkdownBody(edited, issues));
      expect(issues).toEqual([]);
    }),
    { numRuns: 1000 },
  );
  // Runs that give no result pass without comparing anything, so enough of them must get this far.
  expect(gone).toBeGreaterThan(100);
});
