/**
 * Reads the blocks of a quote. Its paragraphs may go on in lines without a quote mark, however deep they stand in it:
 *
 *     > - words
 *     more words
 *
 * So the lines are read in pieces, each up to where marks end. When the last block then is a list or a quote, it is
 * read again with the lines that follow, and takes those that it can.
 */
import type { Token } from 'marked';

export interface QuoteRules {
  /** Reads blocks and adds them to the list; its last paragraph goes on. */
  blocks(text: string, tokens: Token[]): void;
  list(text: string): Token | undefined;
  quote(text: string): Token | undefined;
}

export interface QuoteContent {
  /** How many of the lines belong to the quote. */
  readonly count: number;
  /** The lines without their marks. */
  readonly text: string;
  readonly tokens: Token[];
}

const MARK = /^ {0,3}>/;
const MARK_AND_BLANK = /^ {0,3}>[ \t]?/;

/** Words can't go on behind these. */
const CLOSED_BLOCKS: ReadonlySet<string> = new Set(['code', 'heading', 'hr', 'html']);

export function readQuoteLines(lines: readonly string[], rules: QuoteRules): QuoteContent {
  const tokens: Token[] = [];
  const texts: string[] = [];
  let next = 0;
  // What a list that was read again has left of its last line.
  let left: string | undefined;
  while (next < lines.length || left) {
    const start = next;
    while (next < lines.length && !MARK.test(lines[next]!)) next++;
    while (next < lines.length && MARK.test(lines[next]!)) next++;
    const piece = lines.slice(start, next).map((line, index) => withoutMark(line, index > 0 || left !== undefined));
    if (left !== undefined) piece.unshift(left);
    const words = piece.join('\n');
    texts.push(start === 0 || left !== undefined ? words : `\n${words}`);
    left = undefined;
    rules.blocks(words, tokens);

    const last = tokens.at(-1);
    if (next === lines.length || CLOSED_BLOCKS.has(last?.type ?? '')) break;
    if (last?.type !== 'blockquote' && last?.type !== 'list') continue;

    // A list ends at the next mark in any case; a quote in the quote takes marks too.
    const isList = last.type === 'list';
    let end = isList ? next : lines.length;
    while (end < lines.length && !lines[end]!.startsWith('>')) end++;
    const following = lines.slice(next, end);
    const more = `${last.raw}\n${(isList ? following : following.map((line) => withoutMark(line))).join('\n')}`;
    const again = isList ? rules.list(more) : rules.quote(more);
    if (!again) break;
    tokens[tokens.length - 1] = again;
    replaceEnd(texts, last.raw.length, again.raw);
    const rest = more.slice(again.raw.length).split('\n');
    next = end - (rest.length - 1);
    if (!isList) break;
    left = rest[0];
  }
  return { count: next, text: texts.join(''), tokens };
}

/** Puts other text in the place of the last characters of the joined texts. */
function replaceEnd(texts: string[], length: number, text: string): void {
  let end = texts.pop() ?? '';
  while (end.length < length && texts.length > 0) end = texts.pop() + end;
  texts.push(end.slice(0, end.length - length) + text);
}

/** A line of the quote's text. One without a mark is words, though it may look like the underline of a heading. */
function withoutMark(line: string, goesOn = false): string {
  return goesOn && /^ {0,3}(?:=+|-+) *$/.test(line) ? `    ${line.trimStart()}` : line.replace(MARK_AND_BLANK, '');
}
