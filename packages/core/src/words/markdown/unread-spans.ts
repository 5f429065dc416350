/** Spans whose braces say something that the span can't do. Authors are told of them by line. */
import { lineFeeds } from '../../base/text/lines.ts';
import { velMoraTokens } from './dialect.ts';
import { placedTokens } from './source-places.ts';
import type { BlockToken, InlineToken, UnreadPair } from './tokens.ts';

export interface UnreadSpan {
  /** Counts from 1 at the text's first line. */
  readonly line: number;
  readonly unread: readonly UnreadPair[];
}

export function unreadSpans(markdown: string): UnreadSpan[] {
  return markdown.includes(']{') ? [...inBlocks(velMoraTokens(markdown, { places: true }), 1)] : [];
}

function* inBlocks(blocks: readonly BlockToken[], firstLine: number): Generator<UnreadSpan> {
  for (const { token, line } of placedTokens(blocks)) yield* inBlock(token, firstLine + line);
}

function* inBlock(block: BlockToken, line: number): Generator<UnreadSpan> {
  switch (block.type) {
    case 'paragraph':
    case 'text':
    case 'heading':
      yield* inWords(block.tokens, line);
      return;
    case 'blockquote':
      yield* inBlocks(block.tokens, line);
      return;
    case 'list': {
      let itemLine = line;
      for (const item of block.items) {
        yield* inBlocks(item.tokens, itemLine);
        itemLine += lineFeeds(item.raw);
      }
      return;
    }
    case 'table':
      // The delimiter row stands between the header and the other rows.
      for (const cell of block.header) yield* inWords(cell.tokens, line);
      for (const [index, row] of block.rows.entries()) {
        for (const cell of row) yield* inWords(cell.tokens, line + 2 + index);
      }
  }
}

/** Only words have tokens, and they begin in the line in which their construct begins. */
function* inWords(tokens: readonly InlineToken[], firstLine: number): Generator<UnreadSpan> {
  let line = firstLine;
  for (const token of tokens) {
    if (token.type === 'vq_span' && token.unread) yield { line, unread: token.unread };
    if ('tokens' in token && token.tokens) yield* inWords(token.tokens, line);
    line += lineFeeds(token.raw);
  }
}
