/**
 * The next match of a pattern, for whoever goes through a text and asks again and again: the answer holds for all places
 * up to the match.
 */
export class NextMatch {
  readonly #text: string;
  readonly #pattern: RegExp;
  /** From `#from` on the first match begins at `#at`. */
  #from = 0;
  #at = -1;

  /** @param pattern global, and matching the same from wherever it is looked for */
  constructor(text: string, pattern: RegExp) {
    this.#text = text;
    this.#pattern = pattern;
  }

  /** Where the first match begins from the offset on; the end of the text when there is none. */
  from(offset: number): number {
    if (offset < this.#from || offset > this.#at) {
      this.#pattern.lastIndex = offset;
      this.#from = offset;
      this.#at = this.#pattern.exec(this.#text)?.index ?? this.#text.length;
    }
    return this.#at;
  }
}
