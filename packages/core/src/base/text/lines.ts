/**
 * Lines of a text. Members are read in one form, in which a line feed alone ends a line: every offset that
 * readers, issues and edits tell counts UTF-16 code units of that form.
 */
import { withoutByteOrderMark } from './utf8.ts';

/** The text of a member of a presentation as every reader takes it. */
export function normalizePresentationSource(text: string): string {
  return normalizeNewlines(withoutByteOrderMark(text));
}

export function normalizeNewlines(text: string): string {
  return text.includes('\r') ? text.replace(/\r\n?/g, '\n') : text;
}

export function lineFeeds(text: string): number {
  let count = 0;
  for (let at = text.indexOf('\n'); at !== -1; at = text.indexOf('\n', at + 1)) count++;
  return count;
}

/** Where the line after the one at the offset begins: the end of the text for the last line. */
export function lineEndAfter(text: string, offset: number): number {
  return text.indexOf('\n', offset) + 1 || text.length;
}

/** A stretch of the text from `start` to before `end`. */
export interface TextRange {
  readonly start: number;
  readonly end: number;
}

/** What stands between two offsets without the blank lines before and after it. */
export function filledRange(text: string, from = 0, limit = text.length): TextRange {
  let start = from;
  while (start < limit) {
    const next = Math.min(lineEndAfter(text, start), limit);
    if (!isBlank(text, start, next)) break;
    start = next;
  }
  if (start === limit) return { start: from, end: from };
  let end = limit;
  for (let lineBreak = text.lastIndexOf('\n', end - 1); lineBreak >= start;) {
    if (!isBlank(text, lineBreak, end)) break;
    end = lineBreak;
    lineBreak = end > 0 ? text.lastIndexOf('\n', end - 1) : -1;
  }
  return { start, end };
}

function isBlank(text: string, start: number, end: number): boolean {
  for (let at = start; at < end; at++) {
    const character = text[at];
    if (character !== ' ' && character !== '\t' && character !== '\n') return false;
  }
  return true;
}

/** Whether Markdown takes the line for a blank one: other white space counts as text there. */
export function blankMarkdownLine(line: string): boolean {
  return withoutTrailingBlanks(line) === '';
}

/** The text without the spaces and tabs at its end. */
export function withoutTrailingBlanks(text: string): string {
  let end = text.length;
  while (end > 0 && (text[end - 1] === ' ' || text[end - 1] === '\t')) end--;
  return text.slice(0, end);
}
