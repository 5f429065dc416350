/**
 * The hidden page that measures words. It stays open, since its fonts are the slowest part of measuring; a page that is
 * gone is replaced by the next call.
 */
import type { TextNeeds } from '@velmora/core/scene/resolution-types';
import type { HiddenPage, HiddenPages } from '@velmora/shell/desktop-shell';
import { SLIDES_PAGE_FILE, type MeasuredSection } from '../../../shared/contracts/slides-page.ts';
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
    const work = this.#last.then(async () => {
      signal?.throwIfAborted();
      return slidesPageOf(await this.#opened(), signal).measure(style, slides);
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
