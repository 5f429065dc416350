/*
 * Checks that the places recorded while Markdown is lexed point at the characters where blocks
 * begin. One test spells out the result for a fixed text, the other tries random mixtures of
 * Markdown fragments. Both descend into quotes and list items, because each of these has its own
 * source from which its blocks' places count.
 */
import { array, assert, constantFrom, property } from 'fast-check';
import { expect, test } from 'vitest';
import { velMoraTokens } from './dialect.ts';
import { placeOf, sourceOf } from './source-places.ts';
import type { BlockToken } from './tokens.ts';

/** Each block with what stands in its list's source at its place, up to the end of that line. */
function placedLines(blocks: readonly BlockToken[]): string[] {
  const source = sourceOf(blocks);
  return blocks.flatMap((block) => {
    const place = placeOf(block);
    const line = `${block.type} ${place === undefined ? '?' : source?.slice(place).split('\n', 1)[0]}`;
    if (block.type === 'blockquote') return [line, ...placedLines(block.tokens)];
    if (block.type === 'list') return [line, ...block.items.flatMap((item) => placedLines(item.tokens))];
    return [line];
  });
}

test('blocks stand in the text of what holds them', () => {
  // `d` and `f` have no quote mark, so the list and the inner quote before them are read again.
  const text = 'a\n\n\n> b\n> - c\nd\n> > e\nf\n\n1. g\n\t- h\n2. i';
  const tokens = velMoraTokens(text, { places: true });
  // The tab before `- h` reaches column 4 and the item's words begin at column 3, so one blank
  // stays.
  expect(placedLines(tokens).join(', ')).toBe(
    'paragraph a, space , blockquote > b, paragraph b, list - c, text c, blockquote > e, paragraph e, ' +
      'space , list 1. g, text g, list  - h, text h, text i',
  );
  const list = tokens.at(-1);
  // The first item's raw, `1. g\n\t- h\n`, is 10 characters long.
  expect(list?.type === 'list' && list.items.map(placeOf)).toEqual([0, 10]);
  expect(velMoraTokens(text).map(placeOf).filter(Boolean)).toEqual([]);
});

test('every block begins at its place, however its quote was read', () => {
  // Repeated pieces are drawn more often: a line feed has 3 chances in 17.
  const pieces = [
    'a',
    'b',
    '\n',
    '\n',
    '\n',
    '> ',
    '>',
    '- ',
    '- ',
    '1. ',
    '  ',
    '\t',
    '# ',
    '---',
    '===',
    '```',
    '<p>',
  ];
  const check = (blocks: readonly BlockToken[]) => {
    for (const block of blocks) {
      const firstLine = block.raw.split('\n', 1)[0] ?? '';
      expect(sourceOf(blocks)?.slice(placeOf(block)).startsWith(firstLine)).toBe(true);
      if (block.type === 'blockquote') {
        // The recorder puts this text together itself, chunk by chunk, so it must match the
        // token's.
        expect(sourceOf(block.tokens)).toBe(block.text);
        check(block.tokens);
      }
      if (block.type === 'list') for (const item of block.items) check(item.tokens);
    }
  };
  const texts = array(constantFrom(...pieces), { maxLength: 25 }).map((all) => all.join(''));
  assert(
    property(texts, (text) => check(velMoraTokens(text, { places: true }))),
    { numRuns: 3000, examples: [['>\t\na']] },
  );
});
