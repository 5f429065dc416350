/** One picture of a show: a slide after any of its clicks, as its audience would see it. */
import { largest, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import type { SlideSize } from '@velmora/core/themes/records';
import { MOVIE_PAGE_FILE, type UnplayableMedium } from '../../../shared/contracts/movie-page.ts';
import { type MovieTimeline, playedMovie } from '../../../shared/movie/movie-timeline.ts';
import { scheduleSlides } from '../../../shared/show/schedule-slides.ts';
import { secondsToRest } from '../../../shared/show/slide-rest.ts';
import { type HiddenWork, withHiddenPage } from '../../capture/hidden-page.ts';
import { documentFileRoots, type ExportDocument } from '../../output/export-document.ts';
import { mediaLengths } from '../../show/show-document.ts';
import { moviePageOf } from './film-movie.ts';
import { filmedMovie } from './movie-course.ts';

export interface ShowFrameTarget {
  /** Its place in the document. */
  readonly slide: number;
  /** 0 for the slide before its first click. */
  readonly click: number;
  /** Seconds after the click. Otherwise the picture is taken when everything has come to rest. */
  readonly time?: number | undefined;
}

export interface ShowFrameOptions {
  readonly size: SlideSize;
  /** Whose work it is, for its reader when the page stops. */
  readonly name: string;
  readonly signal: AbortSignal;
}

export type ShowFrame = { readonly png: Uint8Array; readonly time: number } | { readonly unplayable: UnplayableMedium };

/** Nothing holds the clicks up. */
const AT_ONCE = { 'slide-delay': 0, 'click-delay': 0 };

export async function captureShowFrame(
  hidden: HiddenWork,
  document: ExportDocument,
  target: ShowFrameTarget,
  { size, name, signal }: ShowFrameOptions,
): Promise<ShowFrame> {
  const { slide, click } = target;
  const schedule = scheduleSlides(document.slides, await mediaLengths(document, signal));
  const reached = playedMovie(schedule, AT_ONCE, { slide, click, after: 0 });
  if (reached.stop === undefined) {
    throw new Error(`The show never reached click ${click} of the document's slide ${slide}`);
  }
  const time = target.time ?? wholeMicroseconds(showFrameTime(reached, document, target));
  const timeline = playedMovie(schedule, AT_ONCE, { slide, click, after: time });
  const movie = await filmedMovie(document, timeline, size, signal);
  const fileKeys = documentFileRoots(document).map(({ key }) => key);
  return withHiddenPage(hidden, MOVIE_PAGE_FILE, { size, fileKeys, name, signal }, async (hiddenPage) => {
    const page = moviePageOf(hiddenPage, signal);
    await page.prepare(movie);
    const unplayable = await page.findUnplayable();
    return unplayable ? { unplayable } : { png: await page.picture(timeline.stop!), time };
  });
}

/** When the slide stands still after the click, or leaves by itself. */
function showFrameTime(
  { slides, schedule }: MovieTimeline,
  document: ExportDocument,
  { slide, click }: ShowFrameTarget,
): number {
  const { start, transitionEnd, steps } = slides[slide]!;
  const step = steps.at(-1);
  if (click === 0 || !step) return transitionEnd - start;
  const { automaticTransition, steps: clicks } = schedule[slide]!;
  const shown = transitionEnd - step.start;
  if (automaticTransition && click === clicks.length) return Math.max(shown, step.duration) + automaticTransition.delay;
  const scene = document.slides[slide]!.animationScene;
  const rest = scene ? secondsToRest(scene, step.stepId) : 0;
  return largest([shown, step.end - step.start, Number.isFinite(rest) ? rest : 0]);
}
