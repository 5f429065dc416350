/**
 * What is missing or wrong in every output: an object that can't be drawn, such as a chart with one number too many, or a
 * photo whose file is gone; a whole slide whose layout is gone; numbers that a chart takes for something else; values that
 * have no room in a chart; words under a table that has too many rows; or a table that shows as the signs it is written with.
 */
import type { Issue } from '../issues/issue.ts';
import { isMeantAsNumber } from '../objects/charts/cells-without-number.ts';
import { isPresentedSlide, slideListNumbers } from '../words/fields/slide-numbers.ts';
import type { CompositeRender } from './join.ts';

export interface LeftOut {
  /** The number of the slide, or 0 for all of them. */
  readonly slide: number;
  /**
   * `signs`: most likely the name of a table's or a chart's place was mistyped.
   *
   * `told`: it shows otherwise than it is written, and nothing is missing. A chart shows nothing for "n/a", say, or has
   * its layout's type where its own is mistyped.
   */
  readonly what: 'slide' | 'object' | 'numbers' | 'values' | 'covered' | 'signs' | 'told';
  /** Why it can't be drawn, or not as it is meant. */
  readonly issue: Issue;
}

/**
 * Nothing where no slide can go out at all: that is refused, whatever the author would agree to.
 *
 * @param range the slides that are exported, by their numbers, when not all are
 */
export function leftOutOf(
  joined: CompositeRender,
  { first, last }: { readonly first: number; readonly last: number } = { first: 1, last: Infinity },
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
    const { code, disposition, severity, slideId } = issue;
    if (slideId === undefined) return severity === 'error' ? [{ slide: 0, what: 'told', issue }] : [];
    const slide = shown.get(slideId);
    if (slide === undefined || slide < first || slide > last) return [];
    if (undrawable.has(slideId)) return disposition === 'refuse-slide' ? [{ slide, what: 'slide', issue }] : [];
    if (disposition === 'skip-object') return [{ slide, what: 'object', issue }];
    const what = code === 'chart-cell-no-value' ? wordsAmongNumbers(issue) : (BY_CODE.get(code) ?? byMessage(issue));
    return what ? [{ slide, what, issue }] : [];
  });
}

const BY_CODE: ReadonlyMap<string, LeftOut['what']> = new Map([
  ['missing-media', 'object'],
  ['invalid-media', 'object'],
  ['chart-without-numbers', 'numbers'],
  ['chart-cell-scale', 'numbers'],
  ['chart-cell-loss', 'numbers'],
  ['values-without-room', 'values'],
  ['rows-without-room', 'covered'],
]);

function wordsAmongNumbers({ authorMessage }: Issue): LeftOut['what'] {
  const isMissed =
    authorMessage?.code === 'scene.chart-cell-no-value' && isMeantAsNumber(String(authorMessage.values.words));
  return isMissed ? 'numbers' : 'told';
}

function byMessage({ authorMessage, severity }: Issue): LeftOut['what'] | undefined {
  if (authorMessage?.code === 'scene.markdown-table') return 'signs';
  return severity === 'error' ? 'told' : undefined;
}
