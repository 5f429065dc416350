/**
 * Where blocks stand in the source. Edits in an outline of the author's Markdown must land on the right characters, so
 * the lexer can record, while it reads, where each block begins.
 *
 * A place counts from the beginning of the text that the block's list was read from: the whole text, the text of a
 * list item, or the text of a quote without its markers. Places are kept beside the tokens, not in them.
 */
import { Carried } from '../../base/caches/carried.ts';
import { firstLines } from './first-lines.ts';
import type { BlockToken, ListItemToken, ListToken, QuoteToken } from './tokens.ts';

const places = new Carried<BlockToken | ListItemToken, number>();
const sources = new Carried<readonly BlockToken[], string>();

/** The offset of a block in its list's source, or of a list item in its list's raw. */
export function placeOf(token: BlockToken | ListItemToken): number | undefined {
  return places.get(token);
}

/** The text that a list of blocks was read from. */
export function sourceOf(tokens: readonly BlockToken[]): string | undefined {
  return sources.get(tokens);
}

/** A block with the line in which it begins, counted from 0 in the source of its list, and its offset in that line. */
export interface PlacedToken {
  readonly token: BlockToken;
  readonly index: number;
  readonly line: number;
  readonly offset: number;
}

export function* placedTokens(tokens: readonly BlockToken[]): Generator<PlacedToken> {
  const source = sourceOf(tokens) ?? '';
  let [line, lineStart] = [0, 0];
  for (const [index, token] of tokens.entries()) {
    const place = placeOf(token) ?? lineStart;
    for (
      let feed = source.indexOf('\n', lineStart);
      feed >= 0 && feed < place;
      feed = source.indexOf('\n', lineStart)
    ) {
      lineStart = feed + 1;
      line++;
    }
    yield { token, index, line, offset: place - lineStart };
  }
}

/** One reading of blocks that is under way. */
interface PlaceFrame {
  readonly source: string;
  readonly tokens: BlockToken[];
  /** The offset of this reading's text in the source of the list. */
  readonly base: number;
  /** The first token without a place. */
  unplaced: number;
  /** Where the block being read began. */
  at: number;
}

/**
 * One quote that is being read. The lexer takes its lines in chunks, and when the last list or quote in it goes on in
 * lines without markers, it reads that one again with them.
 */
interface QuoteFrame {
  readonly depth: number;
  /** The quote's text as put together so far. */
  inner: string;
  tokens: BlockToken[] | undefined;
  /** The text ends in a block that was read again, and the next chunk begins with the line feed after it. */
  joined: boolean;
}

export class PlaceRecorder {
  readonly #frames: PlaceFrame[] = [];
  readonly #quotes: QuoteFrame[] = [];

  /** Wraps one reading of blocks. `continues` tells that it adds to what the call before it read. */
  readBlocks<Result>(source: string, tokens: BlockToken[], continues: boolean, read: () => Result): Result {
    this.#frames.push({
      source,
      tokens,
      base: this.#beginSource(source, tokens, continues),
      unplaced: tokens.length,
      at: 0,
    });
    const result = read();
    this.#placeRead();
    this.#frames.pop();
    return result;
  }

  /** Called before every block, with the text that is left to read. */
  readingBlock(rest: string): void {
    const frame = this.#frames.at(-1);
    if (!frame) return;
    this.#placeRead();
    frame.at = frame.source.length - rest.length;
  }

  placeItems(list: ListToken): void {
    let at = 0;
    for (const item of list.items) {
      places.set(item, at);
      at += item.raw.length;
    }
    this.#readAgain(list, list.raw);
  }

  readQuote(text: string, read: () => QuoteToken | undefined): QuoteToken | undefined {
    const frame: QuoteFrame = { depth: this.#frames.length, inner: '', tokens: undefined, joined: false };
    this.#quotes.push(frame);
    const quote = read();
    this.#quotes.pop();
    if (!quote) return undefined;

    if (quote.tokens.every((token) => places.has(token))) sources.set(quote.tokens, frame.inner);
    this.#readAgain(quote, firstLines(text, frame.inner.split('\n').length));
    return quote;
  }

  #beginSource(source: string, tokens: BlockToken[], continues: boolean): number {
    const quote = this.#quotes.at(-1);
    if (!continues || quote?.depth !== this.#frames.length) {
      sources.set(tokens, source);
      return 0;
    }
    if (quote.tokens && !quote.joined) quote.inner += '\n';
    const base = quote.inner.length;
    quote.inner += source;
    quote.tokens = tokens;
    quote.joined = false;
    return base;
  }

  #placeRead(): void {
    const frame = this.#frames.at(-1);
    if (!frame) return;
    for (const token of frame.tokens.slice(frame.unplaced)) places.set(token, frame.base + frame.at);
    frame.unplaced = frame.tokens.length;
  }

  /** A list or a quote takes the place of its first reading, and the quote's text ends with its new text. */
  #readAgain(token: ListToken | QuoteToken, text: string): void {
    const quote = this.#quotes.at(-1);
    const last = quote?.depth === this.#frames.length ? quote.tokens?.at(-1) : undefined;
    const place = last && places.get(last);
    if (!quote || place === undefined) return;
    quote.inner = quote.inner.slice(0, place) + text;
    quote.joined = true;
    places.set(token, place);
  }
}
