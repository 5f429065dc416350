/*
 * Writes a list behind each kind of block within a list item, reads the result with the dialect's
 * lexer and compares the types of the blocks. Separator and marker come from the writer's
 * functions, so writer and lexer are held against each other.
 */
import { expect, test } from 'vitest';
import { listItemMarker, markdownBlockSeparator, takesAlternateMarker } from './block-separators.ts';
import { velMoraTokens } from './dialect.ts';
import type { ListKind, PrecedingBlock } from './block-separators.ts';

const PRECEDING: readonly (readonly [PrecedingBlock, string, string])[] = [
  ['opening', '', 'list'],
  ['words', 'words', 'paragraph list'],
  ['list', '- a', 'list list'],
  ['list', '1. a', 'list list'],
  ['other', '> a', 'blockquote list'],
  ['other', '<div>', 'html list'],
];
/**
 * An ordered list can interrupt a paragraph only when it starts at 1, so a start of 3 takes the
 * other separator.
 */
const LISTS = [
  { kind: 'bullet', start: 1 },
  { kind: 'ordered', start: 1 },
  { kind: 'ordered', start: 3 },
] as const;

test('a list in an item reads back as a block of its own', () => {
  for (const [preceding, before, blocks] of PRECEDING) {
    for (const { kind, start } of LISTS) {
      for (const bare of [false, true]) {
        const kindBefore: ListKind = before.startsWith('-') ? 'bullet' : 'ordered';
        const listBefore = preceding === 'list' ? { kind: kindBefore, alternate: false } : undefined;
        const marker = listItemMarker(kind, start, takesAlternateMarker(kind, listBefore));
        // A bare item has only its marker in the first line; its content follows, indented by the
        // marker's width.
        const list = bare ? `${marker.trimEnd()}\n${' '.repeat(marker.length)}- b` : `${marker}b`;
        const body = before + markdownBlockSeparator(preceding, { kind, start, bare }) + list;
        // Of two line ends in a row only the second is followed by the indent, so blank lines stay
        // empty.
        const [outer, ...rest] = velMoraTokens(`- ${body.replaceAll(/\n(?!\n)/g, '\n  ')}`.replace(/^- \n/, '-\n'));
        const read = outer?.type === 'list' ? outer.items.flatMap((item) => item.tokens) : [];
        const types = read.filter((block) => block.type !== 'space').map((block) => block.type);
        expect(types.join(' ').replace('text', 'paragraph'), body).toBe(blocks);
        expect(rest).toEqual([]);
      }
    }
  }
});
