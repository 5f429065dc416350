/**
 * Markers: the comments that cut the Markdown of a presentation into slides, sections, texts and notes.
 *
 * A marker stands alone on its line. The words of a slide may hold a line that looks just like one. It is written with a
 * backslash behind its `<!--`, and read without. One set of tests says what is a marker, for the scan of the file and for
 * these backslashes: where they differed, a slide would fall apart. A line that looks like the beginning of a merge
 * conflict gets its backslash in front.
 */
import type { Resumable } from '../../base/resumable.ts';
import { lineEndAfter, type TextRange, withoutTrailingBlanks } from '../../base/text/lines.ts';
import { STABLE_ID_PATTERN, validStableId } from '../../base/text/stable-ids.ts';
import { wellFormedText } from '../../base/text/utf8.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { Issue, IssueLocation } from '../../issues/issue.ts';
import { pushConflict } from '../../issues/refusal-issues.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { closeOpenMarkdown, markdownFenceReader, type FenceReader } from '../../words/markdown/fence-scanner.ts';

/** The most characters between two markers, and in the front matter. */
export const MAX_MARKDOWN_BLOCK_LENGTH = 1_000_000;

export type MarkerKind = 'slide' | 'section' | 'text' | 'notes';

/** The marker on a line of its own. All but that of notes name something. */
export function markerLine(kind: MarkerKind, id?: string): string {
  return `<!-- ${id === undefined ? kind : `${kind}: ${id}`} -->\n`;
}

// The tests

const NAMED_MARKER = /^(slide|section|text):[ \t]*([^]*)$/;

/** What the comment opens, when it has one of the four forms. The id may still be none. */
function markerIn(comment: string): { readonly kind: MarkerKind; readonly id?: string } | undefined {
  if (!comment.endsWith('-->') || comment.indexOf('-->') < comment.length - 3) return undefined;
  const words = withoutTrailingBlanks(comment.slice(4, -3)).replace(/^[ \t]+/, '');
  if (words === 'notes') return { kind: 'notes' };
  const [, kind, id] = NAMED_MARKER.exec(words) ?? [];
  return kind === undefined ? undefined : { kind: kind as MarkerKind, id: id! };
}

/** Comments that were meant as markers, well written or not: `<!-- Note -->`, `<!-- /slide -->`. */
const MARKER_LIKE = /^<!--\s*(?:\/|note\s*-->|(?:slide|section|text|notes)\s*(?:[:=]|-->|$))/i;
const ENDS_SLIDE = /^<!--\s*(?:slide|section)/i;

/** Where the next line begins decides, too: a comment that goes on there isn't meant as a marker. */
function isMarkerLike(comment: string, text: string, next: number): boolean {
  return MARKER_LIKE.test(comment) && (comment.includes('-->') || !endsLater(text, next));
}

function endsLater(text: string, from: number): boolean {
  const edge = /<!--|-->/g;
  edge.lastIndex = from;
  return edge.exec(text)?.[0] === '-->';
}

const PLAIN_MARKER = new RegExp(`^<!-- (${STABLE_ID_PATTERN})(?:: ${STABLE_ID_PATTERN})? -->$`);
/** Paragraphs have ids, which may stand on a line of their own. */
const KNOWN_KINDS: readonly string[] = ['slide', 'section', 'text', 'notes', 'id', 'paragraph-id'];

/** Whether a newer format could open a block with this comment that we don't know. */
function isUnreadMarker(comment: string): boolean {
  const kind = PLAIN_MARKER.exec(comment)?.[1];
  return kind !== undefined && !KNOWN_KINDS.includes(kind);
}

// Words between markers

/** Begins a merge conflict, at the start of a line. */
const CONFLICT = '<<<<<<< ';

/** The words as they stand in the file. */
export function encodeMarkdownPayload(words: string): string {
  return words.includes('<!--') || words.includes(CONFLICT)
    ? withMarkerLines(words, (opener, escapes, rest) => `${opener}\\${escapes}${rest}`)
    : words;
}

/** The words that stand in the file as this payload. */
export function payloadWords(payload: string): string {
  if (!payload.includes('<!--\\') && !payload.includes(`\\${CONFLICT}`)) return payload;
  return withMarkerLines(payload, (opener, escapes, rest) => `${opener}${escapes.slice(1)}${rest}`);
}

/** Writes the lines anew that are markers but for their backslashes. In code blocks there are none. */
function withMarkerLines(text: string, write: (opener: string, escapes: string, rest: string) => string): string {
  const fences = hasFence(text) ? markdownFenceReader() : undefined;
  let next = 0;
  const lines = text.split('\n').map((line) => {
    next += line.length + 1;
    const isCode = fences?.line(line);
    const [, before, conflict] = /^(\\*)(<<<<<<< .*)$/.exec(line) ?? [];
    if (!isCode && before !== undefined && conflict !== undefined) return write('', before, conflict);
    const [whole, opener, escapes] = /^([ \t]*<!--)(\\*)/.exec(line) ?? [];
    if (isCode || whole === undefined || opener === undefined || escapes === undefined) return line;
    const rest = line.slice(whole.length);
    const comment = withoutTrailingBlanks(`<!--${rest}`);
    return isMarkerLike(comment, text, next) || isUnreadMarker(comment) ? write(opener, escapes, rest) : line;
  });
  return lines.join('\n');
}

function hasFence(text: string): boolean {
  return text.includes('```') || text.includes('~~~');
}

/** Whether the text can stand in the file as the words of one object, and be read again. */
export function fitsMarkdownBlock(text: string): boolean {
  return wellFormedText(text) && closeOpenMarkdown(encodeMarkdownPayload(text)).length < MAX_MARKDOWN_BLOCK_LENGTH;
}

// The scan

/**
 * `invalid-slide` is a broken marker of a slide or a section: it still ends the slide before it. `unread` opens a block
 * of a newer format.
 */
export interface MarkerToken {
  readonly type: MarkerKind | 'unread' | 'invalid-slide' | 'invalid-marker';
  /** Where its line begins, and where the next one does. */
  readonly start: number;
  readonly end: number;
  readonly id?: string;
}

export type Locate = (offset: number) => IssueLocation;

/**
 * The markers of the text in their order, or nothing when there are too many characters between two of them. It can
 * pause at each of them.
 */
export function* markerTokens(
  text: string,
  bodyStart: number,
  issues: Issue[],
  locate: Locate,
  readsUnread: boolean,
): Resumable<MarkerToken[] | undefined> {
  const report: ReportMarker = (start, code, message, subject) =>
    pushIssue(issues, 'error', 'md', code, message, [], { location: locate(start), subject });
  const tokens: MarkerToken[] = [];
  const fences = new FenceFinder(text, bodyStart);
  let block = { marker: bodyStart, start: bodyStart };
  let swallowing: number | undefined;
  // Words of other programs can begin like a conflict. A real one has an end.
  let conflictsEnd = text.lastIndexOf('\n>>>>>>> ');

  for (let start = bodyStart, next: number; start < text.length; start = next) {
    next = lineEndAfter(text, start);
    const hasBreak = text[next - 1] === '\n';
    const end = hasBreak ? next - 1 : next;
    if (end - start > MAX_MARKDOWN_BLOCK_LENGTH) return reportTooLong(block.marker);

    const comment = commentIn(text, start, end);
    const isUnread = readsUnread && comment !== undefined && isUnreadMarker(comment);
    const isMarker = isUnread || (comment !== undefined && isMarkerLike(comment, text, next));
    const isCode = fences.readsCode(start, end);
    if ((isCode || !isMarker) && next - block.start > MAX_MARKDOWN_BLOCK_LENGTH) return reportTooLong(block.marker);
    if (isCode) {
      if (isMarker) swallowing = fences.openFence ?? swallowing;
      continue;
    }
    if (start < conflictsEnd && text.startsWith(CONFLICT, start)) {
      pushConflict(start, issues, locate);
      conflictsEnd = -1; // one is enough
    }
    if (!isMarker || comment === undefined) continue;
    yield;

    block = { marker: start, start: next };
    fences.restart(next);
    tokens.push(markerToken({ comment, start, end: next, isUnread, hasBreak }, report));
  }
  if (swallowing !== undefined && fences.openFence === swallowing) {
    report(swallowing, 'unclosed-code-block', { code: 'file.code-block-unclosed' });
  }
  return tokens;

  function reportTooLong(marker: number): undefined {
    const values = { limit: MAX_MARKDOWN_BLOCK_LENGTH };
    report(marker, 'block-length-limit', { code: 'file.block-too-long', values });
  }
}

type ReportMarker = (start: number, code: string, message: AuthorMessage, subject?: string) => void;

/** A line that is meant as a marker. */
interface MarkerLine extends TextRange {
  readonly comment: string;
  readonly isUnread: boolean;
  readonly hasBreak: boolean;
}

function markerToken({ comment, start, end, isUnread, hasBreak }: MarkerLine, report: ReportMarker): MarkerToken {
  const marker = isUnread ? undefined : markerIn(comment);
  if (!hasBreak && (isUnread || marker)) {
    const kind = marker?.kind ?? comment.slice(4, -3).trim();
    report(start, 'missing-marker-line-break', { code: 'file.marker-line-break', values: { marker: kind } });
  }
  if (isUnread) return { type: 'unread', start, end };

  const broken: MarkerToken = { type: ENDS_SLIDE.test(comment) ? 'invalid-slide' : 'invalid-marker', start, end };
  if (!marker) {
    const code = /^<!--\s*\//.test(comment) ? 'file.marker-unsupported' : 'file.marker-invalid';
    report(start, 'invalid-marker', { code, values: { line: comment } }, comment);
    return broken;
  }
  const { kind, id } = marker;
  if (id !== undefined && !validStableId(id)) {
    report(start, 'invalid-marker-id', { code: 'file.marker-id', values: { marker: kind, id } }, id);
    return broken;
  }
  return hasBreak ? { type: kind, start, end, ...(id !== undefined && { id }) } : broken;
}

/** The comment that the line begins with, and all that stands behind it. */
function commentIn(text: string, start: number, end: number): string | undefined {
  let at = start;
  while (text[at] === ' ' || text[at] === '\t') at++;
  return text.startsWith('<!--', at) ? withoutTrailingBlanks(text.slice(at, end)) : undefined;
}

/** Follows code blocks from one marker to the next, and only where there may be any. */
class FenceFinder {
  readonly #text: string;
  #start: number;
  #reader: FenceReader | undefined;
  readonly #next: Record<'```' | '~~~', number>;

  constructor(text: string, start: number) {
    this.#text = text;
    this.#start = start;
    this.#next = { '```': -1, '~~~': -1 };
    this.restart(start);
  }

  /** Begins anew behind a marker. */
  restart(start: number): void {
    this.#start = start;
    this.#reader = undefined;
    for (const run of ['```', '~~~'] as const) {
      if (this.#next[run] >= start) continue;
      const found = this.#text.indexOf(run, start);
      this.#next[run] = found < 0 ? Infinity : found;
    }
  }

  /** Takes the next line, and tells whether it is code. */
  readsCode(start: number, end: number): boolean {
    if (!this.#reader) {
      if (Math.min(this.#next['```'], this.#next['~~~']) >= end) return false;
      this.#reader = markdownFenceReader();
      const before = this.#text.slice(this.#start, start).split('\n').slice(0, -1);
      for (const line of before) this.#reader.line(line);
    }
    return this.#reader.line(this.#text.slice(start, end));
  }

  /** Where the code block begins that is open now. */
  get openFence(): number | undefined {
    const fence = this.#reader?.open();
    return fence && this.#start + fence.start;
  }
}
