/**
 * Finds the closer that matches an opener, in a text that is asked many times.
 *
 * Each answer is remembered for every place that the search came through, so all questions about a text together cost
 * about one reading of it. The lexer goes through the text once and forgets what lies behind it.
 */
const CHUNK = 512;

// What is remembered of an offset, as one number: its closer's offset plus one, or one of these.
const UNKNOWN = 0;
const NO_CLOSER = -1;
const IS_CLOSER = -2;
/** A closer stands there, and the search goes on after it at the offset `AFTER_CLOSER - value`. */
const AFTER_CLOSER = -3;

/** The characters at which some search has to stop and look. */
const STOPS = /[\\`<>[\]!()"'=~]/g;

export class BracketCloser {
  readonly #text: string;
  readonly #depth: (offset: number) => number;
  readonly #skip: (offset: number) => number;
  readonly #chunks: (Int32Array | undefined)[] = [];
  #firstKept = 0;

  /**
   * @param depth 1 where an opener stands, -1 where a closer stands, 0 elsewhere
   * @param skip the offset after what begins there: one more for a plain character
   */
  constructor(text: string, depth: (offset: number) => number, skip: (offset: number) => number) {
    this.#text = text;
    this.#depth = depth;
    this.#skip = skip;
  }

  /** The first closer from the offset on that no opener between them matches. */
  close(start: number): number | undefined {
    // Places whose answer is still open, and for each opener on the way how many there were up to it.
    const pending: number[] = [];
    const openers: number[] = [];
    let at = start;
    for (;;) {
      const known = this.#recall(at);
      if (known === UNKNOWN) {
        const depth = this.#depth(at);
        if (depth < 0) {
          this.#remember(at, IS_CLOSER);
          continue;
        }
        pending.push(at);
        if (depth > 0) openers.push(pending.length);
        at = this.#next(at, depth);
        continue;
      }

      const closer = known === NO_CLOSER ? undefined : known > 0 ? known - 1 : at;
      const inner = closer === undefined ? 0 : (openers.pop() ?? 0);
      while (pending.length > inner) this.#remember(pending.pop()!, closer === undefined ? NO_CLOSER : closer + 1);
      if (closer === undefined || inner === 0) return closer;
      at = this.#afterCloser(closer);
    }
  }

  /** Drops what is remembered of the text well before the offset. */
  forget(offset: number): void {
    const chunk = Math.floor(offset / CHUNK);
    for (; this.#firstKept < chunk; this.#firstKept++) this.#chunks[this.#firstKept] = undefined;
  }

  #next(at: number, depth: number): number {
    const next = this.#skip(at);
    if (depth !== 0 || next !== at + 1) return next;
    STOPS.lastIndex = next;
    return STOPS.test(this.#text) ? STOPS.lastIndex - 1 : this.#text.length;
  }

  #afterCloser(closer: number): number {
    const known = this.#recall(closer);
    if (known <= AFTER_CLOSER) return AFTER_CLOSER - known;
    const next = this.#skip(closer);
    this.#remember(closer, AFTER_CLOSER - next);
    return next;
  }

  #recall(offset: number): number {
    if (offset >= this.#text.length) return NO_CLOSER;
    return this.#chunks[Math.floor(offset / CHUNK)]?.[offset % CHUNK] ?? UNKNOWN;
  }

  #remember(offset: number, value: number): void {
    const index = Math.floor(offset / CHUNK);
    const chunk = (this.#chunks[index] ??= new Int32Array(Math.min(CHUNK, this.#text.length - index * CHUNK)));
    chunk[offset % CHUNK] = value;
    this.#firstKept = Math.min(this.#firstKept, index);
  }
}
