/**
 * Where paragraph ids stand in the author's Markdown: what is wrong with them, and where each goes. So ids are written
 * into the author's lines and taken out of them without touching the rest.
 */
import { lineFeeds, normalizeNewlines, withoutTrailingBlanks } from '../../base/text/lines.ts';
import { velMoraTokens } from '../markdown/dialect.ts';
import { placedTokens } from '../markdown/source-places.ts';
import { unreadSpans } from '../markdown/unread-spans.ts';
import { commentId, paragraphWords } from './paragraph-ids.ts';
import { readInlineTokens } from './read-inline.ts';
import { semanticPlainText } from './text-blocks.ts';
import type { BlockToken, HtmlBlockToken, InlineToken } from '../markdown/tokens.ts';
import type { UnreadSpan } from '../markdown/unread-spans.ts';
import type { ParagraphIdReading, WordsToken } from './paragraph-ids.ts';

export type ParagraphIdSlip =
  /**
   * An earlier paragraph has the id; a paragraph of a list item has one that isn't its first block; or the paragraph
   * has its own id once more among its words.
   */
  | { readonly kind: 'repeated' | 'later' | 'joined'; readonly line: number; readonly id: string }
  /** A comment looks like an id and isn't read as one. */
  | { readonly kind: 'misspelled'; readonly line: number; readonly comment: string };

export interface TextSlips {
  readonly ids: readonly ParagraphIdSlip[];
  readonly spans: readonly UnreadSpan[];
}

/** What the author of a text block is told. Only rich text has paragraphs with ids. */
export function textSlips(markdown: string, isRichText: boolean): TextSlips {
  return { ids: isRichText ? paragraphIdSlips(markdown) : [], spans: unreadSpans(markdown) };
}

/** The slips with ids in their order; lines count from 1. */
export function paragraphIdSlips(markdown: string): ParagraphIdSlip[] {
  return markdown.includes('<!--') ? [...slipsInBlocks(placedBlocks(markdown))] : [];
}

function* slipsInBlocks(blocks: Iterable<PlacedBlock>): Generator<ParagraphIdSlip> {
  const taken = new Set<string>();
  for (const block of blocks) {
    const line = block.line + 1;
    if (block.kind === 'html') yield* misspelledIds(block.token.raw, line);
    if (block.kind !== 'words') continue;
    const { words, identity } = block;
    if (identity) {
      const { id, at, wrapped } = identity;
      const idLine = line + (wrapped ? lineFeeds(block.token.raw) : lineFeeds(rawOf(words.slice(0, at))));
      if (taken.has(id)) yield { kind: 'repeated', line: idLine, id };
      else if (block.isLater) yield { kind: 'later', line: idLine, id };
      taken.add(id);
    }
    yield* slipsAmongWords(words, line, identity);
  }
}

export interface ParagraphIdSlot {
  /** Counts from 0. */
  readonly line: number;
  readonly column: number;
  /** The item has no paragraph yet: an id needs a line break in front of it. */
  readonly breakless: boolean;
  /** Where the present id stands. */
  readonly identity: readonly IdentityPlace[];
}

export type IdentityPlace =
  | { readonly line: number; readonly from: number; readonly to: number }
  | { readonly line: number; readonly whole: true };

/**
 * The places for ids, in order: one for each paragraph that has an id, shows words or opens a list item. Nothing when a
 * present id isn't found where it must stand.
 *
 * @param padding whether all blanks around an id belong to it, or only the one that separates it from the words
 */
export function paragraphIdSlots(
  markdown: string,
  padding: 'all' | 'separator' = 'all',
): ParagraphIdSlot[] | undefined {
  const text = normalizeNewlines(markdown);
  const lines = text.split('\n');
  const slots: ParagraphIdSlot[] = [];
  for (const block of placedBlocks(text)) {
    if (block.kind === 'emptyItem') {
      slots.push({ line: block.line, column: lines[block.line]?.length ?? 0, breakless: true, identity: [] });
    }
    if (block.kind !== 'words') continue;
    const { words, identity, opensItem } = block;
    if (!identity && !opensItem && !semanticPlainText(readInlineTokens(words)).trim()) continue;
    const slot = paragraphSlot(block, lines, padding);
    if (!slot) return undefined;
    slots.push(slot);
  }
  return slots;
}

function paragraphSlot(
  { token, words, line: firstLine, identity }: PlacedWords,
  lines: readonly string[],
  padding: 'all' | 'separator',
): ParagraphIdSlot | undefined {
  const wordsEnd = identity && !identity.wrapped ? identity.at : words.length;
  const line = firstLine + lineFeeds(rawOf(words.slice(0, wordsEnd)).trimEnd());
  const places: IdentityPlace[] = identity?.wrapped ? [{ line: firstLine + lineFeeds(token.raw), whole: true }] : [];

  // From the last comment to the first, so that each is looked for before those already found.
  let found: { readonly line: number; readonly from: number; readonly to: number } | undefined;
  let column: number | undefined;
  let commentLine = firstLine + lineFeeds(rawOf(words));
  for (let index = words.length - 1; index >= 0; index--) {
    const comment = words[index]!;
    commentLine -= lineFeeds(comment.raw);
    if (!identity || index > wordsEnd || commentId(comment) !== identity.id) continue;
    const written = lines[commentLine] ?? '';
    const start = written.slice(0, found?.line === commentLine ? found.from : undefined).lastIndexOf(comment.raw);
    if (start < 0) return undefined;
    found = { line: commentLine, ...withBlanks(written, start, start + comment.raw.length, padding) };
    places.push(found);
    if (index === wordsEnd) column = found.from;
  }
  column ??= token.type === 'heading' ? headingWordsEnd(lines[line] ?? '') : (lines[line]?.length ?? 0);
  return { line, column, breakless: false, identity: places.toReversed() };
}

/** The range of a comment with the blanks around it that belong to it. */
function withBlanks(line: string, start: number, end: number, padding: 'all' | 'separator') {
  const wordsEnd = withoutTrailingBlanks(line.slice(0, start)).length;
  if (padding === 'separator') return { from: Math.max(wordsEnd, start - 1), to: end };
  return { from: wordsEnd, to: withoutTrailingBlanks(line).length <= end ? line.length : end };
}

/** Before the number signs that may close a heading. */
function headingWordsEnd(line: string): number {
  const words = withoutTrailingBlanks(line);
  return /^[ >\t]*#/.test(line) ? withoutTrailingBlanks(words.replace(/(?<=[ \t])#+$/, '')).length : words.length;
}

/** A comment that its author may have meant as an id. */
const ID_LIKE_COMMENT = /^<!--\s*(?:paragraph[\s-]*)?id\s*[:=]/i;

function* misspelledIds(html: string, firstLine: number): Generator<ParagraphIdSlip> {
  let line = firstLine;
  let end = 0;
  for (let start = html.indexOf('<!--'); start >= 0; start = html.indexOf('<!--', end)) {
    const closer = html.indexOf('-->', start + 4);
    if (closer < 0) return;
    line += lineFeeds(html.slice(end, start));
    end = closer + 3;
    const comment = html.slice(start, end);
    if (ID_LIKE_COMMENT.test(comment)) yield { kind: 'misspelled', line, comment };
    line += lineFeeds(comment);
  }
}

function* slipsAmongWords(
  words: readonly InlineToken[],
  firstLine: number,
  identity?: ParagraphIdReading,
): Generator<ParagraphIdSlip> {
  let line = firstLine;
  for (const [index, token] of words.entries()) {
    const isOwnId = identity && !identity.wrapped && identity.at === index;
    if (identity && !isOwnId && commentId(token) === identity.id) yield { kind: 'joined', line, id: identity.id };
    else if (token.type === 'html' && !isOwnId) yield* misspelledIds(token.raw, line);
    else if ('tokens' in token && token.tokens) yield* slipsAmongWords(token.tokens, line);
    line += lineFeeds(token.raw);
  }
}

/** A paragraph or heading as it stands in the text. */
interface PlacedWords {
  readonly kind: 'words';
  readonly token: WordsToken;
  /** Its line, from 0. */
  readonly line: number;
  /** Its inline tokens, and the box of a task before them. */
  readonly words: readonly InlineToken[];
  readonly identity: ParagraphIdReading | undefined;
  /** It is the paragraph that a list item begins with. */
  readonly opensItem: boolean;
  /** It stands in a list item, and not as its first block. */
  readonly isLater: boolean;
}

type PlacedBlock =
  | PlacedWords
  | { readonly kind: 'html'; readonly token: HtmlBlockToken; readonly line: number }
  /** An item without words, or one that begins with a list. */
  | { readonly kind: 'emptyItem'; readonly line: number };

function placedBlocks(markdown: string): Generator<PlacedBlock> {
  return blocksIn(velMoraTokens(markdown, { places: true }), 0, 'top');
}

function* blocksIn(
  tokens: readonly BlockToken[],
  firstLine: number,
  context: 'top' | 'item' | 'later',
): Generator<PlacedBlock> {
  let isFirst = context === 'item';
  let taken = -1;
  for (const { token, index, line: lineInside } of placedTokens(tokens)) {
    if (index === taken) continue;
    const line = firstLine + lineInside;
    const isLater = context !== 'top' && !isFirst;
    switch (token.type) {
      case 'space':
      case 'checkbox':
        continue;
      case 'paragraph':
      case 'text':
      case 'heading': {
        const { words, identity, takesNext } = paragraphWords(tokens, index, isFirst);
        const opensItem = isFirst && token.type !== 'heading';
        yield { kind: 'words', token, line, words, identity, opensItem, isLater };
        if (takesNext) taken = index + 1;
        break;
      }
      case 'blockquote':
        yield* blocksIn(token.tokens, line, context === 'top' ? 'top' : 'later');
        break;
      case 'list': {
        let itemLine = line;
        for (const item of token.items) {
          const first = item.tokens.find((each) => each.type !== 'space');
          if (!first || first.type === 'list') yield { kind: 'emptyItem', line: itemLine };
          yield* blocksIn(item.tokens, itemLine, 'item');
          itemLine += lineFeeds(item.raw);
        }
        break;
      }
      case 'html':
        yield { kind: 'html', token, line };
    }
    isFirst = false;
  }
}

function rawOf(tokens: readonly InlineToken[]): string {
  return tokens.map((token) => token.raw).join('');
}
