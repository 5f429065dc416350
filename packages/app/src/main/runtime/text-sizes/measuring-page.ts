/**
 * The hidden page that measures words. It stays open, since its fonts are the slowest part of measuring; a page that is
 * gone is replaced by the next call.
 */
import type { TextNeeds } from '@velmora/core/scene/resolution-types';
import type { HiddenPage, HiddenPages } from '@velmora/shell/desktop-shell';
import {
  type MeasuredSection,
  type SlideLetterRuns,
  SLIDES_PAGE_FILE,
  type SlidesPage,
  type UnfitWords,
  type WordClash,
} from '../../../shared/contracts/slides-page.ts';
import { slidesPageOf } from '../../capture/hidden-page.ts';

export class MeasuringPage {
  readonly #hiddenPages: HiddenPages;
  #page: Promise<HiddenPage> | undefined;
  /** The page holds the slides of one call at a time. */
  #last: Promise<unknown> = Promise.resolve();

  constructor(hiddenPages: HiddenPages) {
    this.#hiddenPages = hiddenPages;
  }

  /** One record for each slide: the needs of its objects, as far as they could be measured. */
  measure(style: string, slides: readonly MeasuredSection[], signal?: AbortSignal): Promise<readonly TextNeeds[]> {
    return this.#inTurn((page) => page.measure(style, slides), signal);
  }

  /** Where the letters of 3D texts stand, slide by slide. */
  letters(
    style: string,
    slides: readonly MeasuredSection[],
    signal?: AbortSignal,
  ): Promise<readonly SlideLetterRuns[]> {
    return this.#inTurn((page) => page.letters(style, slides), signal);
  }

  /** The words of each slide that don't fit. */
  checkWords(
    style: string,
    slides: readonly string[],
    signal?: AbortSignal,
  ): Promise<readonly (readonly UnfitWords[])[]> {
    return this.#inTurn((page) => page.checkWords(style, slides), signal);
  }

  /** The words of each slide that can't be read well for what lies beside them. */
  wordClashes(
    style: string,
    slides: readonly string[],
    signal?: AbortSignal,
  ): Promise<readonly (readonly WordClash[])[]> {
    return this.#inTurn((page) => page.wordClashes(style, slides), signal);
  }

  #inTurn<Result>(ask: (page: SlidesPage) => Promise<Result>, signal: AbortSignal | undefined): Promise<Result> {
    const work = this.#last.then(async () => {
      signal?.throwIfAborted();
      return ask(slidesPageOf(await this.#opened(), signal));
    });
    this.#last = work.catch(() => undefined);
    return work;
  }

  async close(): Promise<void> {
    const page = await this.#page?.catch(() => undefined);
    await page?.close();
  }

  #opened(): Promise<HiddenPage> {
    this.#page ??= this.#open().catch((error: unknown) => {
      this.#page = undefined;
      throw error;
    });
    return this.#page;
  }

  async #open(): Promise<HiddenPage> {
    const page = await this.#hiddenPages.open({
      size: { width: 1920, height: 1080 },
      source: { file: SLIDES_PAGE_FILE },
    });
    page.on('gone', () => (this.#page = undefined));
    return page;
  }
}
