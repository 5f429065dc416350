/**
 * Wishes for painted slides. Whoever looks through a long list passes hundreds, and the host paints one after the other:
 * so only one wish is under way, the latest of the others comes next, and one whose thumbnail is gone is forgotten.
 */
interface Wish<Picture> {
  readonly ask: () => Promise<Picture>;
  readonly signal: AbortSignal;
  readonly settle: (picture: Picture | null) => void;
}

export class SlidePictureWishes<Picture> {
  readonly #waiting: Wish<Picture>[] = [];
  #isAsking = false;

  /** Null when the wish was taken back before its turn. */
  picture(ask: () => Promise<Picture>, signal: AbortSignal): Promise<Picture | null> {
    return new Promise((settle) => {
      this.#waiting.push({ ask, signal, settle });
      if (!this.#isAsking) void this.#askAll();
    });
  }

  async #askAll(): Promise<void> {
    this.#isAsking = true;
    for (let wish = this.#waiting.pop(); wish; wish = this.#waiting.pop()) {
      wish.settle(wish.signal.aborted ? null : await wish.ask().catch(() => null));
    }
    this.#isAsking = false;
  }
}
