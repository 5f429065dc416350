/**
 * One line of Markdown and the tests by which it begins a block or goes on with one. Offsets count in `text`.
 */
import { withoutTrailingBlanks } from '../../base/text/lines.ts';
import { expandTabs } from './limits.ts';

/** Blanks, quote marks and list markers before the words of a line. */
const CONTAINER_PREFIX = /^(?:[ \t>]|(?:[-+*]|\d{1,9}[.)])(?=[ \t]))+/;

/** `<br>` in all its spellings. It is words, never a block. */
export const LINE_BREAK_TAG = /^<br[ \t]*\/?>/i;

/** The tests of a place in a line look from there on, without cutting the line. */
function here(pattern: string, flags = ''): RegExp {
  return new RegExp(pattern, `y${flags}`);
}

const BLOCK_TAGS =
  'address|article|aside|base|basefont|blockquote|body|caption|center|col|colgroup|dd|details|dialog|dir|div|dl|dt|' +
  'fieldset|figcaption|figure|footer|form|frame|frameset|h[1-6]|head|header|hr|html|iframe|legend|li|link|main|menu|' +
  'menuitem|meta|nav|noframes|ol|optgroup|option|p|param|search|section|summary|table|tbody|td|tfoot|th|thead|title|tr|' +
  'track|ul';
const ATTRIBUTE = ` +[a-z_:][\\w.:-]*(?: *= *(?:"[^"]*"|'[^']*'|[^\\s"'=<>\`]+))?`;

const HEADING = here('#{1,6}(?=[ \\t]|$)');
const FENCE = here('`{3,}|~{3,}');
const ITEM = here('(?:[-+*]|\\d{1,9}[.)])(?= |$)');
const UNDERLINE = here('=+|-+');
const WHITE_SPACE = here('[ \\t]*');
const DECLARATION = here('<![a-z]', 'i');
const LONG_TAG = here('<(script|pre|style|textarea)(?=[\\s>]|$)', 'i');
const BLOCK_TAG = here(`</?(?:${BLOCK_TAGS})(?: |/?>|$)`, 'i');
const LONE_TAG = here(
  `(?:<(?!(?:script|pre|style|textarea)[^a-z0-9-])[a-z][a-z0-9-]*(?:${ATTRIBUTE})* */?>|</[a-z][a-z0-9-]*\\s*>)[ \\t]*$`,
  'i',
);

/** HTML that runs on to a closer, however far away it is. */
export const CLOSED_HTML = [
  { opener: '<!--', closer: '-->' },
  { opener: '<?', closer: '?>' },
  { opener: '<![CDATA[', closer: ']]>' },
  { opener: '<!', closer: '>' },
] as const;

/** What ends an HTML block: a line that holds the closer, or a blank line. */
export type HtmlBlockEnd = (typeof CLOSED_HTML)[number]['closer'] | `</${string}>` | 'blank';

export function holdsHtmlCloser(text: string, closer: HtmlBlockEnd): boolean {
  return text.toLowerCase().includes(closer);
}

export interface ItemMarker {
  readonly text: string;
  /** A blank follows; else the line ends after it. */
  readonly spaced: boolean;
}

export class MarkdownLine {
  /** The line, with its tabs before the words written as blanks. */
  readonly text: string;
  /** Where trailing blanks and tabs begin. */
  readonly end: number;
  readonly #trailingTab: boolean;
  readonly #lastBacktick: number;
  /** The stretch of equal marks at the end of the line that may be a rule: its beginning, and its third mark from the end. */
  readonly #rule: { readonly mark: string; readonly from: number; readonly third: number } | undefined;

  constructor(line: string) {
    this.text = line.includes('\t') ? line.replace(CONTAINER_PREFIX, (prefix) => expandTabs(prefix)) : line;
    this.end = withoutTrailingBlanks(this.text).length;
    this.#trailingTab = line.includes('\t', withoutTrailingBlanks(line).length);
    this.#lastBacktick = this.text.lastIndexOf('`');
    this.#rule = trailingRule(this.text, this.end);
  }

  blank(at: number): boolean {
    return at >= this.end;
  }

  /** The number of blanks at the offset, counted up to one more than the limit. */
  spaces(at: number, limit: number): number {
    let count = 0;
    while (count <= limit && this.text[at + count] === ' ') count++;
    return count;
  }

  ruleAt(at: number): boolean {
    return (
      this.#rule !== undefined && this.text[at] === this.#rule.mark && at >= this.#rule.from && at <= this.#rule.third
    );
  }

  headingAt(at: number): boolean {
    return this.#match(HEADING, at) !== undefined;
  }

  /** The run of a fence that opens here. */
  openerAt(at: number): string | undefined {
    const run = this.#match(FENCE, at)?.[0];
    return run?.startsWith('`') && this.#lastBacktick >= at + run.length ? undefined : run;
  }

  /** Whether the fence that opened with the run closes here. */
  closesAt(at: number, opener: string): boolean {
    const start = this.#indented(at, 3);
    const run = start === undefined ? undefined : this.#match(FENCE, start)?.[0];
    return start !== undefined && run !== undefined && run.startsWith(opener) && this.blank(start + run.length);
  }

  itemAt(at: number): ItemMarker | undefined {
    const text = this.#match(ITEM, at)?.[0];
    return text === undefined ? undefined : { text, spaced: at + text.length < this.text.length };
  }

  underlineAt(at: number): boolean {
    const run = this.#match(UNDERLINE, at)?.[0];
    return run !== undefined && at + run.length === this.end && !this.#trailingTab;
  }

  /** The end of the HTML block that begins here. A tag that stands alone in its line opens one only on request. */
  htmlAt(at: number, loneTags = false): HtmlBlockEnd | undefined {
    if (this.text[at] !== '<') return undefined;
    const long = this.#match(LONG_TAG, at)?.[1];
    if (long !== undefined) return `</${long.toLowerCase()}>`;
    const closed = CLOSED_HTML.find(({ opener }) => this.text.startsWith(opener, at));
    if (closed && (closed.opener !== '<!' || this.#match(DECLARATION, at))) return closed.closer;
    return this.#match(BLOCK_TAG, at) || (loneTags && this.#match(LONE_TAG, at)) ? 'blank' : undefined;
  }

  /** Whether a line without a quote mark can't go on with the paragraph of the quote before it. */
  endsQuoteRun(at: number): boolean {
    const start = this.#indented(at, 3);
    if (start === undefined) return false;
    return (
      this.ruleAt(start) ||
      this.headingAt(start) ||
      this.text[start] === '>' ||
      this.openerAt(start) !== undefined ||
      this.itemAt(start) !== undefined ||
      this.htmlAt(start) !== undefined
    );
  }

  /** Whether a block begins that ends the list item before it. */
  endsItem(at: number, limit: number): boolean {
    const start = this.#indented(at, limit);
    if (start === undefined) return false;
    return (
      this.#match(FENCE, start) !== undefined ||
      this.text[start] === '#' ||
      this.text[start] === '>' ||
      this.ruleAt(start) ||
      this.itemAt(start) !== undefined ||
      this.htmlAt(start) !== undefined
    );
  }

  /** Whether the next line of a list item must be indented: only a paragraph goes on without. */
  endsLaziness(at: number, limit: number): boolean {
    const space = this.#match(WHITE_SPACE, at)?.[0] ?? '';
    if (space.length >= 4 || space.includes('\t')) return true;
    const start = at + space.length;
    if (space.length > limit) return false;
    return this.#match(FENCE, start) !== undefined || this.text[start] === '#' || this.ruleAt(start);
  }

  /** The offset after the indentation, unless that is deeper than the limit. */
  #indented(at: number, limit: number): number | undefined {
    const indent = this.spaces(at, limit);
    return indent > limit ? undefined : at + indent;
  }

  #match(pattern: RegExp, at: number): RegExpExecArray | undefined {
    pattern.lastIndex = at;
    return pattern.exec(this.text) ?? undefined;
  }
}

function trailingRule(text: string, end: number) {
  const mark = text[end - 1];
  if (mark !== '-' && mark !== '_' && mark !== '*') return undefined;
  let from = end;
  let marks = 0;
  let third = -1;
  while (from > 0 && (text[from - 1] === mark || text[from - 1] === ' ' || text[from - 1] === '\t')) {
    from--;
    if (text[from] === mark && ++marks === 3) third = from;
  }
  return { mark, from, third };
}
