/**
 * The pieces of an inline text that nothing can cut: an escaped character, a code span, an HTML tag, an address in
 * angle brackets. Whoever looks for the end of something steps over them whole.
 */
import { Lexer } from 'marked';
import { appendTo, partitionPoint } from '../../base/data/lists.ts';
import { CLOSED_HTML } from './markdown-line.ts';

const { tag: TAG, autolink: AUTOLINK } = Lexer.rules.inline.gfm;

export class InlineAtoms {
  readonly #text: string;
  /** Where the backtick runs of each length begin. */
  #backtickRuns: Map<number, number[]> | undefined;
  readonly #lastClosers = new Map<string, number>();

  constructor(text: string) {
    this.#text = text;
  }

  /** The offset after the atom that begins at the offset; nothing when a plain character stands there. */
  end(at: number): number | undefined {
    switch (this.#text[at]) {
      case '\\':
        return Math.min(at + 2, this.#text.length);
      case '`':
        return this.codeSpanEnd(at) ?? this.#backticksEnd(at);
      case '<':
        return this.tagEnd(at) ?? this.addressEnd(at);
      default:
        return undefined;
    }
  }

  /** The end of the code span that begins with the backticks at the offset. */
  codeSpanEnd(at: number): number | undefined {
    const contentStart = this.#backticksEnd(at);
    const length = contentStart - at;
    const runs = this.#runsOfLength(length);
    const closer = runs[partitionPoint(0, runs.length, (index) => runs[index]! < contentStart)];
    return closer === undefined ? undefined : closer + length;
  }

  /** The end of the HTML tag that begins with the angle bracket at the offset. */
  tagEnd(at: number): number | undefined {
    const long = CLOSED_HTML.find(({ opener }) => this.#text.startsWith(opener, at));
    return long && this.#lastIndexOf(long.closer) < at ? undefined : this.#matchEnd(TAG, at);
  }

  /** The end of the address that begins with the angle bracket at the offset. */
  addressEnd(at: number): number | undefined {
    return this.#matchEnd(AUTOLINK, at);
  }

  #matchEnd(pattern: RegExp, at: number): number | undefined {
    const match = pattern.exec(this.#text.slice(at));
    return match ? at + match[0].length : undefined;
  }

  #backticksEnd(at: number): number {
    let end = at;
    while (this.#text[end] === '`') end++;
    return end;
  }

  #runsOfLength(length: number): readonly number[] {
    if (!this.#backtickRuns) {
      this.#backtickRuns = new Map();
      for (const run of this.#text.matchAll(/`+/g)) appendTo(this.#backtickRuns, run[0].length, run.index);
    }
    return this.#backtickRuns.get(length) ?? [];
  }

  /** Without this, a text of openers alone would be searched to its end from each of them. */
  #lastIndexOf(closer: string): number {
    let last = this.#lastClosers.get(closer);
    if (last === undefined) this.#lastClosers.set(closer, (last = this.#text.lastIndexOf(closer)));
    return last;
  }
}
