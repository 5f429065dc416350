/**
 * Plays the files of a soundtrack one after the other. The list fades in when it begins and out when it ends; one that plays again and again only fades in once.
 */
export interface PlayedSoundtrack {
  /** The addresses of the files. */
  readonly sources: readonly string[];
  readonly loop: boolean;
  readonly fadeIn: number;
  readonly fadeOut: number;
}

export interface SoundtrackCallbacks {
  /** How loud it shall be now, from 0 to 1. */
  readonly level: () => number;
  /** With an error when a file can't be played. */
  readonly ended: (error?: unknown) => void;
}

/** It was paused before it had begun, or the browser plays nothing before somebody presses something. */
const NO_FAILURES: ReadonlySet<string> = new Set(['AbortError', 'NotAllowedError']);

/** How often a fade takes its next step, in milliseconds. */
const FADE_STEP = 40;

export class SoundtrackPlayer {
  readonly #soundtrack: PlayedSoundtrack;
  readonly #callbacks: SoundtrackCallbacks;
  readonly #audio = new Audio();
  #file = 0;
  /** The length of the files that have played, in seconds. */
  #played = 0;
  #fading: ReturnType<typeof setInterval> | undefined;
  #isClosed = false;

  constructor(soundtrack: PlayedSoundtrack, callbacks: SoundtrackCallbacks) {
    this.#soundtrack = soundtrack;
    this.#callbacks = callbacks;
    this.#audio.addEventListener('ended', () => this.#next());
    this.#audio.addEventListener('error', () => this.#end(this.#audio.error));
  }

  /** Reads ahead what plays first: it is heard as soon as it starts. */
  load(): void {
    this.#open(0);
  }

  start(): void {
    if (!this.#audio.hasAttribute('src')) this.load();
    this.stand(false);
  }

  stand(paused: boolean): void {
    clearInterval(this.#fading);
    if (paused || this.#isClosed) {
      this.#audio.pause();
      return;
    }
    const { fadeIn, fadeOut } = this.#soundtrack;
    if (fadeIn > 0 || fadeOut > 0) this.#fading = setInterval(() => this.volumeChanged(), FADE_STEP);
    this.#audio.play().catch((error: unknown) => {
      if (!(error instanceof DOMException && NO_FAILURES.has(error.name))) this.#end(error);
    });
  }

  volumeChanged(): void {
    this.#audio.volume = Math.min(1, Math.max(0, this.#callbacks.level() * this.#fade()));
  }

  close(): void {
    this.#isClosed = true;
    clearInterval(this.#fading);
    this.#audio.pause();
    this.#audio.removeAttribute('src');
    this.#audio.load();
  }

  #open(file: number): void {
    this.#file = file;
    this.#audio.preload = 'auto';
    this.#audio.src = this.#soundtrack.sources[file]!;
    this.volumeChanged();
  }

  #next(): void {
    const { sources, loop } = this.#soundtrack;
    this.#played += this.#audio.duration || 0;
    if (this.#file + 1 === sources.length && !loop) {
      this.#end();
      return;
    }
    this.#open((this.#file + 1) % sources.length);
    this.stand(false);
  }

  #fade(): number {
    const { sources, loop, fadeIn, fadeOut } = this.#soundtrack;
    const { currentTime, duration } = this.#audio;
    const risen = fadeIn > 0 ? Math.min(1, (this.#played + currentTime) / fadeIn) : 1;
    const isLast = this.#file + 1 === sources.length && !loop && Number.isFinite(duration);
    const left = fadeOut > 0 && isLast ? Math.min(1, (duration - currentTime) / fadeOut) : 1;
    return risen * left;
  }

  #end(error?: unknown): void {
    if (this.#isClosed) return;
    clearInterval(this.#fading);
    this.#callbacks.ended(error);
  }
}
