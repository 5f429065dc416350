/** Every wait in a room has an end: whoever is waited for may be gone. */

/** In milliseconds. */
export interface RoomBounds {
  /** For the way into the room, and for the writer's first word. */
  readonly join: number;
  /** For somebody else's document, and for the last writer's files. */
  readonly sync: number;
  /** For a save that holds the changes made here, when the window closes. */
  readonly cover: number;
  /** For such a save, while the window is open. Then they are kept as a version. Also for files that may never come. */
  readonly words: number;
}

export const ROOM_BOUNDS: RoomBounds = { join: 30_000, sync: 60_000, cover: 20_000, words: 10_000 };

/** A connection that held for so long was a good one. */
export const STEADY = 60_000;

/** Before somebody comes back to the room. The first time he does so at once. */
export function delayBefore(tries: number): number {
  return tries === 0 ? 0 : Math.min(1000 * 2 ** (tries - 1), 60_000);
}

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
