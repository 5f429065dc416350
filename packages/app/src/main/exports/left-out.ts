/**
 * What is missing or wrong in every output: an object that can't be drawn, such as a chart with one number too many, a
 * whole slide whose layout is gone, numbers that a chart takes for something else, values that have no room in a chart, or
 * words under a table that has too many rows.
 */
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import type { Issue } from '@velmora/core/issues/issue';
import type { CompositeRender } from '@velmora/core/render/join';
import { isPresentedSlide, slideListNumbers } from '@velmora/core/words/fields/slide-numbers';

export interface LeftOut {
  /** The number of the slide. */
  readonly slide: number;
  readonly what: 'slide' | 'object' | 'numbers' | 'values' | 'covered';
  /** Why it can't be drawn, or not as it is meant. */
  readonly issue: Issue;
}

/**
 * Nothing where no slide can go out at all: that is refused, whatever the author would agree to.
 *
 * @param range the slides that are exported, when not all are
 */
export function leftOutOf(
  joined: CompositeRender,
  { first, last }: NonNullable<MovieExportOptions['slides']> = { first: 1, last: Infinity },
): readonly LeftOut[] {
  const {
    pair: { presentation },
    readiness,
  } = joined;
  if (!readiness.staticExportAllowed) return [];
  const { issues, undrawable } = readiness;
  const slides = presentation?.slides ?? [];
  const numbers = slideListNumbers(slides);
  const shown = new Map(slides.filter(isPresentedSlide).map(({ id }) => [id, numbers.get(id)!]));
  const advice = joined.status === 'renderable' ? joined.slides.flatMap(({ layoutIssues }) => layoutIssues) : [];
  return [...issues, ...advice].flatMap((issue): LeftOut[] => {
    const { disposition, slideId = '' } = issue;
    const slide = shown.get(slideId);
    if (slide === undefined || slide < first || slide > last) return [];
    if (undrawable.has(slideId)) return disposition === 'refuse-slide' ? [{ slide, what: 'slide', issue }] : [];
    if (disposition === 'skip-object') return [{ slide, what: 'object', issue }];
    const what = isMisread(issue) ? 'numbers' : WITHOUT_ROOM.get(issue.code);
    return what ? [{ slide, what, issue }] : [];
  });
}

const WITHOUT_ROOM: ReadonlyMap<string, LeftOut['what']> = new Map([
  ['values-without-room', 'values'],
  ['rows-without-room', 'covered'],
]);

/** Whether a chart shows a number wrong or not at all. Words without digits, such as "n/a", are written on purpose. */
function isMisread({ code, authorMessage }: Issue): boolean {
  if (code === 'chart-cell-scale' || code === 'chart-cell-loss') return true;
  const values = authorMessage?.code === 'scene.chart-cell-no-value' ? authorMessage.values : undefined;
  return values !== undefined && /\p{Nd}/u.test(values.words);
}
