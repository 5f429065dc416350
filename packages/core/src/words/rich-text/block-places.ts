/**
 * Where the blocks of a text stand in the author's lines. An outline shows and edits those lines as they are, and must
 * know for each of them what it belongs to and where its words begin.
 *
 * A quote or a list item is read as a text of its own, without its marks and its indentation. Its lines and those of
 * the source still correspond one to one.
 *
 * Offsets count characters of a source line. Columns count cells, with tabs up to stops of four.
 */
import { lineFeeds, normalizeNewlines, withoutTrailingBlanks } from '../../base/text/lines.ts';
import { velMoraTokens } from '../markdown/dialect.ts';
import { expandTabs } from '../markdown/limits.ts';
import { placedTokens, sourceOf } from '../markdown/source-places.ts';
import { paragraphWords } from './paragraph-ids.ts';
import { listMarker } from './read-blocks.ts';
import type { BlockToken, CodeToken, ListToken, QuoteToken } from '../markdown/tokens.ts';

export interface MarkdownPlaces {
  /** In document order. */
  readonly blocks: readonly PlacedBlock[];
  readonly items: readonly PlacedItem[];
  readonly quotes: readonly PlacedQuote[];
}

export type PlacedKind =
  | 'paragraph'
  | 'heading'
  | 'codeBlock'
  | 'horizontalRule'
  | 'opaque'
  /** The paragraph of an item that has none, and the inside of a quote without blocks. */
  | 'emptyItem'
  | 'emptyQuote';

export interface PlacedBlock {
  readonly kind: PlacedKind;
  readonly rows: readonly PlacedRow[];
  /** Where the container's content begins. */
  readonly column: number;
  /** The first lines of the quotes around it, outermost first. */
  readonly quotes: readonly number[];
  readonly item: PlacedItem | undefined;
  readonly code?: PlacedCode;
  /** The marker of the item that the block opens. */
  marker?: ItemMarker;
  /** The marker of the item whose first block is a quote that begins with this block. */
  opener?: ItemMarker;
  /** The line of its marker, when that stands above it. */
  markerLine: number | null;
}

export interface PlacedRow {
  readonly line: number;
  /** Where the words of the innermost quote begin; 0 outside of quotes. */
  readonly quote: number;
  /** Where the block's own Markdown begins. */
  readonly words: number;
}

export interface PlacedCode {
  readonly text: string;
  /** Missing for code that is only indented. */
  readonly fence?: { readonly run: string; readonly indent: number };
  /** The last line of a fence that nothing closes. */
  readonly openTo?: number;
}

export interface PlacedItem {
  readonly first: number;
  readonly last: number;
  /** The column where the content of whatever holds the list begins. */
  readonly container: number;
  readonly parent: PlacedItem | undefined;
  /** The items of its list, itself included. */
  readonly siblings: readonly PlacedItem[];
  readonly quotes: readonly number[];
}

export interface PlacedQuote {
  readonly first: number;
  readonly last: number;
  /** Where the quote's words begin, for each of its lines. */
  readonly words: ReadonlyMap<number, number>;
  /** The lines that go on with the quote without a mark. */
  readonly lazy: readonly number[];
  readonly quotes: readonly number[];
  readonly item: PlacedItem | undefined;
}

export interface ItemMarker extends MarkerColumns {
  readonly line: number;
  readonly quote: number;
  readonly bullet: string;
}

export interface MarkerColumns {
  readonly indent: number;
  /** Null for a line without a marker. */
  readonly bullet: string | null;
  /** Where the item's words begin. */
  readonly content: number;
}

export function readMarkdownPlaces(markdown: string): MarkdownPlaces {
  const text = normalizeNewlines(markdown);
  const reader = new PlaceReader(text.split('\n'));
  const container = { firstLine: 0, column: 0, quote: NO_QUOTE, quotes: [], item: undefined };
  reader.readBlocks(velMoraTokens(text, { places: true }), container);
  return reader;
}

const NO_QUOTE: ReadonlyMap<number, number> = new Map();

/**
 * The columns of a list marker.
 *
 * @param start where the indentation begins @param markerAt where the marker is looked for, after blanks or at once
 * @param origin the column of the start
 */
export function listMarkerColumns(line: string, start: number, markerAt: number, origin = 0): MarkerColumns {
  const columnOf = (offset: number) => origin + expandTabs(line.slice(start, offset), origin).length;
  const marker = /^([ \t]*)([-+*]|\d{1,9}[.)])([ \t]*)/.exec(line.slice(markerAt));
  if (!marker) return { indent: columnOf(markerAt), bullet: null, content: columnOf(markerAt) };
  const [found, before = '', bullet = '', after = ''] = marker;
  const bulletEnd = columnOf(markerAt + before.length + bullet.length);
  const wordsStart = columnOf(markerAt + found.length);
  const isEmpty = markerAt + found.length === line.length;
  const isCode = wordsStart - bulletEnd > 4;
  const content = isEmpty || isCode || !after ? bulletEnd + 1 : wordsStart;
  return { indent: columnOf(markerAt + before.length), bullet, content };
}

/**
 * The offset in a source line of an offset in the line that was made of it, by taking away its beginning and writing
 * tabs as blanks.
 */
function sourceOffset(source: string, derived: string, offset: number): number {
  const blanks = derived.length - derived.trimStart().length;
  // The last line of an item has lost the blanks at its end.
  const words = derived.trim();
  const written = source.trimEnd();
  const wordsStart = written.endsWith(words) ? written.length - words.length : undefined;
  if (wordsStart === undefined) return Math.min(offset, source.length);
  if (offset >= blanks) return wordsStart + offset - blanks;
  const column = expandTabs(source.slice(0, wordsStart)).length - blanks + offset;
  let at = withoutTrailingBlanks(source.slice(0, wordsStart)).length;
  while (at < wordsStart && expandTabs(source.slice(0, at + 1)).length <= column) at++;
  return at;
}

/** What holds a list of blocks: the text, a quote or a list item. */
interface Container {
  /** The source line of the first line of its text. */
  readonly firstLine: number;
  readonly column: number;
  /** Where the words of the innermost quote begin, by source line. */
  readonly quote: ReadonlyMap<number, number>;
  readonly quotes: readonly number[];
  readonly item: PlacedItem | undefined;
}

/** A place in the text of a container, and the source line that it stands in. */
interface TextPlace {
  readonly lines: readonly string[];
  readonly index: number;
  readonly offset: number;
  readonly line: number;
}

class PlaceReader implements MarkdownPlaces {
  readonly blocks: PlacedBlock[] = [];
  readonly items: PlacedItem[] = [];
  readonly quotes: PlacedQuote[] = [];
  readonly #source: readonly string[];

  constructor(source: readonly string[]) {
    this.#source = source;
  }

  readBlocks(tokens: readonly BlockToken[], container: Container, opensItem = false): void {
    const lines = (sourceOf(tokens) ?? '').split('\n');
    let taken = -1;
    let list: { readonly marker: string; readonly siblings: PlacedItem[] } | undefined;
    for (const { token, index: at, line: index, offset } of placedTokens(tokens)) {
      if (token.type === 'space' || token.type === 'checkbox' || at === taken) continue;
      const place = { lines, index, offset, line: container.firstLine + index };
      const before = list;
      list = undefined;
      const isFirst = opensItem;
      opensItem = false;
      switch (token.type) {
        case 'list': {
          const marker = listMarker(token);
          list = before?.marker === marker ? before : { marker, siblings: [] };
          this.#readItems(token, place, container, list.siblings);
          break;
        }
        case 'blockquote':
          this.#readQuote(token, place, container);
          break;
        case 'paragraph':
        case 'text':
        case 'heading': {
          const { takesNext } = paragraphWords(tokens, at, isFirst);
          if (takesNext) taken = at + 1;
          const kind = token.type === 'heading' ? 'heading' : 'paragraph';
          this.#addBlock(kind, this.#rows(place, lineCount(token.raw) + (takesNext ? 1 : 0), container), container);
          break;
        }
        default: {
          const rows = this.#rows(place, lineCount(token.raw), container);
          const kind = token.type === 'hr' ? 'horizontalRule' : token.type === 'code' ? 'codeBlock' : 'opaque';
          this.#addBlock(kind, rows, container, token.type === 'code' ? placedCode(token, rows) : undefined);
        }
      }
    }
  }

  #readItems(list: ListToken, place: TextPlace, container: Container, siblings: PlacedItem[]): void {
    let { index } = place;
    for (const item of list.items) {
      const line = container.firstLine + index;
      const offset = index === place.index ? place.offset : 0;
      const { indent, bullet, content } = listMarkerColumns(place.lines[index] ?? '', 0, offset);
      const placed: PlacedItem = {
        first: line,
        last: line + lineCount(item.raw) - 1,
        container: container.column,
        parent: container.item,
        siblings,
        quotes: container.quotes,
      };
      siblings.push(placed);
      this.items.push(placed);
      const inside = { ...container, firstLine: line, column: container.column + content, item: placed };
      const marker: ItemMarker = {
        line,
        quote: container.quote.get(line) ?? 0,
        indent: container.column + indent,
        bullet: bullet ?? '',
        content: inside.column,
      };
      const firstBlock = this.blocks.length;
      const opening = item.tokens.find((token) => token.type !== 'space');
      if (!opening || opening.type === 'list') {
        const words = this.#source[line]?.length ?? 0;
        this.#addBlock('emptyItem', [{ line, quote: marker.quote, words }], inside);
      }
      this.readBlocks(item.tokens, inside, true);
      const first = this.blocks[firstBlock];
      if (first) attachItemMarker(first, marker, container.quotes.length);
      index += lineFeeds(item.raw);
    }
  }

  #readQuote(quote: QuoteToken, place: TextPlace, container: Container): void {
    const inner = (sourceOf(quote.tokens) ?? quote.text).split('\n');
    const { line: first } = place;
    const words = new Map(
      inner.map((text, index) => [first + index, sourceOffset(this.#source[first + index] ?? '', text, 0)]),
    );
    const lazy = [...words].filter(([line, offset]) => {
      const source = this.#source[line] ?? '';
      return source.slice(offset).trim() !== '' && !source.slice(container.quote.get(line) ?? 0, offset).includes('>');
    });
    const { quotes, item } = container;
    const last = first + inner.length - 1;
    this.quotes.push({ first, last, words, lazy: lazy.map(([line]) => line), quotes, item });
    const inside = { firstLine: first, column: 0, quote: words, quotes: [...quotes, first], item };
    const firstBlock = this.blocks.length;
    this.readBlocks(quote.tokens, inside);
    if (this.blocks.length === firstBlock)
      this.#addBlock('emptyQuote', this.#rows({ ...place, lines: inner, index: 0, offset: 0 }, 1, inside), inside);
  }

  #addBlock(
    kind: PlacedKind,
    rows: readonly PlacedRow[],
    { column, quotes, item }: Container,
    code?: PlacedCode,
  ): void {
    this.blocks.push({ kind, rows, column, quotes, item, ...(code && { code }), markerLine: null });
  }

  #rows({ lines, index, offset, line }: TextPlace, count: number, { quote }: Container): PlacedRow[] {
    return Array.from({ length: count }, (_, row) => ({
      line: line + row,
      quote: quote.get(line + row) ?? 0,
      words: sourceOffset(this.#source[line + row] ?? '', lines[index + row] ?? '', row === 0 ? offset : 0),
    }));
  }
}

/** @param quotesAround how many quotes the item itself stands in */
function attachItemMarker(block: PlacedBlock, marker: ItemMarker, quotesAround: number): void {
  if (block.quotes.length === quotesAround) block.marker ??= marker;
  else if (quotesAround === 0) block.opener ??= marker;
  const isNearest = !block.marker || block.marker === marker;
  const firstLine = block.rows[0]?.line ?? marker.line;
  if (isNearest && marker.line < firstLine) block.markerLine ??= marker.line;
}

function placedCode({ raw, text, codeBlockStyle }: CodeToken, rows: readonly PlacedRow[]): PlacedCode {
  if (codeBlockStyle === 'indented') return { text };
  const [, indent = '', run = ''] = /^( *)(`+|~+)/.exec(raw) ?? [];
  const lastLine = raw.trimEnd().split('\n').slice(1).at(-1)?.trim() ?? '';
  const isClosed = lastLine.startsWith(run) && lastLine === run.charAt(0).repeat(lastLine.length);
  const last = rows.at(-1)?.line;
  return { text, fence: { run, indent: indent.length }, ...(!isClosed && last !== undefined && { openTo: last }) };
}

/** The lines of a token, without the blank ones after it. */
function lineCount(raw: string): number {
  return lineFeeds(raw.replace(/\n+$/, '')) + 1;
}
