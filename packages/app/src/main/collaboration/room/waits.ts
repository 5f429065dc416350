/** Every wait in a room has an end: whoever is waited for may be gone. */

/** Waits for one thing at a time, and goes on when it is told to wait for the same. */
export class Wait {
  #cause: string | null = null;
  #timer: NodeJS.Timeout | undefined;

  for(cause: string | null, longest: number, ended: () => void): void {
    if (cause === this.#cause) return;
    this.stop();
    if (cause === null) return;
    this.#cause = cause;
    this.#timer = setTimeout(() => {
      this.#cause = null;
      ended();
    }, longest);
  }

  stop(): void {
    clearTimeout(this.#timer);
    this.#cause = null;
  }
}

/** Something that others may wait for, too. It ends when `end` is called, or else by itself. */
export class SharedWait {
  readonly done: Promise<void>;
  #end = (): void => {};
  readonly #timer: NodeJS.Timeout;

  /** @param ended it took too long */
  constructor(longest: number, ended: () => void) {
    this.done = new Promise((resolve) => (this.#end = resolve));
    this.#timer = setTimeout(ended, longest);
  }

  end(): void {
    clearTimeout(this.#timer);
    this.#end();
  }
}
