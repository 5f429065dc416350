/**
 * One inline text while it is lexed: what is worked out for the whole of it, so that no place in it has to look ahead
 * on its own. All offsets count from its beginning.
 */
import type { TextRange } from '../../base/text/lines.ts';
import { BARE_LINK_START, MailAddresses } from './bare-links.ts';
import { InlineStretchFinder } from './inline-stretches.ts';
import { NextMatch } from './next-match.ts';
import type { Emphasis } from './emphasis.ts';

/** Where plain words end, since something else may begin there. */
const WORDS_END = new RegExp(`[\\\\<[*_\`]|!\\[|==|~~|\\{\\{|(?<! ) {2,}\\n|${BARE_LINK_START}`, 'g');

/** Emphasis found in a text, and where in that text the words begin that are lexed now. */
export interface SharedEmphasis {
  readonly found: ReadonlyMap<number, Emphasis>;
  readonly offset: number;
}

export class InlineText<LexerState> {
  readonly text: string;
  /** The lexer's state when it came to this text. */
  readonly startState: LexerState;
  /** Given for the words of emphasis; for other texts found when it is first needed. */
  emphasis: SharedEmphasis | undefined;
  #stretches: InlineStretchFinder | undefined;
  #mail: MailAddresses | undefined;
  readonly #ends: NextMatch;

  constructor(text: string, startState: LexerState, emphasis?: SharedEmphasis) {
    this.text = text;
    this.startState = startState;
    this.emphasis = emphasis;
    this.#ends = new NextMatch(text, WORDS_END);
  }

  get stretches(): InlineStretchFinder {
    return (this.#stretches ??= new InlineStretchFinder(this.text));
  }

  /** Whether the text is words from beginning to end. */
  get isPlain(): boolean {
    return this.#ends.from(0) === this.text.length && !this.text.includes('@');
  }

  /** The first mail address, or what is left of it, from the offset on. */
  mailFrom(offset: number): TextRange | undefined {
    return (this.#mail ??= new MailAddresses(this.text)).from(offset);
  }

  /** The end of the words that begin at the offset. They hold at least one character, or a whole run of backticks. */
  wordsEnd(offset: number): number {
    let start = offset + 1;
    if (this.text[offset] === '`') while (this.text[start] === '`') start++;
    return Math.min(this.#ends.from(start), this.mailFrom(start)?.start ?? Infinity);
  }
}
