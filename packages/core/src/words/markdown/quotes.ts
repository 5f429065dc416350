/**
 * The blocks of a quote. Its paragraphs may go on in lines without a quote mark, however deep they stand in it:
 *
 *     > - words
 *     more words
 *
 * So the lines are read in pieces, each up to where marks end. When the last block then is a list or a quote, it is
 * read again with the lines that follow, and takes those that it can.
 */
import { lineFeeds } from '../../base/text/lines.ts';
import { quoteLines } from './fence-scanner.ts';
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

/** @param text begins with a quote, and may go on behind it */
export function readQuote(text: string, rules: QuoteRules): QuoteContent | undefined {
  if (!MARK.test(text)) return undefined;
  const lines = quoteLines(linesOf(text));
  const tokens: Token[] = [];
  const texts: string[] = [];
  let next = 0;
  let lineFeed = '';
  while (next < lines.length) {
    const start = next;
    while (next < lines.length && !MARK.test(lines[next]!)) next++;
    while (next < lines.length && MARK.test(lines[next]!)) next++;
    const words = lines.slice(start, next).map(withoutMark).join('\n');
    texts.push(start === 0 ? words : `\n${words}`);
    rules.blocks(lineFeed + words, tokens);
    lineFeed = '';

    const last = tokens.at(-1);
    if (next === lines.length || (last?.type !== 'list' && last?.type !== 'blockquote')) continue;
    const longer = readLonger(last, lines, next, rules);
    if (!longer) break;
    tokens[tokens.length - 1] = longer.token;
    replaceEnd(texts, last.raw.length, longer.token.raw);
    next += longer.taken;
    // A line that it leaves stands behind the quote, unless it has a mark.
    if (next < lines.length && !MARK.test(lines[next]!)) break;
    lineFeed = '\n';
  }
  return { count: next, text: texts.join(''), tokens };
}

/** Reads a list or a quote in the quote again with the lines that follow, if it takes any, and tells how many. */
function readLonger(
  { type, raw }: Token,
  lines: readonly string[],
  next: number,
  rules: QuoteRules,
): { readonly token: Token; readonly taken: number } | undefined {
  const following = type === 'list' ? linesWithoutMark(lines, next) : linesOfInnerQuote(raw, lines, next);
  const text = [raw, ...following].join('\n');
  const token = type === 'list' ? rules.list(text) : rules.quote(text);
  const taken = token ? following.length - lineFeeds(text.slice(token.raw.length)) : 0;
  return token && taken > 0 ? { token, taken } : undefined;
}

function* linesOf(text: string): Generator<string> {
  for (let start = 0; start <= text.length;) {
    const end = text.indexOf('\n', start);
    yield end < 0 ? text.slice(start) : text.slice(start, end);
    start = end < 0 ? text.length + 1 : end + 1;
  }
}

/** The lines that a list in the quote may take: it ends at the next mark in any case. */
function linesWithoutMark(lines: readonly string[], start: number): string[] {
  let end = start;
  while (end < lines.length && !MARK.test(lines[end]!)) end++;
  return lines.slice(start, end);
}

/** The lines that a quote in the quote takes, with and without marks. */
function linesOfInnerQuote(raw: string, lines: readonly string[], start: number): string[] {
  const known = raw.split('\n');
  function* all() {
    yield* known;
    for (let index = start; index < lines.length; index++) yield withoutMark(lines[index]!);
  }
  return quoteLines(all()).slice(known.length);
}

/** Puts other text in the place of the last characters of the joined texts. */
function replaceEnd(texts: string[], length: number, text: string): void {
  let end = texts.pop() ?? '';
  while (end.length < length && texts.length > 0) end = texts.pop() + end;
  texts.push(end.slice(0, end.length - length) + text);
}

/** A line of the quote's text. One without a mark is words, though it may look like the underline of a heading. */
function withoutMark(line: string, index = 0): string {
  return index > 0 && /^ {0,3}(?:=+|-+) *$/.test(line) ? `    ${line.trimStart()}` : line.replace(MARK_AND_BLANK, '');
}
