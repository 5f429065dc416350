/**
 * One inline text while it is lexed: what is worked out for the whole of it, so that no place in it has to look ahead
 * on its own. All offsets count from its beginning.
 */
import { BARE_LINK_START, MailAddresses } from './bare-links.ts';
import { InlineStretchFinder } from './inline-stretches.ts';
import type { Emphasis, TextRange } from './emphasis.ts';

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
  /** The last search for the end of words: none lies between `start` and `end`. */
  #searched: TextRange = { start: 0, end: -1 };

  constructor(text: string, startState: LexerState, emphasis?: SharedEmphasis) {
    this.text = text;
    this.startState = startState;
    this.emphasis = emphasis;
  }

  get stretches(): InlineStretchFinder {
    return (this.#stretches ??= new InlineStretchFinder(this.text));
  }

  /** Whether the text is words from beginning to end. */
  get isPlain(): boolean {
    WORDS_END.lastIndex = 0;
    return !WORDS_END.test(this.text) && !this.text.includes('@');
  }

  /** The first mail address, or what is left of it, from the offset on. */
  mailFrom(offset: number): TextRange | undefined {
    return (this.#mail ??= new MailAddresses(this.text)).from(offset);
  }

  /** The end of the words that begin at the offset. They hold at least one character, or a whole run of backticks. */
  wordsEnd(offset: number): number {
    let start = offset + 1;
    if (this.text[offset] === '`') while (this.text[start] === '`') start++;
    if (start < this.#searched.start || start > this.#searched.end) {
      WORDS_END.lastIndex = start;
      this.#searched = { start, end: WORDS_END.exec(this.text)?.index ?? this.text.length };
    }
    return Math.min(this.#searched.end, this.mailFrom(start)?.start ?? Infinity);
  }
}
