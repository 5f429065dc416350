/** Hidden pages, above all the one that lays out slides, for as long as somebody works with them. */
import type { HiddenPage, HiddenPages, Serving, Size } from '@velmora/shell/desktop-shell';
import { untilAborted } from '@velmora/core/base/async';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import {
  SLIDES_PAGE_FILE,
  SLIDES_PAGE_SERVICE,
  type HidingSlide,
  type LostPicture,
  type SlidesPage,
} from '../../shared/contracts/slides-page.ts';

export interface HiddenWork {
  readonly hiddenPages: HiddenPages;
  readonly serving: Pick<Serving, 'grant'>;
}

export interface PageNeeds {
  readonly size: Size;
  /** What the page may read. */
  readonly fileKeys: readonly string[];
  /** Whose work it is, for the author to read when the page stops. */
  readonly name: string;
  /** What the page doesn't paint stays transparent in its pictures. */
  readonly transparent?: boolean;
  readonly signal?: AbortSignal | undefined;
}

/** Opens a page, works with it and closes it, whatever happens. An abort ends the work at its next wait. */
export async function withHiddenPage<Result>(
  { hiddenPages, serving }: HiddenWork,
  file: string,
  { size, fileKeys, name, transparent = false, signal }: PageNeeds,
  work: (page: HiddenPage) => Promise<Result>,
): Promise<Result> {
  signal?.throwIfAborted();
  const page = await hiddenPages.open({ size, transparent, source: { file } });
  const stopped = new Promise<never>((_, fail) => {
    page.on('gone', () => fail(new AuthorError(text.export.rendererStopped(name))));
  });
  stopped.catch(() => undefined); // nobody may be waiting when the page is closed
  try {
    for (const key of fileKeys) serving.grant(page, 'vq-file', key);
    return await untilAborted(Promise.race([stopped, work(page)]), signal);
  } finally {
    await page.close();
  }
}

/** The same with the page that lays out slides. */
export function withSlidesPage<Result>(
  hidden: HiddenWork,
  needs: PageNeeds,
  work: (slides: SlidesPage, page: HiddenPage) => Promise<Result>,
): Promise<Result> {
  return withHiddenPage(hidden, SLIDES_PAGE_FILE, needs, (page) => work(slidesPageOf(page, needs.signal), page));
}

/** The slides, among those that are laid out, on which a part of some words is hidden; null when nobody can tell. */
export async function hidingSlides(
  slides: SlidesPage,
  page: HiddenPage,
  signal?: AbortSignal,
): Promise<readonly HidingSlide[] | null> {
  try {
    return await slides.hidingWords();
  } catch (error) {
    if (page.isDestroyed || signal?.aborted) throw error;
    return null;
  }
}

/** What the page offers, as calls. */
export function slidesPageOf(page: HiddenPage, signal?: AbortSignal): SlidesPage {
  const call = (method: keyof SlidesPage, words: readonly unknown[]) =>
    page.call(SLIDES_PAGE_SERVICE, method, words, signal && { signal });
  return {
    measure: (style, slides) => call('measure', [style, slides]) as ReturnType<SlidesPage['measure']>,
    checkWords: (style, slides) => call('checkWords', [style, slides]) as ReturnType<SlidesPage['checkWords']>,
    wordClashes: (style, slides) => call('wordClashes', [style, slides]) as ReturnType<SlidesPage['wordClashes']>,
    letters: (style, slides) => call('letters', [style, slides]) as ReturnType<SlidesPage['letters']>,
    load: (style, body) => call('load', [style, body]) as Promise<void>,
    stand: (index, scale) => call('stand', [index, scale]) as Promise<readonly LostPicture[]>,
    hidingWords: () => call('hidingWords', []) as ReturnType<SlidesPage['hidingWords']>,
    drawPicture: (picture) => call('drawPicture', [picture]) as ReturnType<SlidesPage['drawPicture']>,
    paintedPart: (png) => call('paintedPart', [png]) as ReturnType<SlidesPage['paintedPart']>,
    beginFilm: (film) => call('beginFilm', [film]) as Promise<void>,
    filmOn: () => call('filmOn', []) as ReturnType<SlidesPage['filmOn']>,
    preparePrint: (paper) => call('preparePrint', [paper]) as Promise<readonly LostPicture[]>,
  };
}
