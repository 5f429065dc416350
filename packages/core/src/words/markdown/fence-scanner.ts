/**
 * Tells line by line whether a text is inside a fenced code block, without lexing it. The scanner follows quotes, list
 * items, paragraphs, tables, HTML and indented code just as far as they decide where fences open and close. The lexer
 * asks it where quotes end.
 */
import { MAX_MARKDOWN_NESTING, tableRowCellCount } from './limits.ts';
import { holdsHtmlCloser, LINE_BREAK_TAG, MarkdownLine } from './markdown-line.ts';
import type { HtmlBlockEnd } from './markdown-line.ts';

/**
 * The lexer's rule for a whole block. The closing fence has the opening one's character, is at least as long, and
 * nothing follows it. Groups: the opening fence, what stands behind it, the code.
 */
export const FENCED_CODE =
  /^ {0,3}(`{3,}(?=[^`\n]*(?:\n|$))|~{3,})([^\n]*)(?:\n|$)(?:|([\s\S]*?)(?:\n|$))(?: {0,3}\1(?:(?<=`)`*|(?<=~)~*)[ \t]*(?=\n|$)|$)/;

export interface OpenFence {
  /** The offset of the line that opens it. */
  readonly start: number;
  /** The line that closes it. */
  readonly closer: string;
}

export interface FenceReader {
  /** Takes the next line, without its line feed. True for code: the fences themselves lie outside. */
  line(text: string): boolean;
  /** The fence that is left open, when it stands in no quote or list. */
  open(): OpenFence | undefined;
}

export function markdownFenceReader(): FenceReader {
  const scanner = new BlockScanner();
  return { line: (text) => scanner.read(text), open: () => scanner.openFence };
}

/** The fence that the text opens and doesn't close. */
export function openMarkdownFence(text: string): OpenFence | undefined {
  if (!text.includes('```') && !text.includes('~~~')) return undefined;
  const reader = markdownFenceReader();
  for (const line of text.split('\n')) reader.line(line);
  return reader.open();
}

export function openMarkdownFenceCloser(text: string): string | null {
  return openMarkdownFence(text)?.closer ?? null;
}

/** The text with the code block closed that it leaves open. */
export function closeOpenMarkdown(text: string): string {
  const closer = openMarkdownFenceCloser(text);
  if (closer === null) return text;
  return text.endsWith('\n') ? text + closer : `${text}\n${closer}`;
}

/** The lines of the quote that begins the lines: those with a mark, and those that go on with its words. */
export function quoteLines(lines: Iterable<string>): string[] {
  const scanner = new BlockScanner();
  const taken: string[] = [];
  let quote: Quote | Item | undefined;
  for (const line of lines) {
    scanner.read(line);
    quote ??= scanner.outermost;
    if (scanner.outermost !== quote) break;
    taken.push(line);
  }
  return taken;
}

interface Quote {
  readonly kind: 'quote';
  /** Its last line held nothing but the mark. */
  empty: boolean;
}

interface Item {
  readonly kind: 'item';
  /** The columns before its content. */
  readonly width: number;
  /** Its first line held nothing but the marker. */
  readonly empty: boolean;
  hasContent: boolean;
  /** Its last line was blank. */
  blank: boolean;
  /** Its last line can't go on in a line that is less indented. */
  endsLaziness: boolean;
}

/** The block that lines are added to. A paragraph keeps its last line: it may turn out to be a table's header. */
type Leaf =
  | { readonly kind: 'paragraph'; readonly header: string }
  | { readonly kind: 'fence'; readonly run: string; readonly fence: OpenFence }
  | { readonly kind: 'html'; readonly end: HtmlBlockEnd }
  | { readonly kind: 'table' | 'code' };

const DELIMITER_ROW = /^\|? *:?-+:? *(?:\| *:?-+:? *)*\|? *$/;

class BlockScanner {
  #containers: (Quote | Item)[] = [];
  #leaf: Leaf | undefined;
  #lineStart = 0;

  get outermost(): Quote | Item | undefined {
    return this.#containers[0];
  }

  get openFence(): OpenFence | undefined {
    return this.#containers.length === 0 && this.#leaf?.kind === 'fence' ? this.#leaf.fence : undefined;
  }

  read(text: string): boolean {
    const line = new MarkdownLine(text);
    const inCode = this.#read(line);
    this.#lineStart += text.length + 1;
    return inCode;
  }

  #read(line: MarkdownLine): boolean {
    const at = this.#enterContainers(line);
    if (at === undefined) return false;

    const leaf = this.#leaf;
    if (leaf?.kind === 'fence') {
      if (!line.closesAt(at, leaf.run)) return true;
      this.#leaf = undefined;
      return false;
    }
    if (leaf?.kind === 'html') {
      const ends = leaf.end === 'blank' ? line.blank(at) : holdsHtmlCloser(line.text.slice(at), leaf.end);
      if (ends) this.#leaf = undefined;
      if (!ends || leaf.end !== 'blank') return false;
    }
    if (leaf?.kind === 'code') {
      if (line.blank(at) || line.spaces(at, 3) > 3) return false;
      this.#leaf = undefined;
    }
    this.#openBlocks(line, at);
    return false;
  }

  /**
   * Goes through the markers and indentation of the open quotes and items, and closes those that the line doesn't
   * belong to. Gives the offset after them, or nothing when the line merely goes on with a quote's paragraph.
   */
  #enterContainers(line: MarkdownLine): number | undefined {
    let at = 0;
    let kept = 0;
    // A quote whose mark is missing stays only if something in it takes the line.
    let doubtful: number | undefined;
    for (const container of this.#containers) {
      const next = container.kind === 'item' ? enterItem(container, line, at) : enterQuote(container, line, at);
      if (next === 'ends') break;
      if (next !== 'unmarked') {
        at = next;
        if (container.kind === 'item') doubtful = undefined;
      } else if (kept < this.#containers.length - 1) {
        doubtful ??= kept;
      } else {
        if (this.#leaf?.kind !== 'paragraph') break;
        this.#leaf = paragraph(line, at);
        return undefined;
      }
      kept++;
    }
    if (kept < this.#containers.length) {
      this.#containers.length = doubtful ?? kept;
      this.#leaf = undefined;
    }
    return at;
  }

  #openBlocks(line: MarkdownLine, start: number): void {
    let at = start;
    for (;;) {
      if (line.blank(at)) {
        this.#leaf = undefined;
        return;
      }
      const indent = line.spaces(at, 3);
      const words = at + indent;
      if (indent > 3) {
        this.#leaf = this.#leaf?.kind === 'paragraph' ? paragraph(line, words) : { kind: 'code' };
        return;
      }
      const content = this.#openQuote(line, words) ?? this.#openLeaf(line, words) ?? this.#openItem(line, at, words);
      if (content === undefined) {
        if (this.#leaf?.kind !== 'table') this.#leaf = paragraph(line, words);
        return;
      }
      if (content === 'done') return;
      at = content;
    }
  }

  /** Gives the offset of the quote's content. */
  #openQuote(line: MarkdownLine, mark: number): number | undefined {
    if (line.text[mark] !== '>' || this.#containers.length >= MAX_MARKDOWN_NESTING) return undefined;
    const content = mark + 1 + line.spaces(mark + 1, 0);
    this.#containers.push({ kind: 'quote', empty: line.blank(content) });
    this.#leaf = undefined;
    return content;
  }

  /** Opens or closes a block that holds no other blocks, if the line decides on one. */
  #openLeaf(line: MarkdownLine, at: number): 'done' | undefined {
    const run = line.openerAt(at);
    if (run !== undefined) {
      this.#leaf = { kind: 'fence', run, fence: { start: this.#lineStart, closer: line.text.slice(0, at) + run } };
      return 'done';
    }
    const rest = line.text.slice(at);
    const html = LINE_BREAK_TAG.test(rest) ? undefined : line.htmlAt(at, !this.#isHardToInterrupt);
    if (html !== undefined) {
      this.#leaf = html !== 'blank' && holdsHtmlCloser(rest, html) ? undefined : { kind: 'html', end: html };
      return 'done';
    }
    if (this.#leaf?.kind === 'paragraph') {
      const isTable = DELIMITER_ROW.test(rest) && tableRowCellCount(rest) === tableRowCellCount(this.#leaf.header);
      if (isTable || line.underlineAt(at)) {
        this.#leaf = line.underlineAt(at) ? undefined : { kind: 'table' };
        return 'done';
      }
    }
    if (!line.ruleAt(at) && !line.headingAt(at)) return undefined;
    this.#leaf = undefined;
    return 'done';
  }

  /** Gives the offset of the item's content. */
  #openItem(line: MarkdownLine, at: number, marker: number): number | 'done' | undefined {
    const item = this.#containers.length < MAX_MARKDOWN_NESTING ? line.itemAt(marker) : undefined;
    if (!item) return undefined;
    const after = marker + item.text.length;
    const empty = line.blank(after);
    if (this.#isHardToInterrupt) {
      const begins = this.#leaf?.kind === 'table' ? item.spaced : !empty;
      if (!begins || !/^(?:[-+*]|1[.)])$/.test(item.text)) return undefined;
    }
    const spaces = line.spaces(after, 4);
    const gap = empty || spaces > 4 ? 1 : spaces;
    const width = after - at + gap;
    const endsLaziness = line.endsLaziness(after, lazyLimit(width));
    this.#containers.push({ kind: 'item', width, empty, hasContent: !empty, blank: empty, endsLaziness });
    this.#leaf = undefined;
    return empty ? 'done' : after + gap;
  }

  /** Whether only some blocks can begin here without a blank line before them. */
  get #isHardToInterrupt(): boolean {
    return (
      this.#leaf?.kind === 'table' || (this.#leaf?.kind === 'paragraph' && this.#containers.at(-1)?.kind !== 'item')
    );
  }
}

/** Gives the offset of the quote's content in the line. */
function enterQuote(quote: Quote, line: MarkdownLine, at: number): number | 'unmarked' | 'ends' {
  const mark = at + line.spaces(at, 3);
  if (mark - at > 3 || line.text[mark] !== '>') {
    return line.blank(at) || quote.empty || line.endsQuoteRun(at) ? 'ends' : 'unmarked';
  }
  const content = mark + 1 + line.spaces(mark + 1, 0);
  quote.empty = line.blank(content);
  return content;
}

/** Gives the offset of the item's content in the line. */
function enterItem(item: Item, line: MarkdownLine, at: number): number | 'ends' {
  if (line.blank(at)) {
    if (item.empty && !item.hasContent) return 'ends';
    item.blank = true;
    item.endsLaziness = false;
    return line.text.length;
  }
  const limit = lazyLimit(item.width);
  const isIndented = line.spaces(at, item.width - 1) >= item.width;
  if (line.endsItem(at, limit) || (!isIndented && (item.blank || item.endsLaziness))) return 'ends';
  item.endsLaziness = line.endsLaziness(at + item.width, limit);
  item.blank = false;
  item.hasContent = true;
  return isIndented ? at + item.width : at;
}

function paragraph(line: MarkdownLine, at: number): Leaf {
  return { kind: 'paragraph', header: line.text.slice(at).trimStart() };
}

/** How far a line may be indented and still begin a block that ends an item of that width. */
function lazyLimit(width: number): number {
  return Math.min(3, Math.max(0, width - 1));
}
