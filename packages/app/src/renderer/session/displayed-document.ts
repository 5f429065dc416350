/**
 * The document as the window shows it: with texts in the size that their words take here. The window measures what it
 * draws, and until it has drawn a new state, words that are still the same keep the size that they had.
 */
import { keptWhereEqual } from '../../shared/publication/changes.ts';
import type { DocumentSnapshot, ReadyRender } from '../../shared/contracts/runtime-snapshot.ts';
import { applyMeasuredSizes, type TextSizeEntry } from '@velmora/core/scene/measure/measured-slide';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { namedRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import type { EarlyRender } from './runtime-state.ts';

export type SlideTextSizes = Readonly<Record<string, TextSizeEntry>>;

/** What measures the words of the slides that the window draws. */
export interface TextMeasurer {
  of(surface: ReadyRender | null, early: EarlyRender | null): (slideId: string) => SlideTextSizes | undefined;
  /** Called with each new drawing. */
  renderedEdit(surface: ReadyRender | null, early: EarlyRender | null): void;
  forget(): void;
}

interface StoodSize {
  readonly words: string | undefined;
  readonly theme: string;
  readonly size: TextSizeEntry;
}

interface SizedSlide {
  readonly slide: ResolvedSlide;
  readonly measured: SlideTextSizes | undefined;
  readonly theme: string;
  readonly sized: ResolvedSlide;
}

export class DisplayedDocument {
  readonly #stood = new Map<string, Map<string, StoodSize>>();
  /** Slides that nothing has changed are shown as before, without looking at their texts. */
  readonly #last = new Map<string, SizedSlide>();
  #shown: DocumentSnapshot | undefined;

  forget(): void {
    this.#stood.clear();
    this.#last.clear();
    this.#shown = undefined;
  }

  of(document: DocumentSnapshot, sizesOf: (slideId: string) => SlideTextSizes | undefined): DocumentSnapshot {
    const { presentation, theme } = document;
    const sized = presentation.slides.map((slide) => {
      const measured = sizesOf(slide.id);
      const last = this.#last.get(slide.id);
      if (last?.slide === slide && last.measured === measured && last.theme === theme) return last.sized;
      const made = this.#sized(slide, theme, measured);
      const next = { slide, measured, theme, sized: made === slide ? slide : keptWhereEqual(last?.sized, made) };
      this.#last.set(slide.id, next);
      return next.sized;
    });
    const isSameAs = (slides: readonly ResolvedSlide[] | undefined) =>
      slides?.length === sized.length && sized.every((slide, index) => slide === slides[index]);
    const before = this.#shown?.presentation.slides;
    if (isSameAs(presentation.slides)) this.#shown = document;
    else {
      const slides = before && isSameAs(before) ? before : sized;
      this.#shown = { ...document, presentation: { ...presentation, slides } };
    }
    return this.#shown;
  }

  #sized(slide: ResolvedSlide, theme: string, measured: SlideTextSizes | undefined): ResolvedSlide {
    const stood = this.#stood.get(slide.id);
    if (!measured && !stood) return slide;
    const next = new Map<string, StoodSize>();
    for (const { id, text } of slide.objects) {
      const size = ownEntry(measured, id);
      const before = stood?.get(id);
      if (size) next.set(id, { words: text, theme, size });
      else if (before && before.words === text && before.theme === theme) next.set(id, before);
    }
    this.#stood.set(slide.id, next);
    const sizes = Array.from(next, ([id, { size }]) => [id, size] as const);
    return sizes.length === 0 ? slide : applyMeasuredSizes(slide, namedRecord(sizes));
  }
}
