/**
 * Paragraph ids. An animation names a paragraph by its id, which stands in the Markdown as a comment behind the words
 * and so moves with them:
 *
 *     The first point <!-- id: k3x9a2 -->
 *
 * An editor that wraps lines may have put the comment on a line of its own, right below the paragraph.
 */
import { withoutTrailingBlanks } from '../../base/text/lines.ts';
import { STABLE_ID_PATTERN } from '../../base/text/stable-ids.ts';
import { readInlineTokens } from './read-inline.ts';
import type { BlockToken, HeadingToken, InlineToken, ParagraphToken, TightParagraphToken } from '../markdown/tokens.ts';
import type { ReadingOptions } from './read-inline.ts';
import type { RichTextNode } from './record.ts';

const ID_COMMENT = new RegExp(`^<!--[ \\t]*id:[ \\t]*(${STABLE_ID_PATTERN})[ \\t]*-->$`);

/** The id that a comment gives, when it is a paragraph id and nothing else. */
export function idOfComment(comment: string): string | undefined {
  return ID_COMMENT.exec(comment)?.[1];
}

export function paragraphIdComment(id: string): string {
  return `<!-- id: ${id} -->`;
}

export interface ParagraphIdReading {
  readonly id: string;
  /** The index of the comment among the paragraph's tokens, or the one behind its words. */
  readonly at: number;
  /** The id stands on the line below. */
  readonly wrapped: boolean;
  /** The words without the id. */
  readonly content: RichTextNode[];
}

export type WordsToken = ParagraphToken | TightParagraphToken | HeadingToken;

export interface ParagraphWords {
  /** With the box of a task before them. */
  readonly words: readonly InlineToken[];
  readonly identity: ParagraphIdReading | undefined;
  /** The next block is its id and no block of its own. */
  readonly takesNext: boolean;
}

/** The words of the paragraph or heading at the index, and its id. */
export function paragraphWords(
  tokens: readonly BlockToken[],
  index: number,
  opensItem: boolean,
  options: ReadingOptions = {},
): ParagraphWords {
  const token = tokens[index] as WordsToken;
  const before = tokens[index - 1];
  const words = before?.type === 'checkbox' ? [before, ...token.tokens] : token.tokens;
  const below = nextLineId(tokens, index);
  const identity = paragraphIdOf(words, options, below, opensItem && token.type !== 'heading');
  return { words, identity, takesNext: identity !== undefined && identity.id === below };
}

/**
 * The id of a paragraph or a heading. Only what has something in it has an id, but the words of a list item may be
 * empty.
 *
 * @param below the id on the line below, as `nextLineId` gives it
 */
function paragraphIdOf(
  tokens: readonly InlineToken[],
  options: ReadingOptions = {},
  below?: string,
  opensItem = false,
): ParagraphIdReading | undefined {
  const last = tokens.findLastIndex((token) => token.type !== 'text' || withoutTrailingBlanks(token.raw) !== '');
  const own = commentId(tokens[last]);
  const id = own ?? below;
  if (id === undefined) return undefined;
  const at = own === undefined ? last + 1 : last;
  const content = readInlineTokens(wordsWithoutId(tokens.slice(0, at), id), [], options);
  return content.length > 0 || opensItem ? { id, at, wrapped: own === undefined, content } : undefined;
}

/** The id that stands alone on the line below the block at the index. */
function nextLineId(tokens: readonly BlockToken[], index: number): string | undefined {
  const next = tokens[index + 1];
  if (next?.type !== 'html' || tokens[index]?.raw.endsWith('\n\n')) return undefined;
  return idOfComment(next.raw.trim());
}

export function commentId(token: InlineToken | undefined): string | undefined {
  return token?.type === 'html' ? idOfComment(token.raw) : undefined;
}

/** Whether the id of this paragraph or heading can be written. An empty paragraph has a line of its own, too. */
export function canHaveParagraphId(node: RichTextNode): boolean {
  return node.type === 'paragraph' || (node.type === 'heading' && Boolean(node.content?.length));
}

/** What stands behind the words of a paragraph or heading on their last line. */
export function paragraphIdEnding(node: RichTextNode): string {
  const id = node.attrs?.id;
  return typeof id === 'string' && canHaveParagraphId(node) ? ` ${paragraphIdComment(id)}` : '';
}

/** The words before an id, without the blanks that separate them from it and without copies of the id. */
function wordsWithoutId(tokens: readonly InlineToken[], id: string): InlineToken[] {
  const words: InlineToken[] = [];
  for (const token of tokens) {
    if (commentId(token) === id) trimLastWords(words);
    else words.push(token);
  }
  trimLastWords(words);
  return words;
}

function trimLastWords(words: InlineToken[]): void {
  const last = words.at(-1);
  if (last?.type === 'text') words[words.length - 1] = { ...last, text: withoutTrailingBlanks(last.text) };
}
