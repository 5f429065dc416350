/**
 * The hidden page that films pieces. It stays open from one to the next, since models and shaders are the slowest part of a
 * short film, and goes when nobody has wanted it for a while.
 */
import { untilAborted } from '@velmora/core/base/async';
import type { HiddenPage } from '@velmora/shell/desktop-shell';
import { PIECE_PAGE_FILE, PIECE_PAGE_SERVICE, type PiecePage } from '../../shared/contracts/piece-page.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';

/** In milliseconds. */
const IDLE = 10_000;

/** Its films are made on canvases of their own: the page itself shows nothing. */
const SIZE = { width: 64, height: 64 };

export class HeldPiecePage {
  readonly #hidden: HiddenWork;
  #page: Promise<HiddenPage> | undefined;
  #closing: NodeJS.Timeout | undefined;

  constructor(hidden: HiddenWork) {
    this.#hidden = hidden;
  }

  /**
   * One work at a time. A page whose work failed may still be at it, and is replaced.
   *
   * @param fileKeys what the page may read
   */
  async work(
    fileKeys: readonly string[],
    signal: AbortSignal,
    film: (page: PiecePage) => Promise<void>,
  ): Promise<void> {
    clearTimeout(this.#closing);
    signal.throwIfAborted();
    const { hiddenPages, serving } = this.#hidden;
    this.#page ??= hiddenPages.open({ size: SIZE, source: { file: PIECE_PAGE_FILE } });
    const opened = this.#page;
    let stopListening: (() => void) | undefined;
    try {
      const page = await opened;
      const gone = new Promise<never>((_, fail) => {
        stopListening = page.on('gone', () => fail(new Error('The 3D piece’s page stopped')));
      });
      for (const key of fileKeys) serving.grant(page, 'vq-file', key);
      await untilAborted(Promise.race([gone, film(calls(page, signal))]), signal);
      this.#closing = setTimeout(() => this.#close(opened), IDLE).unref();
    } catch (error) {
      this.#close(opened);
      throw error;
    } finally {
      stopListening?.();
    }
  }

  #close(opened: Promise<HiddenPage>): void {
    if (this.#page === opened) this.#page = undefined;
    opened.then((page) => page.close()).catch(() => undefined); // it is gone already
  }
}

function calls(page: HiddenPage, signal: AbortSignal): PiecePage {
  const call = (method: keyof PiecePage, word: unknown) => page.call(PIECE_PAGE_SERVICE, method, [word], { signal });
  return {
    prepare: (piece) => call('prepare', piece) as Promise<void>,
    film: (run) => call('film', run) as ReturnType<PiecePage['film']>,
  };
}
