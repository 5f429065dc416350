/**
 * Starts a sound or a video as soon as it may play. A browser can refuse to play before anything in the page was pressed;
 * then the wish is kept until somebody tries again.
 */
export class PlaybackStarter {
  readonly #media: HTMLMediaElement;
  readonly #mayPlay: () => boolean;
  readonly #played = (): void => void (this.#isBlocked = false);
  #isWanted = false;
  #isBlocked = false;
  #attempt = 0;

  constructor(media: HTMLMediaElement, mayPlay: () => boolean) {
    this.#media = media;
    this.#mayPlay = mayPlay;
    media.addEventListener('play', this.#played);
  }

  /** The browser refuses to play what may play. */
  get waiting(): boolean {
    return this.#isBlocked && this.#mayPlay();
  }

  start(): void {
    this.#isBlocked = false;
    this.#isWanted = true;
    this.resume();
  }

  suspend(): void {
    const { paused, ended } = this.#media;
    if (!paused && !ended) this.#isWanted = true;
    this.#media.pause();
  }

  resume(): void {
    if (this.#isWanted && this.#mayPlay()) void this.#play();
  }

  cancel(): void {
    this.take();
    this.#isBlocked = false;
    this.#attempt += 1;
    this.#media.pause();
  }

  /** Somebody else plays the element from now on. */
  take(): void {
    this.#isWanted = false;
  }

  retry(): boolean {
    if (!this.#isBlocked) return false;
    this.start();
    return true;
  }

  release(): void {
    this.#media.removeEventListener('play', this.#played);
  }

  async #play(): Promise<void> {
    this.#isWanted = false;
    this.#attempt += 1;
    const attempt = this.#attempt;
    try {
      await this.#media.play();
    } catch (error) {
      const isRefused = error instanceof DOMException && error.name === 'NotAllowedError';
      if (isRefused && attempt === this.#attempt) this.#isBlocked = true;
    }
  }
}
