/**
 * The lexer of the dialect. The base lexer goes through a text from front to back; this one adds what the dialect's
 * constructs must know of the rest of it. A lexer serves one text.
 */
import { Lexer } from 'marked';
import { emphasisDelimiters, maskForEmphasis, matchEmphasisDelimiters } from './emphasis.ts';
import { InlineText } from './inline-text.ts';
import { expandTabs, MAX_MARKDOWN_NESTING } from './limits.ts';
import { NextMatch } from './next-match.ts';
import { PlaceRecorder } from './source-places.ts';
import type { MarkedOptions, Token, Tokens, TokensList } from 'marked';
import type { Emphasis } from './emphasis.ts';
import type { SharedEmphasis } from './inline-text.ts';
import type { InlineStretchFinder } from './inline-stretches.ts';
import type { BlockToken, InlineToken, ListToken, QuoteToken } from './tokens.ts';

/** The base lexer with a bound: words that are nested deeper are plain text. */
export class BoundedLexer extends Lexer {
  #depth = 0;

  override inlineTokens(text: string, tokens: Token[] = []): Token[] {
    if (this.#depth >= MAX_MARKDOWN_NESTING) {
      if (text) tokens.push({ type: 'text', raw: text, text });
      return tokens;
    }
    this.#depth++;
    this.lexInline(text, tokens);
    this.#depth--;
    return tokens;
  }

  protected lexInline(text: string, tokens: Token[]): Token[] {
    return super.inlineTokens(text, tokens);
  }
}

export interface PlacedLexerOptions {
  /** Tables past the budget of cells are read whole too. */
  readonly wholeTables?: boolean;
  /** `placeOf` and `sourceOf` will tell where each block stands. */
  readonly places?: boolean;
}

/** The lines that end the words of a heading that is to be underlined: blank ones, and the underline. */
const HEADING_END = /\n(?:[ \t]*| {0,3}(?:=+|-+) *)(?=\n|$)/g;
const UNDERLINE = /\n *[=-]/y;

export class PlacedLexer extends BoundedLexer {
  readonly wholeTables: boolean;
  readonly #places: PlaceRecorder | undefined;

  /** How many lists and quotes are open. */
  #nesting = 0;
  /** Whether the next blocks to be read are those of a list item. */
  #readsItems = false;
  /** The blocks before the one that is being read. */
  #before: readonly Token[] = [];
  #repeatedDefinitions = 0;
  /** The text whose blocks are being read. */
  #blockText = '';
  #headingEnds = new NextMatch('', HEADING_END);

  #inline = new InlineText('', this.state);
  /** The text that is read without emphasis, to see where emphasis may stand in it. */
  #scouted: InlineText<Lexer['state']> | undefined;
  #handedOn: SharedEmphasis | undefined;

  constructor(options: MarkedOptions, { wholeTables = false, places = false }: PlacedLexerOptions = {}) {
    super(options);
    this.wholeTables = wholeTables;
    this.#places = places ? new PlaceRecorder() : undefined;
  }

  // Blocks

  override blockTokens(text: string, tokens?: Token[], continues?: boolean): Token[];
  override blockTokens(text: string, tokens?: TokensList, continues?: boolean): TokensList;
  override blockTokens(text: string, tokens: Token[] = [], continues = false): Token[] {
    const outer = { readsItems: this.#readsItems, text: this.#blockText, headingEnds: this.#headingEnds };
    const source = outer.readsItems ? withoutLeadingTabs(text) : text;
    this.#readsItems = false;
    this.#blockText = source;
    this.#headingEnds = new NextMatch(source, HEADING_END);
    const read = () => super.blockTokens(source, tokens, continues);
    if (this.#places) this.#places.readBlocks(source, tokens as BlockToken[], continues, read);
    else read();
    this.#readsItems = outer.readsItems;
    this.#blockText = outer.text;
    this.#headingEnds = outer.headingEnds;
    return tokens;
  }

  /** Reads more blocks of a quote, whatever stands around it. */
  continueBlocks(text: string, tokens: Token[]): void {
    const { top } = this.state;
    this.state.top = true;
    this.blockTokens(text, tokens, true);
    this.state.top = top;
  }

  /** Called before every block, with the text that is left to read. */
  readingBlock(rest: string, before: readonly Token[]): void {
    this.#before = before;
    this.#places?.readingBlock(rest);
  }

  /** Whether the next words are underlined, if they are such that a heading can have. */
  isUnderlined(rest: string): boolean {
    UNDERLINE.lastIndex = this.#headingEnds.from(this.#blockText.length - rest.length);
    return UNDERLINE.test(this.#blockText);
  }

  /** Reads a list with its items. Nested too deep it is no list, and its lines are read as other blocks. */
  readList(read: () => Tokens.List | undefined): ListToken | undefined {
    const readsItems = this.#readsItems;
    this.#readsItems = true;
    const list = this.#nested(read) as ListToken | undefined;
    this.#readsItems = readsItems;
    if (list) this.#places?.placeItems(list);
    return list;
  }

  readQuote(text: string, read: () => Tokens.Blockquote | undefined): QuoteToken | undefined {
    const readNested = () => this.#nested(read) as QuoteToken | undefined;
    return this.#places ? this.#places.readQuote(text, readNested) : readNested();
  }

  /**
   * The key under which a definition is kept: its label, or one that no reference finds when the text has defined the
   * label before. A definition right behind a paragraph belongs to the words of that.
   */
  definitionKey(label: string): string {
    const last = this.#before.at(-1)?.type;
    if (last === 'paragraph' || last === 'text') return label;
    const { links } = this.tokens;
    if (Object.hasOwn(links, label)) return `${label}\n${++this.#repeatedDefinitions}`;
    // The base lexer drops a definition whose label has a value already, be it an inherited one.
    Object.defineProperty(links, label, { value: undefined, writable: true, enumerable: true, configurable: true });
    return label;
  }

  #nested<Result>(read: () => Result): Result | undefined {
    if (this.#nesting >= MAX_MARKDOWN_NESTING) return undefined;
    this.#nesting++;
    const result = read();
    this.#nesting--;
    return result;
  }

  // Words. The remaining text, which the base lexer hands to its tokenizers, tells the place in the current text.

  protected override lexInline(text: string, tokens: Token[]): Token[] {
    const outer = this.#inline;
    this.#inline = new InlineText(text, { ...this.state }, this.#handedOn);
    this.#handedOn = undefined;
    if (!this.#inline.isPlain) super.lexInline(text, tokens);
    else if (text) tokens.push(wordsToken(text));
    this.#inline = outer;
    return tokens;
  }

  position(rest: string): number {
    return this.#inline.text.length - rest.length;
  }

  stretches(): InlineStretchFinder {
    return this.#inline.stretches;
  }

  /** How long the plain words are that the remaining text begins with. */
  wordsLength(rest: string): number {
    const at = this.position(rest);
    return this.#inline.wordsEnd(at) - at;
  }

  /** The length of the bare mail address that the remaining text begins with. */
  mailLength(rest: string): number | undefined {
    const at = this.position(rest);
    const mail = this.#inline.mailFrom(at);
    return mail?.start === at ? mail.end - at : undefined;
  }

  /** Lexes the words of the token `raw` with which the remaining text begins. */
  wordsInside(rest: string, raw: string, words: string): InlineToken[] {
    if (this.#inline === this.#scouted) return [];
    this.stretches().forget(this.position(rest) + raw.length);
    return this.inlineTokens(words) as InlineToken[];
  }

  emphasisAt(rest: string): { readonly length: number; readonly strong: boolean } | undefined {
    if (this.#scouted) return undefined;
    const { found, offset } = (this.#inline.emphasis ??= { found: this.#findEmphasis(), offset: 0 });
    const at = offset + this.position(rest);
    const emphasis = found.get(at);
    return emphasis && { length: emphasis.end - at, strong: emphasis.strong };
  }

  /** Like `wordsInside`, for the words of emphasis: what emphasis they hold has been decided with the text around. */
  emphasisWords(rest: string, raw: string, words: string, delimiterLength: number): InlineToken[] {
    const { emphasis } = this.#inline;
    const offset = this.position(rest) + delimiterLength;
    this.#handedOn = emphasis && { found: emphasis.found, offset: emphasis.offset + offset };
    const tokens = this.wordsInside(rest, raw, words);
    this.#handedOn = undefined;
    return tokens;
  }

  /** Reads the current text once without emphasis, then decides on all of its emphasis at once. */
  #findEmphasis(): ReadonlyMap<number, Emphasis> {
    const { text, startState, stretches } = this.#inline;
    const atMost = matchEmphasisDelimiters(emphasisDelimiters(text.replace(/\\[\\*_]/g, '++'), []));
    if (atMost.size === 0) return atMost;

    const state = this.state;
    this.state = { ...startState };
    this.#scouted = this.#inline;
    const tokens = super.lexInline(text, []);
    this.#scouted = undefined;
    this.state = state;

    const { masked, containers } = maskForEmphasis(tokens, (offset) => stretches.sealedEnd(offset));
    return matchEmphasisDelimiters(emphasisDelimiters(masked, containers));
  }
}

/**
 * Character references stay as they are written, for whoever reads the words. Blanks around a line end belong to the
 * lines, not to the words.
 */
export function wordsToken(raw: string): Tokens.Text {
  return { type: 'text', raw, text: raw.includes('\n') ? raw.replace(/(?<![ \t])[ \t]*\n[ \t]*/g, '\n') : raw };
}

/** The text of a list item may hold tabs that count from the marker's column; only their width matters. */
function withoutLeadingTabs(text: string): string {
  return text.includes('\t') ? text.replace(/^[ \t]*\t[ \t]*/gm, (space) => expandTabs(space)) : text;
}
