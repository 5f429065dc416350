/**
 * What is missing in every output, since what the files say of it can't be drawn: an object, such as a chart with one
 * number too many, or a whole slide whose layout is gone.
 */
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import type { Issue } from '@velmora/core/issues/issue';
import type { CompositeRender } from '@velmora/core/render/join';
import { isPresentedSlide, slideListNumbers } from '@velmora/core/words/fields/slide-numbers';

export interface LeftOut {
  /** The number of the slide. */
  readonly slide: number;
  /** Nothing of the slide is there. */
  readonly isWhole: boolean;
  /** Why it can't be drawn. */
  readonly issue: Issue;
}

const NO_SLIDES: ReadonlySet<string> = new Set();

/** @param range the slides that are exported, when not all are */
export function leftOutOf(
  { pair: { presentation }, readiness }: CompositeRender,
  { first, last }: NonNullable<MovieExportOptions['slides']> = { first: 1, last: Infinity },
): readonly LeftOut[] {
  const slides = presentation?.slides ?? [];
  const numbers = slideListNumbers(slides);
  const shown = new Map(slides.filter(isPresentedSlide).map(({ id }) => [id, numbers.get(id)!]));
  const undrawable = readiness.status === 'ready' ? readiness.undrawable : NO_SLIDES;
  return readiness.issues.flatMap((issue) => {
    const { disposition, slideId = '' } = issue;
    const isWhole = undrawable.has(slideId);
    const slide = disposition === (isWhole ? 'refuse-slide' : 'skip-object') ? shown.get(slideId) : undefined;
    return slide !== undefined && slide >= first && slide <= last ? [{ slide, isWhole, issue }] : [];
  });
}
