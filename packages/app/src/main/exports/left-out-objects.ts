/** Objects that are missing in every output, since what the files say of them can't be drawn: a chart with one number too many. */
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import type { Issue } from '@velmora/core/issues/issue';
import type { CompositeRender } from '@velmora/core/render/join';
import { isPresentedSlide, slideListNumbers } from '@velmora/core/words/fields/slide-numbers';

export interface LeftOutObject {
  /** The number of its slide. */
  readonly slide: number;
  /** Why it can't be drawn. */
  readonly issue: Issue;
}

/** @param range the slides that are exported, when not all are */
export function leftOutObjects(
  { pair: { presentation }, readiness }: CompositeRender,
  { first, last }: NonNullable<MovieExportOptions['slides']> = { first: 1, last: Infinity },
): readonly LeftOutObject[] {
  const slides = presentation?.slides ?? [];
  const numbers = slideListNumbers(slides);
  const shown = new Map(slides.filter(isPresentedSlide).map(({ id }) => [id, numbers.get(id)!]));
  return readiness.issues.flatMap((issue) => {
    const slide = issue.disposition === 'skip-object' ? shown.get(issue.slideId ?? '') : undefined;
    return slide !== undefined && slide >= first && slide <= last ? [{ slide, issue }] : [];
  });
}
