/**
 * Finds where the constructs of an inline text end: spans, baselines, highlights, strikes, and the links that they
 * step over. One finder serves a text as long as it is lexed.
 */
import { attributeBlockEnd, isSpanKey, readSpanValue, spanPairs } from './span-attributes.ts';
import { BracketCloser } from './bracket-closer.ts';
import { InlineAtoms } from './inline-atoms.ts';
import { NextMatch } from './next-match.ts';
import type { BaselineMark, SpanAttributes, UnreadPair } from './tokens.ts';
import type { SpanValues } from './span-attributes.ts';

/** A construct with words: `raw` is all of it, `text` the words between its delimiters. */
export interface Stretch {
  readonly raw: string;
  readonly text: string;
}

export type SpanStretch = Stretch & SpanAttributes;
export type BaselineStretch = Stretch & { readonly mark: BaselineMark };
export type Delimiter = '==' | '~~';

/** The tag of each baseline, in Markdown as in markup. */
export const BASELINE_TAGS = { superscript: 'sup', subscript: 'sub' } as const;

type BaselineTagName = (typeof BASELINE_TAGS)[BaselineMark];

interface BaselineTag {
  readonly name: BaselineTagName;
  readonly closing: boolean;
  readonly end: number;
}

const BASELINE_TAG = /<(\/?)(su[bp])[ \t]*>/iy;
const SPACE = /\s/;

/** What can't stand in the address of a link, and what can. */
const BLANK = /[\0- ]/g;
const NOT_BLANK = /[^\0- ]/g;

export class InlineStretchFinder {
  readonly #text: string;
  readonly #atoms: InlineAtoms;
  readonly #closers = new Map<string, BracketCloser>();
  readonly #blanks: NextMatch;
  readonly #words: NextMatch;
  #lastTag: { readonly at: number; readonly tag: BaselineTag | undefined } | undefined;

  constructor(text: string) {
    this.#text = text;
    this.#atoms = new InlineAtoms(text);
    this.#blanks = new NextMatch(text, BLANK);
    this.#words = new NextMatch(text, NOT_BLANK);
  }

  get atoms(): InlineAtoms {
    return this.#atoms;
  }

  /** `[words]{color=accent}` */
  span(at: number): SpanStretch | undefined {
    if (this.#text[at] !== '[') return undefined;
    const closer = this.#spanCloser().close(at + 1);
    if (closer === undefined || closer === at + 1) return undefined;
    const end = attributeBlockEnd(this.#text, closer + 1);
    if (end === undefined) return undefined;
    return {
      ...this.#stretch(at, at + 1, closer, end),
      ...readAttributes(this.#text.slice(closer + 1, end)),
    };
  }

  /** `<sup>words</sup>` */
  baseline(at: number): BaselineStretch | undefined {
    const opening = this.#baselineTag(at);
    if (!opening || opening.closing) return undefined;
    const closer = this.#baselineCloser(opening.name).close(opening.end);
    const closing = closer === undefined ? undefined : this.#baselineTag(closer);
    if (closer === undefined || !closing) return undefined;
    const stretch = this.#stretch(at, opening.end, closer, closing.end);
    return stretch.text.trim() ? { ...stretch, mark: opening.name === 'sup' ? 'superscript' : 'subscript' } : undefined;
  }

  /** `==words==` and `~~words~~` */
  delimited(at: number, delimiter: Delimiter): Stretch | undefined {
    const start = at + delimiter.length;
    if (!this.#text.startsWith(delimiter, at) || start >= this.#text.length || this.#isSpace(start)) return undefined;
    const closer = this.#delimiterCloser(delimiter).close(this.#stretchEnd(start));
    return closer === undefined ? undefined : this.#stretch(at, start, closer, closer + delimiter.length);
  }

  /** The bracket that closes the label of a link or an image at the offset: without that none begins there. */
  labelEnd(at: number): number | undefined {
    const opener = this.#text[at] === '!' ? at + 1 : at;
    return this.#text[opener] === '[' ? this.#linkCloser().close(opener + 1) : undefined;
  }

  /** The end of the link or the image, with its address in parentheses, that begins at the offset. */
  inlineLinkEnd(at: number): number | undefined {
    const closer = this.labelEnd(at);
    if (closer === undefined || this.#text[closer + 1] !== '(') return undefined;
    const end = this.#destinationEnd(closer + 1);
    return end !== undefined && this.#holdsAddress(closer + 2, end - 1) ? end : undefined;
  }

  /** The end of what begins at the offset and can't be cut by emphasis: an atom, a link or a span's braces. */
  sealedEnd(at: number): number | undefined {
    if (this.#text[at] === ']') return attributeBlockEnd(this.#text, at + 1);
    return this.#atoms.end(at) ?? this.inlineLinkEnd(at);
  }

  /** Drops what was remembered of the text before the offset. */
  forget(offset: number): void {
    for (const closer of this.#closers.values()) closer.forget(offset);
  }

  #stretch(start: number, wordsStart: number, wordsEnd: number, end: number): Stretch {
    return { raw: this.#text.slice(start, end), text: this.#text.slice(wordsStart, wordsEnd) };
  }

  /** What begins at the offset, whole: a baseline, a link, an atom, or one character. */
  #stretchEnd(at: number): number {
    const baseline = this.baseline(at);
    return baseline ? at + baseline.raw.length : (this.#linkishEnd(at, true) ?? at + 1);
  }

  /** The end of an atom, or of anything in brackets that is or could be a link. */
  #linkishEnd(at: number, withShortcuts: boolean): number | undefined {
    const atom = this.#atoms.end(at);
    if (atom !== undefined) return atom;
    const closer = this.labelEnd(at);
    if (closer === undefined) return undefined;
    const after = closer + 1;
    const spanEnd = attributeBlockEnd(this.#text, after);
    if (spanEnd !== undefined) return spanEnd;
    if (this.#text[after] === '(') return this.#destinationEnd(after);
    if (this.#text[after] === '[') {
      const reference = this.#escapedCloser(']').close(after + 1);
      return reference === undefined ? after : reference + 1;
    }
    return withShortcuts ? after : undefined;
  }

  #destinationEnd(parenthesis: number): number | undefined {
    let start = parenthesis + 1;
    while (start < this.#text.length && this.#isSpace(start)) start++;
    const angleEnd = this.#text[start] === '<' ? this.#angleCloser().close(start + 1) : undefined;
    const closer = this.#destinationCloser().close(angleEnd === undefined ? parenthesis + 1 : angleEnd + 1);
    return closer === undefined ? undefined : closer + 1;
  }

  /** Whether the parentheses hold one address, and behind it at most what may be a title. */
  #holdsAddress(start: number, end: number): boolean {
    const address = this.#words.from(start);
    const next = this.#words.from(this.#blanks.from(address));
    return this.#text[address] === '<' || next >= end || /["'(]/.test(this.#text.charAt(next));
  }

  #isSpace(at: number): boolean {
    return SPACE.test(this.#text.charAt(at));
  }

  #baselineTag(at: number): BaselineTag | undefined {
    if (this.#text[at] !== '<') return undefined;
    if (this.#lastTag?.at !== at) {
      BASELINE_TAG.lastIndex = at;
      const [, slash, name] = BASELINE_TAG.exec(this.#text) ?? [];
      const tag = name && {
        name: name.toLowerCase() as BaselineTagName,
        closing: slash === '/',
        end: BASELINE_TAG.lastIndex,
      };
      this.#lastTag = { at, tag: tag || undefined };
    }
    return this.#lastTag.tag;
  }

  // The searches. Each is named by what it looks for and made when it is first needed.

  #linkCloser(): BracketCloser {
    return this.#closer('link', bracketDepth('[', ']'), (at) => {
      if (this.#text[at] === ']') return attributeBlockEnd(this.#text, at + 1) ?? at + 1;
      return this.#atoms.end(at) ?? at + 1;
    });
  }

  #spanCloser(): BracketCloser {
    return this.#closer('span', bracketDepth('[', ']'), (at) => {
      if (this.#text[at] !== ']') return this.#atoms.end(at) ?? at + 1;
      const after = at + 1;
      const end = this.#text[after] === '(' ? this.#destinationEnd(after) : attributeBlockEnd(this.#text, after);
      return end ?? after;
    });
  }

  #destinationCloser(): BracketCloser {
    return this.#closer('destination', bracketDepth('(', ')'), (at) => {
      const character = this.#text[at];
      if (character === '\\') return this.#escapeEnd(at);
      if ((character !== '"' && character !== "'") || at === 0 || !this.#isSpace(at - 1)) return at + 1;
      const quoteEnd = this.#escapedCloser(character).close(at + 1);
      return quoteEnd === undefined ? at + 1 : quoteEnd + 1;
    });
  }

  #baselineCloser(name: BaselineTagName): BracketCloser {
    const tagOfName = (at: number) => {
      const tag = this.#baselineTag(at);
      return tag?.name === name ? tag : undefined;
    };
    return this.#closer(
      name,
      () => (at) => {
        const tag = tagOfName(at);
        if (!tag) return 0;
        return tag.closing ? -1 : 1;
      },
      (at) => tagOfName(at)?.end ?? this.#linkishEnd(at, false) ?? at + 1,
    );
  }

  #delimiterCloser(delimiter: Delimiter): BracketCloser {
    return this.#closer(
      delimiter,
      (text) => (at) => (text.startsWith(delimiter, at) && !this.#isSpace(at - 1) ? -1 : 0),
      (at) => this.#stretchEnd(at),
    );
  }

  #angleCloser(): BracketCloser {
    return this.#closer('>', characterDepth('>'), (at) => at + 1);
  }

  #escapedCloser(character: ']' | '"' | "'"): BracketCloser {
    return this.#closer(character, characterDepth(character), (at) =>
      this.#text[at] === '\\' ? this.#escapeEnd(at) : at + 1,
    );
  }

  #escapeEnd(at: number): number {
    return Math.min(at + 2, this.#text.length);
  }

  #closer(name: string, depth: (text: string) => (at: number) => number, skip: (at: number) => number): BracketCloser {
    let closer = this.#closers.get(name);
    if (!closer) this.#closers.set(name, (closer = new BracketCloser(this.#text, depth(this.#text), skip)));
    return closer;
  }
}

function bracketDepth(opener: string, closer: string) {
  return (text: string) => (at: number) => {
    if (text[at] === opener) return 1;
    return text[at] === closer ? -1 : 0;
  };
}

function characterDepth(character: string) {
  return (text: string) => (at: number) => (text[at] === character ? -1 : 0);
}

/** The pairs of a span's braces: what it applies, and what not and why. The first value of a key counts. */
function readAttributes(block: string): SpanAttributes {
  const pairs = spanPairs(block);
  const values: SpanValues = {};
  const seen = new Set<string>();
  const unread: UnreadPair[] = [];
  for (const pair of pairs) {
    const { key } = pair;
    const value = isSpanKey(key) && !seen.has(key) ? readSpanValue(key, pair.value) : undefined;
    if (isSpanKey(key) && value !== undefined) Object.assign(values, { [key]: value });
    else if (seen.has(key)) unread.push({ ...pair, why: 'repeated' });
    else unread.push({ ...pair, why: isSpanKey(key) ? 'value' : 'key' });
    seen.add(key);
  }
  return { pairs, values, ...(unread.length > 0 && { unread }) };
}
