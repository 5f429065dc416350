/** Another program that writes the presentation's files, and may not be done with them. */
import { Lasting } from './lasting.ts';
import type { PairState } from './pair-state.ts';

/** How long it may take for one go, in milliseconds: a file that lacks its last line break is taken as it is then. */
export const LONGEST_REST = 1000;

export class ProgramAtWork {
  readonly #pair: PairState;
  readonly #patience: number;
  /** The words end within a line, which they didn't before. */
  readonly #endsAmid = new Lasting();
  #written: { readonly token: string; readonly markdown: string; readonly at: number } | undefined;

  /** @param patience how long half a file may stand there at all */
  constructor(pair: PairState, patience: number) {
    this.#pair = pair;
    this.#patience = Math.min(patience, LONGEST_REST);
  }

  /** Half of the words may make a sound presentation: what follows would seem to be deleted, and then to be new. */
  isAmid(markdown: string): boolean {
    const endsAmid = !markdown.endsWith('\n') && this.#pair.disk.markdownText.endsWith('\n');
    const isAmid = endsAmid && this.#endsAmid.for('words') < this.#patience;
    if (!isAmid) this.#endsAmid.for(undefined); // what is written next may be a half again
    return isAmid;
  }

  /** What it wrote has been taken in. */
  wrote(token: string, markdown: string): void {
    this.#written = { token, markdown, at: performance.now() };
  }

  /**
   * The words that it wrote a moment ago, if the files were saved here since. It may have read them before that, and write
   * them once more.
   */
  get mayRepeat(): string | undefined {
    if (!this.#written) return undefined;
    const { token, markdown, at } = this.#written;
    return token !== this.#pair.disk.token && performance.now() - at < LONGEST_REST ? markdown : undefined;
  }
}
