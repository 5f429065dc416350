/**
 * The course of a movie: the show, played by itself. Each click comes after its delay and each slide leaves after its own,
 * by the very rules of a self-playing show, so a movie shows what the show would.
 */
import type { ShowSchedule } from '@velmora/core/animation/schedule/show-schedule';
import type { Waits } from '@velmora/core/animation/records';
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import { partitionPoint } from '@velmora/core/base/data/lists';
import { largest, wholeMicroseconds } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { nextAutomaticAdvance } from '../show/automatic-advance.ts';
import { beginShow, showAfter, type ShownShow } from '../show/running-show.ts';
import { scheduleSlides, type SlideToSchedule } from '../show/schedule-slides.ts';
import { type ShownMoment, shownMoment } from '../show/shown-moment.ts';
import { MOVIE_FRAME_RATE, MOVIE_MAX_FRAMES, movieFrameAt } from './movie-clock.ts';

export type MovieDelays = Pick<MovieExportOptions, 'slide-delay' | 'click-delay'>;

/** Where a movie ends before its show does: so many seconds after a click of a slide, or after the slide's start. */
export interface MovieStop {
  readonly slide: number;
  /** How many clicks have been played; 0 for none. */
  readonly click: number;
  readonly after: number;
}

/** All times are in seconds of the movie. */
export interface MovieTimeline {
  readonly slides: readonly SlideSpan[];
  readonly frames: number;
  readonly schedule: ShowSchedule;
  /** What the show was from when on. */
  readonly states: readonly MovieState[];
  readonly stop?: number;
}

interface MovieState {
  readonly at: number;
  readonly shown: ShownShow;
}

export interface SlideSpan {
  readonly start: number;
  readonly startFrame: number;
  /** Of the transition that brings the slide. */
  readonly transitionEnd: number;
  /** Absent when no frame shows the transition. */
  readonly transitionEndFrame?: number;
  readonly end: number;
  readonly endFrame: number;
  /** In the order in which they were played. */
  readonly steps: readonly StepSpan[];
}

export interface StepSpan {
  readonly stepId: string;
  readonly start: number;
  readonly startFrame: number;
  /** With its sounds. */
  readonly end: number;
  readonly endFrame: number;
  /** The next click, or the end of the slide. */
  readonly until: number;
  readonly duration: number;
  /** It goes on until then. */
  readonly tailLoops?: true;
  readonly waited?: Waits;
}

/** @param durations the lengths of sounds and videos by their addresses, in seconds */
export function movieTimeline(
  slides: readonly SlideToSchedule[],
  delays: MovieDelays,
  durations?: ReadonlyMap<string, number>,
  stop?: MovieStop,
): MovieTimeline {
  if (slides.length === 0) throw new AuthorError(text.export.nothingToExport);
  return playedMovie(scheduleSlides(slides, durations), delays, stop);
}

/** The same for slides whose schedule is known. */
export function playedMovie(schedule: ShowSchedule, delays: MovieDelays, stop?: MovieStop): MovieTimeline {
  const { states, end, stoppedAt } = playedShow(schedule, delays, stop);
  const frames = movieFrameAt(end);
  if (frames > MOVIE_MAX_FRAMES) {
    throw new AuthorError(text.movie.tooLong(MOVIE_MAX_FRAMES / MOVIE_FRAME_RATE));
  }
  const slides = slideSpans(states, schedule, end);
  return { slides, frames, schedule, states, ...(stoppedAt !== undefined && { stop: stoppedAt }) };
}

/** What the movie shows at a time, as the pages of a show draw it. */
export function movieMomentAt(
  { states, schedule }: Pick<MovieTimeline, 'states' | 'schedule'>,
  seconds: number,
): ShownMoment {
  if (!Number.isFinite(seconds) || seconds < 0) {
    throw new RangeError('Movie time must be finite nonnegative seconds');
  }
  const time = wholeMicroseconds(seconds);
  const next = partitionPoint(0, states.length, (index) => states[index]!.at <= time);
  return shownMoment(states[next - 1]!.shown, schedule, time * 1000);
}

interface PlayedShow {
  readonly states: readonly MovieState[];
  readonly end: number;
  readonly stoppedAt?: number;
}

function playedShow(slides: ShowSchedule, delays: MovieDelays, stop: MovieStop | undefined): PlayedShow {
  const course = { slides };
  const advanceDelays = { slideDelay: delays['slide-delay'], clickDelay: delays['click-delay'] };
  let shown: ShownShow = { state: beginShow({ slide: 0 }, course, 0) };
  const states: MovieState[] = [{ at: 0, shown }];
  for (;;) {
    const { slide, step, clock, stepAt = 0 } = shown.state;
    if (stop && slide === stop.slide && step >= stop.click) {
      const since = stop.click > 0 ? stepAt : 0;
      const stoppedAt = wholeMicroseconds(clock!.startedAt / 1000 + since + stop.after);
      return { states, stoppedAt, end: stoppedAt + 1 / MOVIE_FRAME_RATE };
    }
    const advance = nextAutomaticAdvance(shown.state, slides, advanceDelays)!;
    const at = wholeMicroseconds(advance.at / 1000);
    if (!advance.action) return { states, end: at };
    shown = showAfter(shown, advance.action, course, at * 1000);
    states.push({ at, shown });
  }
}

function slideSpans(states: readonly MovieState[], schedule: ShowSchedule, movieEnd: number): readonly SlideSpan[] {
  const spans: (SlideSpan & { steps: StepSpan[] })[] = [];
  for (const [index, { shown }] of states.entries()) {
    const { slide, step, clock, shownAt = 0, stepAt, waited = {} } = shown.state;
    const end = states[index + 1]?.at ?? movieEnd;
    const start = wholeMicroseconds(clock!.startedAt / 1000);
    const ending = { end, endFrame: movieFrameAt(end) };
    const before = spans[slide];
    const span = before ? { ...before, ...ending } : { ...entrySpan(start, shownAt), ...ending, steps: [] };
    spans[slide] = span;
    const current = schedule[slide]!.steps[step - 1];
    if (!current || stepAt === undefined) continue;
    const { id: stepId, duration, tailLoops, sounds = [] } = current;
    if (span.steps.at(-1)?.stepId !== stepId) {
      const begin = wholeMicroseconds(start + stepAt);
      const stepEnd = wholeMicroseconds(
        begin +
          largest(
            sounds.map((sound) => sound.end),
            duration,
          ),
      );
      span.steps.push({
        stepId,
        start: begin,
        startFrame: movieFrameAt(begin),
        end: stepEnd,
        endFrame: movieFrameAt(stepEnd),
        until: end,
        duration,
        ...(tailLoops && { tailLoops }),
        ...(Object.keys(waited).length > 0 && { waited }),
      });
    } else span.steps.push({ ...span.steps.pop()!, until: end });
  }
  return spans;
}

function entrySpan(start: number, shownAt: number): Pick<SlideSpan, 'start' | 'startFrame' | 'transitionEnd'> {
  const [startFrame, transitionEnd] = [movieFrameAt(start), wholeMicroseconds(start + shownAt)];
  const transitionEndFrame = movieFrameAt(transitionEnd);
  return { start, startFrame, transitionEnd, ...(transitionEndFrame > startFrame && { transitionEndFrame }) };
}
