/** Draws frames while somebody sees them, and as long as there is something to draw. */
export interface FrameLoopOptions {
  /** @param time that of the display, in milliseconds */
  readonly draw: (time: number) => void;
  /** Whether one frame leads to the next. Otherwise each is drawn when it becomes ready or comes into view. */
  readonly turning: boolean;
}

export class FrameLoop {
  readonly #options: FrameLoopOptions;
  #frame = 0;
  #isReady = false;
  #isSeen = true;
  #isClosed = false;

  constructor(options: FrameLoopOptions) {
    this.#options = options;
  }

  ready(): void {
    this.#isReady = true;
    this.#schedule();
  }

  set seen(isSeen: boolean) {
    this.#isSeen = isSeen;
    if (isSeen) this.#schedule();
    else this.#cancel();
  }

  close(): void {
    this.#isClosed = true;
    this.#cancel();
  }

  #schedule(): void {
    if (this.#frame !== 0 || !this.#isReady || !this.#isSeen || this.#isClosed) return;
    this.#frame = requestAnimationFrame((time) => {
      this.#frame = 0;
      this.#options.draw(time);
      if (this.#options.turning) this.#schedule();
    });
  }

  #cancel(): void {
    cancelAnimationFrame(this.#frame);
    this.#frame = 0;
  }
}
