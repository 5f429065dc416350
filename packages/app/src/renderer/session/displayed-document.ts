/**
 * The document as the window shows it: with texts in the size that their words take here. The window measures what it
 * draws, and until it has drawn a new state, words that are still the same keep the size that they had.
 */
import { keptWhereEqual } from '../../shared/publication/changes.ts';
import type { DocumentSnapshot, ReadyRender } from '../../shared/contracts/runtime-snapshot.ts';
import {
  applyMeasuredSizes,
  type SlideTextSizes,
  type TextSizeEntry,
} from '@velmora/core/scene/measure/measured-slide';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { namedRecord, ownEntry } from '@velmora/core/base/data/plain-data';
import type { EarlyRender } from './runtime-state.ts';

export type SizesOf = (slideId: string) => SlideTextSizes | undefined;

/** What measures the words of the slides that the window draws. */
export interface TextMeasurer {
  /** The very same function for as long as it gives the same answers. */
  of(surface: ReadyRender | null, early: EarlyRender | null): SizesOf;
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

interface ShownPresentation {
  readonly presentation: DocumentSnapshot['presentation'];
  readonly theme: string;
  readonly sizesOf: SizesOf;
  readonly sized: DocumentSnapshot['presentation'];
}

export class DisplayedDocument {
  readonly #stood = new Map<string, Map<string, StoodSize>>();
  /** Slides that nothing has changed are shown as before, without looking at their texts. */
  readonly #last = new Map<string, SizedSlide>();
  #shown: ShownPresentation | undefined;

  forget(): void {
    this.#stood.clear();
    this.#last.clear();
    this.#shown = undefined;
  }

  of(document: DocumentSnapshot, sizesOf: SizesOf): DocumentSnapshot {
    const { presentation, theme } = document;
    const before = this.#shown;
    if (before?.presentation !== presentation || before.theme !== theme || before.sizesOf !== sizesOf) {
      const slides = this.#slidesOf(document, sizesOf);
      const sized = slides === presentation.slides ? presentation : { ...presentation, slides };
      this.#shown = { presentation, theme, sizesOf, sized };
    }
    const { sized } = this.#shown!;
    return sized === presentation ? document : { ...document, presentation: sized };
  }

  #slidesOf({ presentation, theme }: DocumentSnapshot, sizesOf: SizesOf): readonly ResolvedSlide[] {
    const sized = presentation.slides.map((slide) => {
      const measured = sizesOf(slide.id);
      const last = this.#last.get(slide.id);
      if (last?.slide === slide && last.measured === measured && last.theme === theme) return last.sized;
      const made = this.#sized(slide, theme, measured);
      const next = { slide, measured, theme, sized: made === slide ? slide : keptWhereEqual(last?.sized, made) };
      this.#last.set(slide.id, next);
      return next.sized;
    });
    const isSameAs = (slides: readonly ResolvedSlide[]) =>
      slides.length === sized.length && sized.every((slide, index) => slide === slides[index]);
    if (isSameAs(presentation.slides)) return presentation.slides;
    const before = this.#shown?.sized.slides;
    return before && isSameAs(before) ? before : sized;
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
