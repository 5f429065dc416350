/*
 * Makes random edits to a text and checks that going on from its earlier cut gives the same parts
 * as cutting the edited text from nothing.
 */
import { array, assert, constantFrom, nat, property, record } from 'fast-check';
import { expect, test } from 'vitest';
import { markdownPartsOf } from './markdown-pages.ts';

const front = '---\nvelmora: "1.1"\nid: "0b8f4c52-6d0e-4f6b-9c1d-2a7e5f3b9d10"\n---\n';
const ids = ['a', 'b', 'c', 'd', 'e', 'f', 'g'];
const slides = ids.map((id) => `\n<!-- slide: ${id} -->\n`);
const sections = ids.slice(0, 3).map((id) => `\n<!-- section: ${id} -->\n# ${id}\n`);
const others = ['\n<!-- text: t -->\nx', '\n<!-- notes -->\n', 'words\n', '\n```\n', '\n<!-- poll -->\n?\n', '\n', ' '];
const piece = constantFrom(...slides, ...sections, ...others);
const pieces = array(piece, { minLength: 1, maxLength: 12 });
const edits = record({ at: nat(12), deleted: nat(2), inserted: array(piece, { maxLength: 2 }) });

test('an edited text is cut as it would be without its earlier parts', () => {
  let gone = 0;
  assert(
    property(pieces, edits, (before, { at, deleted, inserted }) => {
      // The leading section gives the random slides one to stand in; without it, a slide before a
      // section would make the text uncuttable.
      const text = (list: readonly string[]) => `${front}\n<!-- section: z -->\n# Z\n${list.join('')}`;
      const earlier = markdownPartsOf(text(before));
      const edited = text(before.toSpliced(at, deleted, ...inserted));
      if (earlier) gone++;
      expect(markdownPartsOf(edited, earlier)).toEqual(markdownPartsOf(edited));
    }),
    { numRuns: 2000 },
  );
  // Without an earlier cut both sides do the same work and prove nothing, so enough runs must have
  // had one.
  expect(gone).toBeGreaterThan(100);
}, 20_000);
