/**
 * Writes pieces of Markdown as one text in which the author's words read back as themselves. A backslash goes before
 * each character that would be syntax where it stands, and white space that a reader would drop becomes a character
 * reference.
 */
import { bareAddress, BARE_LINK_START, mailAddresses } from '../markdown/bare-links.ts';
import { startsCharacterReference } from '../markdown/character-references.ts';
import { characterKind } from '../markdown/emphasis.ts';
import { matchPresentationField } from '../markdown/field-syntax.ts';
import { endsWord, isPlainAddress, MAX_PLAIN_ADDRESS } from './link-destinations.ts';
import type { MailAddress } from '../markdown/bare-links.ts';
import type { LinkDefinitions } from '../markdown/tokens.ts';

/** Where the words being written stand. */
export interface WritingContext {
  /** The Markdown of the text's link definitions: with any, every word in brackets may be a reference. */
  readonly definitions: string;
  readonly links?: LinkDefinitions;
  readonly words?: 'inline' | 'heading';
  /** They begin a block. Only then may they go over several lines. */
  readonly beginsBlock?: boolean;
  /** They are the first paragraph of a list item. */
  readonly opensItem?: boolean;
  /** They stand inside a list item. */
  readonly listItem?: boolean;
  readonly cell?: boolean;
}

export interface WrittenPiece {
  readonly text: string;
  /** The author's words, to be escaped. Everything else is Markdown already; a closer ends marked words. */
  readonly kind: 'words' | 'space' | 'syntax' | 'closer' | 'break' | 'kept' | 'ending';
}

/** What the text stands in: nothing, the brackets of a span, or those of a link. */
type EscapeScope = 'text' | 'span' | 'label';

export function escapeRuns(pieces: readonly WrittenPiece[], scope: EscapeScope, context: WritingContext): string {
  const spaced = escapeLineBreakSpaces(pieces, context);
  const text = new EscapedText(scope === 'text' ? escapeEdgeSpaces(spaced, context) : spaced, scope, context);
  if (scope !== 'label') text.breakAddresses();
  text.escapeSyntax();
  if (context.beginsBlock) text.escapeLineStarts(scope === 'text');
  return text.written();
}

/** The text with its first character, a blank, written so that it isn't indentation. */
export function escapeLeadingBlank(text: string): string {
  return characterReference(text.charAt(0)) + text.slice(1);
}

/** Code among words has no line breaks. */
export function oneLineCode(code: string): string {
  return code.replace(/\r\n?|[\n\u2028\u2029]/g, ' ');
}

/** The code between backticks, of which it holds no run as long. */
export function codeSpan(code: string): string {
  const text = oneLineCode(code);
  const runs = new Set(Array.from(text.matchAll(/`+/g), ([run]) => run.length));
  let length = 1;
  while (runs.has(length)) length++;
  const fence = '`'.repeat(length);
  // The reader takes away one blank at each end, where there are two.
  const isPadded = text.startsWith(' ') && text.endsWith(' ') && /[^ ]/.test(text);
  const padding = isPadded || text.startsWith('`') || text.endsWith('`') ? ' ' : '';
  return `${fence}${padding}${text}${padding}${fence}`;
}

function characterReference(character: string): string {
  return character === '\u00a0' ? '&nbsp;' : `&#${character.codePointAt(0)};`;
}

/** A line feed between words stays one; beside white space and at the edges no reader would keep it. */
function escapeLineBreakSpaces(
  pieces: readonly WrittenPiece[],
  { beginsBlock, listItem, opensItem }: WritingContext,
): readonly WrittenPiece[] {
  const refused = listItem ? /[\t\r\u2028\u2029]/g : /[\r\u2028\u2029]/g;
  if (!pieces.some((piece) => piece.kind === 'space' && /[\t\n\r\u2028\u2029]/.test(piece.text))) return pieces;
  const written = pieces.map((piece) =>
    piece.kind === 'space' ? { ...piece, text: piece.text.replace(refused, characterReference) } : piece,
  );
  const source = written.map((piece) => (piece.kind === 'ending' ? '' : piece.text)).join('');
  const firstWord = opensItem ? source.search(/\S/) : 0;
  const staysBreak = (at: number) =>
    beginsBlock === true &&
    at > firstWord &&
    firstWord >= 0 &&
    /[^ \t\n]/.test(source.charAt(at - 1)) &&
    !source.endsWith('<br>', at) &&
    /[^ \t\n]/.test(source.charAt(at + 1));
  let at = 0;
  return written.map((piece) => {
    const start = at;
    at += piece.text.length;
    if (piece.kind !== 'space' || !piece.text.includes('\n')) return piece;
    return { ...piece, text: piece.text.replace(/\n/g, (feed, index) => (staysBreak(start + index) ? feed : '&#10;')) };
  });
}

/** White space at the edges, where the reader would drop it. */
function escapeEdgeSpaces(
  pieces: readonly WrittenPiece[],
  { words, cell, listItem }: WritingContext,
): readonly WrittenPiece[] {
  const written = [...pieces];
  const first = written[0];
  const bothEdges = cell || words !== undefined;
  if (bothEdges && first?.kind === 'space' && /^\s/.test(first.text))
    written[0] = { ...first, text: escapeLeadingBlank(first.text) };

  const hasEnding = written.at(-1)?.kind === 'ending';
  const index = written.length - (hasEnding ? 2 : 1);
  const last = written[index];
  const dropped = bothEdges || listItem ? /\s$/ : hasEnding ? /[ \t]$/ : undefined;
  if (last?.kind === 'space' && dropped?.test(last.text)) {
    written[index] = { ...last, text: last.text.slice(0, -1) + characterReference(last.text.slice(-1)) };
  }
  return written;
}

const ADDRESS_STARTS = new RegExp(BARE_LINK_START, 'g');
const WORD_END = /[\s<]/g;
const MAIL_HOST = /@[\w.-]+/g;

/** The box of a task. With another blank behind it it is words: the reader keeps only one. */
const BOX = /^\[[ xX]\] \S/;

/** What begins a block at the beginning of a line. */
const BLOCK_START = /^(?:#{1,6}(?:\s|$)|>|[-+*](?:[ \t]|$)|~~~|<[a-z/!?]|([-*_])[ \t]*(?:\1[ \t]*){2,}$)/i;
/** What does so only below words: the underline of a heading, the second row of a table. */
const BLOCK_START_BELOW_WORDS = /^(?:=+[ \t]*$|[:| \t]*-[-:| \t]*$)/;
/** The marker of an item and these are a rule, or the second row of a table, before they are an item. */
const BLOCK_START_WITH_MARKER = /^(?:[-*][-* \t]*|[-:|][-:| \t]*)$/;
const NUMBERED_START = /^(\d{1,9})[.)](?:[ \t]|$)/;

/** Characters that may be syntax; of those that delimit words, whole runs. */
const SYNTAX = /\*+|_+|~+|=+|[\\`[\]!<{(:&]/g;

/** What a character can be: Markdown already, or the author's; then it may be syntax where it stands, and be escaped. */
const MARKDOWN = 0;
const WORDS = 1;
const WORDS_LIKE_SYNTAX = 2;
const ESCAPED = 3;
/** The delimiter that ends marked words. */
const CLOSER = 4;

/** The joined text, with what is known of each of its characters. */
class EscapedText {
  readonly #source: string;
  readonly #scope: EscapeScope;
  readonly #kinds: Uint8Array;
  /** Any word in brackets may be a reference, or end the brackets around. */
  readonly #allBrackets: boolean;
  readonly #lastClose: number;
  readonly #lastAngle: number;
  readonly #opensItem: boolean;
  /** The text begins with the box of a task, which is written as such. */
  readonly #hasBox: boolean;
  /** Where kept Markdown ends in a bracket: what follows must not make a link or a definition of it. */
  readonly #afterReference = new Set<number>();

  constructor(pieces: readonly WrittenPiece[], scope: EscapeScope, context: WritingContext) {
    const source = pieces.map((piece) => piece.text).join('');
    this.#source = source;
    this.#scope = scope;
    this.#kinds = new Uint8Array(source.length);
    this.#allBrackets = scope !== 'text' || context.definitions !== '';
    this.#lastClose = source.lastIndexOf(']');
    this.#lastAngle = source.lastIndexOf('>');
    let at = 0;
    for (const { kind, text } of pieces) {
      if (kind === 'words') this.#kinds.fill(WORDS, at, at + text.length);
      if (kind === 'closer') this.#kinds.fill(CLOSER, at, at + text.length);
      at += text.length;
      if (kind === 'kept' && text.endsWith(']')) this.#afterReference.add(at);
    }
    this.#opensItem = scope === 'text' && context.beginsBlock === true && context.opensItem === true;
    this.#hasBox = this.#opensItem && this.#isWords(0) && this.#isWords(2) && BOX.test(source);
    for (const { 0: found, index } of source.matchAll(SYNTAX)) {
      const end = index + found.length;
      const isSyntax = /[*_~=]/.test(found) ? this.#delimits(index, end) : this.#isSyntax(index);
      if (!isSyntax) continue;
      for (let each = index; each < end; each++) if (this.#isWords(each)) this.#kinds[each] = WORDS_LIKE_SYNTAX;
    }
  }

  written(start = 0, end = this.#source.length): string {
    let written = '';
    let copied = start;
    for (let at = start; at < end; at++) {
      if (this.#kinds[at] !== ESCAPED) continue;
      written += `${this.#source.slice(copied, at)}\\`;
      copied = at;
    }
    return written + this.#source.slice(copied, end);
  }

  escapeSyntax(): void {
    const kinds = this.#kinds;
    for (let at = 0; at < kinds.length; at++) if (kinds[at] === WORDS_LIKE_SYNTAX) kinds[at] = ESCAPED;
  }

  /**
   * Addresses that stand bare in the words may stay links. But a link reads on to the next blank and takes backslashes
   * for its own; where that would go wrong, one escape at its beginning keeps it from being a link.
   */
  breakAddresses(): void {
    // An underscore keeps what it stands in from being a mail address, until it is escaped.
    for (const { index, 0: host } of this.#source.matchAll(MAIL_HOST)) {
      const kinds = this.#kinds.subarray(index, index + host.length);
      if (this.#isWords(index) && kinds.includes(WORDS_LIKE_SYNTAX)) this.#kinds[index] = ESCAPED;
    }
    const mails = mailAddresses(this.#source).reverse();
    let wordEnd = 0;
    let addressEnd = 0;
    const breakMails = (before: number) => {
      for (let mail = mails.at(-1); mail && mail.start < before; mails.pop(), mail = mails.at(-1)) {
        if (mail.start >= addressEnd && this.#staysMail(mail)) addressEnd = mail.end;
      }
    };
    for (const { index, 0: start } of this.#source.matchAll(ADDRESS_STARTS)) {
      breakMails(index);
      if (index < addressEnd || !this.#isWords(index)) continue;
      if (index >= wordEnd) wordEnd = this.#wordEnd(index);
      const length = wordEnd - index > MAX_PLAIN_ADDRESS ? undefined : this.#keptAddressLength(index, wordEnd);
      const colon = start.indexOf(':');
      if (length !== undefined) addressEnd = index + length;
      else this.#kinds[index + (colon < 0 ? start.length - 1 : colon)] = ESCAPED;
    }
    breakMails(Infinity);
  }

  escapeLineStarts(fromFirst: boolean): void {
    if (fromFirst) this.#escapeLineStart(0);
    for (let feed = this.#source.indexOf('\n'); feed >= 0; feed = this.#source.indexOf('\n', feed + 1)) {
      this.#escapeLineStart(feed + 1);
    }
  }

  #escapeLineStart(line: number): void {
    let start = line;
    while (start < line + 3 && this.#source[start] === ' ') start++;
    if (this.#kinds[start] !== WORDS) return;
    const feed = this.#source.indexOf('\n', start);
    const rest = this.written(start, feed < 0 ? undefined : feed);
    const [, digits] = NUMBERED_START.exec(rest) ?? [];
    if (digits === undefined) {
      const onlyHere = line > 0 ? BLOCK_START_BELOW_WORDS : this.#opensItem ? BLOCK_START_WITH_MARKER : undefined;
      if (BLOCK_START.test(rest) || onlyHere?.test(rest)) this.#kinds[start] = ESCAPED;
    } else if (this.#isWords(start + digits.length)) this.#kinds[start + digits.length] = ESCAPED;
  }

  /** Whether a mail address stays a link; one that can't is broken. */
  #staysMail({ start, at, end }: MailAddress): boolean {
    if (!this.#isWords(at) || this.#kinds[at] === ESCAPED) return false;
    const isWhole = !this.#kinds.subarray(start, at).includes(ESCAPED);
    const isPlain = isWhole && isPlainAddress(this.#source.slice(start, end));
    if (!isPlain) this.#kinds[at] = ESCAPED;
    return isPlain;
  }

  /** After the white space or angle bracket that ends the word: a backslash before it would seem to belong to it. */
  #wordEnd(start: number): number {
    WORD_END.lastIndex = start;
    return WORD_END.test(this.#source) ? WORD_END.lastIndex : this.#source.length;
  }

  /** An underscore inside an address is none of emphasis, whatever it stands beside: "wiki/Paris_(city)". */
  #keptAddressLength(start: number, wordEnd: number): number | undefined {
    const underscores: number[] = [];
    for (let at = start; at < wordEnd; at++) {
      if (this.#source[at] === '_' && this.#kinds[at] === WORDS_LIKE_SYNTAX) underscores.push(at);
    }
    const setKinds = (kind: number) => underscores.forEach((at) => (this.#kinds[at] = kind));
    setKinds(WORDS);
    const length = this.#plainAddressLength(start, wordEnd);
    if (length !== undefined && underscores.every((at) => at < start + length)) return length;
    setKinds(WORDS_LIKE_SYNTAX);
    return underscores.length > 0 ? this.#plainAddressLength(start, wordEnd) : length;
  }

  /** The length of the address that a reader finds there; nothing when it isn't the author's words alone. */
  #plainAddressLength(start: number, wordEnd: number): number | undefined {
    let written = '';
    let wordsLength: number | undefined;
    for (let at = start; at < wordEnd; at++) {
      if (!this.#isWords(at)) wordsLength ??= written.length;
      if (this.#kinds[at] === CLOSER) {
        // Highlights and strikes are read by themselves. Stars at the end of an address are none of it.
        if (this.#source[at] !== '*') break;
        continue;
      }
      const isEscaped = this.#kinds[at] === WORDS_LIKE_SYNTAX || this.#kinds[at] === ESCAPED;
      written += isEscaped ? `\\${this.#source[at]}` : this.#source[at];
    }
    const address = bareAddress(written) ?? '';
    const isPlain = isPlainAddress(address) && endsWord(written.slice(address.length));
    return isPlain && address.length <= (wordsLength ?? written.length) ? address.length : undefined;
  }

  #isWords(start: number, end = start + 1): boolean {
    for (let at = start; at < end; at++) {
      const kind = this.#kinds[at] ?? MARKDOWN;
      if (kind === MARKDOWN || kind === CLOSER) return false;
    }
    return true;
  }

  /** Whether a character would be syntax if it is the author's. */
  #isSyntax(at: number): boolean {
    const source = this.#source;
    const next = source[at + 1];
    switch (source[at]) {
      case '\\':
        return next === undefined || next === '\n' || characterKind(source, at + 1, 1) === 'punct';
      case '`':
        return true;
      case '[':
        return !(this.#hasBox && at === 0) && (this.#allBrackets || at < this.#lastClose);
      case ']':
        return !(this.#hasBox && at === 2) && (this.#allBrackets || /^[([{]/.test(next ?? ''));
      case '!':
        return next === '[' && !this.#isWords(at + 1);
      case '<':
        return next !== ' ' && (this.#scope !== 'text' || (next !== undefined && this.#lastAngle > at));
      case '{':
        return this.#afterReference.has(at) || matchPresentationField(source.slice(at)) !== null;
      case '&':
        return startsCharacterReference(source, at);
      default:
        return this.#afterReference.has(at);
    }
  }

  /** Whether a run of stars, underscores, tildes or equals signs could open or close something. */
  #delimits(start: number, end: number): boolean {
    if (!this.#isWords(start, end)) return true;
    const before = characterKind(this.#source, start - 1, -1);
    const after = characterKind(this.#source, end, 1);
    const isSurrounded = before === 'space' && after === 'space';
    switch (this.#source[start]) {
      case '*':
        return !isSurrounded;
      case '_':
        return !isSurrounded && (before !== 'other' || after !== 'other');
      default:
        return end - start > 2 || (end - start === 2 && !isSurrounded);
    }
  }
}
